export { getGradeList, getPreChooseRecordList } from './requests'
