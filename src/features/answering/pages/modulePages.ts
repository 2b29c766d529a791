/*
 * Defines five generic pages, for practice, judging, result, viewing and wrong questions, that
 * serve whichever module the query names. Each set-up reads its query, looks the module up and
 * returns a record of requests and settings to the page builder. Practice passes its ids and the
 * time used on to judging, and judging passes the ids on to the result, so the query carries the
 * state between them.
 */
import { getIntValue, navigateBack, t, useQuery } from '@/core'
import { showToast } from '@/platform'
import { workFigures } from '../judge/figures'
import type { AnswerModule } from '../modules/answerModule'
import { island } from '../modules/island'
import { removeWhenRight } from '../modules/removeWhenRight'
import { answerPage, judgePage, reviewPage } from '../recordPages'

const modules = new Map<string, AnswerModule>([['IslandResourceQuestion', island]])

/** The server files what is collected while practising wrong questions under this number. */
const WRONG_COLLECTION_MODULE = 2

/**
 * When getIntValue gives no number for the module id, 0 is sent.
 */
const sourceOf = (moduleId: string, ProjectId: string) => ({
  ModuleId: getIntValue(moduleId) ?? 0,
  ProjectId,
})

/** For a module without an entry, whose pages stay empty. */
const unknownModule = () => Promise.reject(new Error('The module has no generic answer pages'))

export const answerPractice = answerPage(() => {
  const { moduleId = '', projectId = '', workId = '' } = useQuery<'/pages/answer/practice/practice'>()
  // The empty object lets the destructuring pass for an unknown module.
  const { practice: entry, judge } = modules.get(moduleId) ?? {}
  return {
    title: entry?.title ?? '',
    workId,
    // The fallback runs only without an entry, since a request returns a promise, which is never
    // nullish.
    load: () => entry?.getList(workId) ?? unknownModule(),
    submit: (submission) => entry?.submit(projectId, submission) ?? unknownModule(),
    getState: judge?.getState,
    // The time comes back as seconds in answerJudge, for a reply that brings none of its own.
    next: (workId, time) => ['/pages/answer/judge/judge', { projectId, workId, moduleId, time }],
  }
})

export const answerJudge = judgePage(() => {
  const { moduleId = '', projectId = '', workId = '', time = 0 } = useQuery<'/pages/answer/judge/judge'>()
  const entry = modules.get(moduleId)?.judge
  return {
    workId,
    seconds: time,
    getState: entry?.getState ?? unknownModule,
    figures: workFigures,
    tiles: entry?.showItem ?? [],
    points: { module: moduleId },
    errorTitle: '出错了',
    review: ['/pages/answer/result/result', { projectId, workId, moduleId }],
  }
})

export const answerResult = reviewPage(() => {
  const { moduleId = '', projectId = '', workId = '' } = useQuery<'/pages/answer/result/result'>()
  const entry = modules.get(moduleId)?.result
  return {
    title: entry?.title,
    load: () => entry?.getList(workId) ?? unknownModule(),
    report: sourceOf(moduleId, projectId),
    collect: { ModuleId: entry?.collectionModuleId ?? 0, ProjectId: projectId },
  }
})

export const answerView = answerPage(() => {
  const { moduleId = '', projectId = '', project2Id = '', show } = useQuery<'/pages/answer/view/view'>()
  const entry = modules.get(moduleId)?.view
  // Only a show of exactly true gives the read-only mode, and with it a report source; otherwise
  // the questions are practised.
  return {
    title: t('pages.questionBank.view.view.title'),
    mode: show === true ? 'View' : 'Practice',
    load: () => entry?.getList(projectId, project2Id) ?? unknownModule(),
    position: [projectId, project2Id],
    report: show === true ? sourceOf(moduleId, projectId) : undefined,
    collect: { ModuleId: entry?.collectionModuleId ?? 0, ProjectId: projectId },
  }
})

export const answerWrong = answerPage(() => {
  const { moduleId = '', projectId = '', project2Id = '', remove } = useQuery<'/pages/answer/wrong/wrong'>()
  const entry = modules.get(moduleId)?.wrong
  // Removal needs both a known module and a remove of exactly true in the query; if one is
  // lacking, no reveal handler is passed.
  return {
    title: t('pages.questionBank.wrong.wrong.title'),
    mode: 'Practice',
    load: () => entry?.getList(projectId, project2Id) ?? unknownModule(),
    onEmpty() {
      showToast('暂无错题')
      return navigateBack(1, { wait: true })
    },
    onReveal:
      entry && remove === true
        ? removeWhenRight((question) => entry.remove(projectId, question.QuestionBasicInfo))
        : undefined,
    report: sourceOf(moduleId, projectId),
    collect: { ModuleId: WRONG_COLLECTION_MODULE, ProjectId: projectId },
  }
})
