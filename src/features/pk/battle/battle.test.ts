/*
 * Plays battles against a fake server on a fake clock, and checks when the battle asks for states,
 * what it submits and when it ends. Each test lists the states the server will give, then moves
 * the clock and looks at the calls made. The pauses between requests are part of what is tested,
 * so changing them in the battle shifts the numbers here.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { QuestionBaseType } from '@/api/answering'
import type { PkBattleState } from '@/api/pk'
import { realTimer } from '../timer'
import { createBattle } from './battle'

// The fake clock must be in place before a battle sets its first timer, or the test would wait in
// real time.
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/**
 * An open question, or with `right` one whose answer is already shown. The player, user 1, stands
 * second, so taking users by position would mix up player and rival.
 */
const asking = (
  CurrentIndex: number,
  BaseType: QuestionBaseType = 'SingleChoose',
  right?: string,
): PkBattleState => ({
  Status: 'Start',
  CurrentIndex,
  Seconds: 20,
  Question: {
    QuestionBasicInfo: { QuestionRecordId: 'q', QuestionId: 1, QuestionType: 1, QuestionScore: 1 },
    Question: { Title: '', Options: 'a;b;c', BaseType },
    RightAnswer: right ? { Answer: right } : null,
    Children: [],
  },
  Users: [
    { UserId: 2, RightCount: 3 },
    { UserId: 1, RightCount: 1 },
  ],
})

/**
 * Question 0 again, but with an answer of the player's own on record.
 */
const answered = asking(0)
answered.Users![1]!.AnswerList = [{ State: 'Wrong' }]

/**
 * The server gives the replies in order and then repeats the last one. `start` is awaited, so a
 * test begins with the first state already taken in.
 */
async function setUp(...replies: PkBattleState[]) {
  const server = {
    getState: vi.fn(async () => (replies.length > 1 ? replies.shift()! : replies[0]!)),
    submit: vi.fn(async () => {}),
  }
  const told = { onOpen: vi.fn(), onEnd: vi.fn() }
  const battle = createBattle({ server, timer: realTimer, myId: () => 1, ...told })
  await battle.start()
  return { battle, server, ...told }
}

it('polls slowly only while a question is open, times each question once, and stops at the end', async () => {
  const { server, onOpen, onEnd } = await setUp(
    { ...asking(0), Status: 'Wait' },
    asking(0),
    asking(0),
    asking(0, 'SingleChoose', 'A'),
    { ...asking(0), Status: 'End' },
  )
  // Four pauses separate the five states. The two after an open question take 1000 ms each, which
  // leaves 400 ms for those after 'Wait' and after the shown answer: 2400 in all.
  await vi.advanceTimersByTimeAsync(2399)
  expect(onEnd).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(onEnd).toHaveBeenCalledExactlyOnceWith('End')
  await vi.advanceTimersByTimeAsync(9000)
  expect(server.getState).toHaveBeenCalledTimes(5)
  // Three states show question 0, yet its 20 seconds are announced once.
  expect(onOpen).toHaveBeenCalledExactlyOnceWith(20)
})

// A single choice is replaced by the next tap, while a multiple choice toggles: B, A, B leaves A.
// Letters are joined in the order tapped, so C then A gives 'C;A'.
it.each([
  ['SingleChoose', 'AC', 'C'],
  ['MultipleChoose', 'BAB', 'A'],
  ['MultipleChoose', 'CA', 'C;A'],
] as const)('%s: tapping %s submits %s, once, and not for the next question', async (type, taps, answer) => {
  const { battle, server } = await setUp(asking(0, type), asking(1))
  for (const letter of taps) battle.choose(letter)
  // The second call comes while the first is under way and must not send again; the tap after it
  // must not change the answer.
  const sent = Promise.all([battle.submit(), battle.submit()])
  battle.choose('B')
  expect(battle.chosen.join(';')).toBe(answer)
  await sent
  // No time needs to pass, because the next state is fetched right after the answer has arrived.
  await vi.advanceTimersByTimeAsync(0)
  await battle.submit()
  expect(server.submit.mock.calls).toEqual([
    [0, answer],
    [1, ''],
  ])
})

