import { action } from './operator'
import { store } from './store'

/** What this deployment sets in the web build's settings file. The home search finds only the kinds named there. */
const settings = store((): Record<string, unknown> => ({
  currentIndexSearchList: [
    { Id: 'All', Name: 'pages.index.search.searchList.all' },
    { Id: 'Course', Name: 'pages.index.search.searchList.courseLearning', ModuleCode: 310302 },
    { Id: 'QuestionBank', Name: 'pages.index.search.searchList.questionBankLearning', ModuleCode: 310101 },
    { Id: 'Special', Name: 'pages.special.index.index.title', ModuleCode: 320202 },
    { Id: 'TrainingClass', Name: 'pages.trainingClass.index.index.title', ModuleCode: 320101 },
    { Id: 'Matrix', Name: 'global.module.matrix', ModuleCode: 360201 },
    { Id: 'Exam', Name: 'pages.exam.list.list.myExam', ModuleCode: 340101 },
    { Id: 'Questionnaire', Name: 'global.module.survey', ModuleCode: 210101 },
    { Id: 'Article', Name: 'global.module.document', ModuleCode: 310501 },
    { Id: 'Experience', Name: 'global.module.share', ModuleCode: 310701 },
  ],
}))

/** Changes keys of the web build's settings file, from the next load of the app on. */
export const patchWebSettings = action('patchWebSettings', (changes: Record<string, unknown>) => {
  Object.assign(settings(), changes)
})

export const withOwnSettings = (settingsFile: string) =>
  `${settingsFile}\n;Object.assign(window.setting, ${JSON.stringify(settings())})\n`
