/*
 * Turns a period into the text of the rules page, as one list of parts for each section.
 * Translated phrases stand between values of the period, and joining them is left to the caller.
 * CombatShow decides two sections: 'Classical' gives the short combat text and other values the
 * longer one, while only 'RealCombat' adds a second part to the rank.
 */
import type { PkPeriod } from '@/api/pk'
import { formatDate, t } from '@/core'
import { timeOfDay } from './figures'

/** The parts of each section's text, by the key of its title. */
export function rulesOf(period: PkPeriod) {
  const date = (value: string) => formatDate(value, 'YYYY-MM-DD')
  // Shared by the dates and the hours, since both are written as a span.
  const to = t('pages.userPk.rule.rule.to')
  return {
    period: [t('pages.userPk.rule.rule.period.detail'), date(period.DateStart), to, date(period.DateEnd)],
    time: [
      t('pages.userPk.rule.rule.time.detail'),
      timeOfDay(period.StartTime),
      to,
      timeOfDay(period.EndTime),
    ],
    question: [
      t('pages.userPk.rule.rule.question.detail1'),
      period.QuestionNumber,
      t('pages.userPk.rule.rule.question.detail2'),
      period.SecondLimit,
      t('pages.userPk.rule.rule.question.detail3'),
    ],
    state: [t('pages.userPk.rule.rule.state.detail')],
    escape: [t('pages.userPk.rule.rule.escape.detail')],
    combat:
      period.CombatShow === 'Classical'
        ? [t('pages.userPk.rule.rule.combat.detail1')]
        : [t('pages.userPk.rule.rule.combat.detail2'), t('pages.userPk.rule.rule.combat.detail3')],
    rank: [
      t('pages.userPk.rule.rule.rank.detail1'),
      ...(period.CombatShow === 'RealCombat' ? [t('pages.userPk.rule.rule.rank.detail2')] : []),
    ],
  }
}
