export { changePerson } from './changePerson'
export { fetchPersonalInfo } from './requests'
