/*
 * Builds the table of surveys from short drafts. Ids are derived downwards, from key to survey,
 * from survey and title to question, from question and text to option, so rewording a title or an
 * option changes its id. Times are relative to the current day, which keeps some surveys open, one
 * still to come and others over.
 */
import { ResultAccess, type SurveyQuestion } from '../../src/api/questionnaires'
import { day, fromNow, idOf, MINUTE, table } from '../frame'

/**
 * With AllowSeeResult at 0 the results show no counts, above 0 they do; the single answers behind
 * an option are given out for Answerers alone.
 */
export interface StoredSurvey {
  SurveyId: string
  Name: string
  BeginTime: string
  EndTime: string
  AllowSeeResult: number
  questions: SurveyQuestion[]
}

/** Options are joined by "|"; one that ends in "…" takes a text. */
type Draft = [kind: SurveyQuestion['BaseTx'], title: string, options?: string]

/**
 * Two surveys use this draft; their question ids still differ, as the survey's id is part of them.
 */
const TRAINING: Draft[] = [
  ['Radio', '您最希望以哪种方式参加培训？', '现场实操|手机在线学习|集中授课|其他方式…'],
  [
    'Checkbox',
    '您希望加强哪些方面的培训？（可多选）',
    '特殊作业安全|设备维护保养|应急处置|工艺操作|其他内容…',
  ],
  ['Score', '您对目前培训安排的总体满意度是？'],
  ['Question', '您对今后的培训工作有什么建议？'],
]
const SAFETY: Draft[] = [
  ['Radio', '发现隐患后，您通常怎样处理？', '立即处置并上报|告诉班组长|在系统中登记|其他做法…'],
  ['Score', '您对所在班组安全管理的满意度是？'],
  ['Question', '您认为现场最需要改进的是什么？'],
]
const EQUIPMENT: Draft[] = [
  ['Checkbox', '哪些劳保用品需要改进？（可多选）', '安全帽|防护手套|防静电工作服|安全鞋|其他用品…'],
  ['Score', '您对劳保用品发放的满意度是？'],
  ['Question', '请写下您的具体意见。'],
]

/**
 * A draft without options still yields one option without text, which detailsOf needs for filing a
 * rating or a free text. "其他方式…" becomes the content "其他方式" with AllowHandwrite 1; "现场实操" stays as
 * it is, with 0.
 */
function questionOf(SurveyId: string, [BaseTx, Title, options = '']: Draft): SurveyQuestion {
  // Titles must differ within a survey, or two questions would share an id.
  const SubjectId = idOf(SurveyId, Title)
  return {
    SubjectId,
    SurveyId,
    Title,
    BaseTx,
    Score: 0,
    Subject_Options: options.split('|').map((text) => ({
      OptionId: idOf(SubjectId, text),
      Content: text.replace('…', ''),
      AllowHandwrite: Number(text.endsWith('…')),
    })),
    ScoreOption: BaseTx === 'Score' ? [5, 4, 3, 2, 1].map((Score) => ({ Score })) : [],
  }
}

export const surveyId = (key: string) => idOf('survey', key)

function survey(
  key: string,
  Name: string,
  [BeginTime, EndTime]: [string, string],
  AllowSeeResult: number,
  drafts: Draft[],
) {
  const SurveyId = surveyId(key)
  const questions = drafts.map((draft) => questionOf(SurveyId, draft))
  return { SurveyId, Name, BeginTime, EndTime, AllowSeeResult, questions }
}

/**
 * Whole days from today: days(-2, 12) runs from 08:00 two days ago to 18:00 in twelve days.
 */
const days = (from: number, to: number): [string, string] => [day(from, '08:00'), day(to, '18:00')]

/**
 * The order counts: the seeded responses grow in number from one survey to the next. "closing"
 * ends 40 minutes from now, so it is about to run out whatever the hour.
 */
export const surveys = table<StoredSurvey>('SurveyId', () => [
  survey('needs', '年度培训需求调查', days(-2, 12), ResultAccess.Answerers, TRAINING),
  survey('closing', '检修期间现场安全状况调查', [day(-6, '08:00'), fromNow(40 * MINUTE)], 0, SAFETY),
  survey('coming', '冬季劳保用品使用意见征集', days(3, 17), ResultAccess.Statistics, EQUIPMENT),
  survey('online', '在线学习体验调查', days(-20, -5), ResultAccess.Answerers, TRAINING),
  survey('gear', '夏季劳保用品满意度调查', days(-45, -30), ResultAccess.Statistics, EQUIPMENT),
  survey('culture', '班组安全文化建设问卷', days(-70, -55), 0, SAFETY),
  survey('missed', '安全生产月活动效果调查', days(-40, -25), ResultAccess.Statistics, SAFETY),
])