it('lets no late state bring back the earlier question', async () => {
  const { battle, server } = await setUp(asking(0), asking(1))
  // This poll leaves at 1000 ms and brings question 0 only at 1500. By then the submission has
  // fetched question 1, which must stay.
  server.getState.mockImplementationOnce(() => new Promise((reply) => setTimeout(reply, 500, asking(0))))
  await vi.advanceTimersByTimeAsync(1000)
  await battle.submit()
  await vi.advanceTimersByTimeAsync(600)
  expect(battle).toMatchObject({ index: 1, me: { RightCount: 1 }, rival: { RightCount: 3 } })
})

it('asks again after a failed state request, until it is stopped', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const { battle, server } = await setUp(asking(0), asking(1))
  server.getState.mockRejectedValueOnce('offline').mockRejectedValueOnce('offline')
  await vi.advanceTimersByTimeAsync(3000)
  expect(battle.index).toBe(1)

  server.getState.mockRejectedValue('offline')
  await vi.advanceTimersByTimeAsync(1000)
  battle.stop()
  await vi.advanceTimersByTimeAsync(9000)
  // One call from the start, two failures, one success and one more failure; none after `stop`.
  expect(server.getState).toHaveBeenCalledTimes(5)
})

it('ends when the server keeps refusing to tell of it', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const { server, onEnd } = await setUp(asking(0))
  const refusal = { State: 'NotFound', Message: '对战不存在' }
  // Four refusals in a row are still forgiven, and the success that follows starts the count
  // afresh.
  for (let refused = 0; refused < 4; refused++) server.getState.mockRejectedValueOnce(refusal)
  await vi.advanceTimersByTimeAsync(5000)
  expect(onEnd).not.toHaveBeenCalled()
  server.getState.mockRejectedValue(refusal)
  await vi.advanceTimersByTimeAsync(9000)
  expect(onEnd).toHaveBeenCalledExactlyOnceWith('Error')
  // The start, four refusals, one success, then the five refusals in a row that end the battle.
  expect(server.getState).toHaveBeenCalledTimes(1 + 4 + 1 + 5)
})

// Three states leave the question open and the answer goes out three times. The fourth shows the
// right answer, which ends the sending and clears the choice that never arrived.
it('sends an answer again that did not arrive, only while its question is open, and shows none that has not', async () => {
  const { battle, server } = await setUp(asking(0), asking(0), asking(0), asking(0, 'SingleChoose', 'A'))
  server.submit.mockRejectedValue('offline')
  battle.choose('A')
  void battle.submit()
  await vi.advanceTimersByTimeAsync(9000)
  expect(server.submit.mock.calls).toEqual([
    [0, 'A'],
    [0, 'A'],
    [0, 'A'],
  ])
  expect(battle.chosen).toEqual([])
})

it.each([
  ['shows the answer', answered],
  ['has moved on', asking(1)],
])('waits for a slow reply only until the state %s', async (_, next) => {
  const { battle, server } = await setUp(asking(0), next)
  // This reply never comes, so only the state fetched at 1000 ms can end the wait.
  server.submit.mockReturnValueOnce(new Promise(() => {}))
  const ended = vi.fn()
  void battle.submit().then(ended)
  await vi.advanceTimersByTimeAsync(999)
  expect(ended).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(ended).toHaveBeenCalledOnce()
})

// An unanswered submission blocks its own question only; question 1 must still accept a choice and
// send it.
it('takes the next answer while the reply to the last one is still missing', async () => {
  const { battle, server } = await setUp(asking(0), asking(1))
  server.submit.mockReturnValueOnce(new Promise(() => {}))
  void battle.submit()
  await vi.advanceTimersByTimeAsync(1000)
  battle.choose('B')
  await battle.submit()
  expect(server.submit).toHaveBeenLastCalledWith(1, 'B')
})

// The first state already holds the player's answer, so the battle counts as sent and ignores both
// the tap and the submission.
it('takes no second answer to a question that was answered before a reload', async () => {
  const { battle, server } = await setUp(answered)
  battle.choose('B')
  await battle.submit()
  expect([battle.sent, battle.chosen, server.submit.mock.calls]).toEqual([true, [], []])
})
