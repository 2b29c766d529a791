export { getExperienceInfosList } from './requests'
