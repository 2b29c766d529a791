export { default as PrivacyConsent } from './components/PrivacyConsent.vue'
export { getAgreementTitle, openAgreement } from './agreements'
export { getAgreementList } from './requests'
