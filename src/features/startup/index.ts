export { openAgreement } from './agreements'
export { getAgreementList } from './requests'
