/*
 * Answers the app's requests about battles: the ranking, the battle being played, and the results
 * and records of finished ones. Groups hold a battle while it runs, and bouts hold it afterwards.
 * Both are asked for the user's own side first wherever answers are shown.
 */
import { pkApi } from '../../src/api/pk'
import { dateText, gate, listOf, refuse, serve } from '../frame'
import { judgeAnswer, people, questionRecord, showPerson } from '../stores'
import { battlesOf, bouts, outcomeOf, POINTS, resultOf, rivalOf, sideOf, standingOf } from './bouts'
import { groups } from './group'
import { battlesToday } from './lobby'
import { latestPeriod, periods, runningPeriod, type Period } from './periods'

const OUTCOME_NUMBERS = { Win: 1, Lose: -1, Draw: 0 }

// Groups have no timers, so this is what moves them on and ends them.
gate(() => groups.all().forEach((group) => group.advance()))

/**
 * People with a Count of zero are left out. At equal Combat the higher Count comes first, and ties
 * still get different places: two equal rows at the top rank 1 and 2.
 */
const rankingOf = (period: Period) =>
  people
    .all()
    .map((person) => ({ ...showPerson(person), ...standingOf(person, period) }))
    .filter(({ Count }) => Count)
    .sort((a, b) => b.Combat - a.Combat || b.Count - a.Count)
    .map((row, index) => ({ ...row, Ranking: index + 1 }))

serve(pkApi.GetPKInfo, ({ user }) => {
  const Period = runningPeriod()
  // Without a running period there is no ranking, and the reply below has -1 for Combat and null
  // for UserInfo.
  const mine = Period && rankingOf(Period).find(({ UserId }) => UserId === user.UserId)
  return {
    Period,
    TodayCount: battlesToday(user),
    Combat: { UserId: user.UserId, Combat: mine?.Combat ?? -1 },
    UserInfo: mine ?? null,
  }
})

// Takes the latest period even when it is over, so the ranking outlives the battles.
serve(pkApi.GetRankInfo, ({ page }) => listOf(rankingOf(latestPeriod()), page))

serve(pkApi.GetGroupUser, ({ data }) => {
  const { sides, period } = groups.get(data.Id)
  return { List: sides.map(({ user }) => ({ UserId: user.UserId, Combat: standingOf(user, period).Combat })) }
})

serve(pkApi.GetCurrentState, ({ user, data }) => {
  const group = groups.byId(data.Id)
  if (!group?.sides.some((side) => side.user === user))
    return { Status: 'Error' as const, CurrentIndex: 0, Seconds: 0 }
  // Asking for the state is how a side arrives. It comes before `state`, so the request that
  // completes the group already gets the first question.
  group.arrive(user)
  return group.state()
})

serve(pkApi.SubmitQuestion, ({ user, data }) =>
  groups.get(data.GroupId).answer(user, data.QuestionIndex, data.Answer),
)

serve(pkApi.GetPKResult, ({ user, data }) => {
  const bout = bouts.byId(data.Id)
  return listOf(bout && sideOf(bout, user) ? bout.sides.map((side) => resultOf(bout, side)) : [])
})

serve(pkApi.GetAnswerResult, ({ user, data }) => {
  // The id is the `recordId` of the user's own side, not that of the bout, so the rival's id finds
  // nothing here.
  const bout =
    bouts.find((bout) => sideOf(bout, user)?.recordId === data.Id) ?? refuse('答题记录不存在', 'NotFound')
  const List = bout.questions.map((question, index) => {
    const MyAnswer = sideOf(bout, user)!.answers[index]
    const judged = questionRecord(question, ({ id, solution }) => ({
      RightAnswer: solution,
      UserAnswer: { QuestionRecordId: id, Answer: MyAnswer?.Answer },
      AnswerState: judgeAnswer(question, MyAnswer?.Answer),
    }))
    return { ...judged, MyAnswer, OpponentAnswer: rivalOf(bout, user)?.answers[index] }
  })
  return { List }
})

serve(pkApi.GetPKRecord, ({ user, data: { PKTime, ResultState }, page }) => {
  // Both ends of the time range are included. ResultState is compared with null because 0 is a
  // real choice, the draw.
  const records = battlesOf(user)
    .filter(({ startedAt }) => startedAt >= Date.parse(PKTime.Start) && startedAt <= Date.parse(PKTime.End))
    .filter((bout) => ResultState == null || OUTCOME_NUMBERS[outcomeOf(bout, user)] === ResultState)
    .map((bout) => {
      const result = resultOf(bout, sideOf(bout, user)!)
      // Relies on `battlesOf` giving only battles that have a rival.
      const { UserId, CompanyId } = rivalOf(bout, user)!.user
      // An absent side means that the battle never started, so its draw, win or loss brings
      // nothing.
      const Integral = bout.sides.some(({ absent }) => absent) ? 0 : POINTS[result.ResultState]
      const StartTime = dateText(bout.startedAt)
      return {
        StartTime,
        Mine: { ...result, StartTime, EndTime: dateText(bout.endedAt), Integral },
        Opponent: { UserId, CompanyId },
      }
    })
  return listOf(records, page)
})

serve(pkApi.GetPeriodInfo, () => ({ List: periods.all() }))

serve(pkApi.GetRankHistory, ({ user }) =>
  listOf(
    periods.all().map((period) => ({
      PeriodId: period.PeriodId,
      PeriodName: period.PeriodName,
      ...standingOf(user, period),
    })),
    {},
    { Count: (count) => count > 0 },
  ),
)
