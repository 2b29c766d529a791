export { openAgreement } from './agreements'
export { getAgreementList, isNeedTwoStepAuth } from './requests'
