import { computed, reactive, ref, shallowRef } from 'vue'
import type { PkBattleState, PkBattleUser } from '@/api/pk'
import { isRefusal } from '@/core'
import type { Timer } from '../timer'

const BETWEEN_QUESTIONS = 200
const WHILE_OPEN = 1000
const AFTER_A_FAILURE = 1000
/** So many refusals in a row end a battle. A busy server refuses now and then. */
const LASTING = 5

interface BattleSetup {
  server: {
    getState(): Promise<PkBattleState>
    submit(QuestionIndex: number, Answer: string): Promise<unknown>
  }
  timer: Timer
  myId(): number | undefined
  /** A question has opened, with these seconds to answer it. */
  onOpen(seconds: number): void
  onEnd(status: 'End' | 'Error' | 'NotReady'): void
}

/** Follows a group. The server times and judges; this keeps its latest state and the letters chosen. */
export function createBattle({ server, timer, myId, onOpen, onEnd }: BattleSetup) {
  const state = shallowRef<PkBattleState>()
  const chosen = ref<string[]>([])
  const sending = ref(false)
  let openedIndex = -1
  let newest = 0
  let refusals = 0
  let over = false
  let cancelPoll: (() => void) | undefined
  let endWait = () => {}

  const index = computed(() => state.value?.CurrentIndex ?? 0)
  const question = computed(() => (state.value?.Status === 'Start' && state.value.Question) || undefined)
  const open = computed(() => !!question.value && !question.value.RightAnswer)
  const me = computed(() => state.value?.Users?.find(({ UserId }) => UserId === myId()))
  const rival = computed(() => me.value && state.value?.Users?.find((user) => user !== me.value))
  const answerOf = (user?: PkBattleUser) => question.value && user?.AnswerList?.[index.value]
  const myAnswer = computed(() => answerOf(me.value))
  /** The question has its answer, perhaps from before a reload. It stays as it is, and counts once it has arrived. */
  const sent = computed(() => sending.value || !!myAnswer.value)

  function take(reply: PkBattleState) {
    const { Status, CurrentIndex, Seconds } = reply
    if (CurrentIndex !== index.value) {
      chosen.value = []
      sending.value = false
    }
    state.value = reply
    if (!sending.value || !open.value || myAnswer.value) endWait()
    if (Status === 'End' || Status === 'Error' || Status === 'NotReady') {
      stop()
      return onEnd(Status)
    }
    if (open.value && CurrentIndex !== openedIndex) {
      openedIndex = CurrentIndex
      onOpen(Seconds)
    }
    cancelPoll = timer(poll, open.value ? WHILE_OPEN : BETWEEN_QUESTIONS)
  }

  async function poll() {
    if (over) return
    cancelPoll?.()
    const mine = ++newest
    try {
      const reply = await server.getState()
      refusals = 0
      if (mine === newest) take(reply)
    } catch (error) {
      console.warn('The state of the battle could not be read')
      if (mine !== newest) return
      refusals = isRefusal(error) ? refusals + 1 : 0
      if (refusals === LASTING) {
        stop()
        return onEnd('Error')
      }
      cancelPoll = timer(poll, AFTER_A_FAILURE)
    }
  }

  function choose(letter: string) {
    if (!open.value || sent.value) return
    if (question.value?.Question.BaseType !== 'MultipleChoose') chosen.value = [letter]
    else if (chosen.value.includes(letter)) chosen.value = chosen.value.filter((other) => other !== letter)
    else chosen.value.push(letter)
  }

  async function send(asked: number, answer: string) {
    while (!over && open.value && index.value === asked) {
      try {
        await server.submit(asked, answer)
        return void poll()
      } catch {
        await new Promise<void>((resolve) => timer(resolve, AFTER_A_FAILURE))
      }
    }
  }

  /** Ends once the answer has arrived, or the question has closed. The state may tell so before a slow reply does. */
  async function submit() {
    if (!open.value || sent.value) return
    sending.value = true
    const told = new Promise<void>((resolve) => (endWait = resolve))
    await Promise.race([send(index.value, chosen.value.join(';')), told])
  }

  function stop() {
    over = true
    newest++
    cancelPoll?.()
  }

  return reactive({
    index,
    question,
    open,
    sent,
    /** After the question has closed, only what the server has. */
    chosen: computed(() => (open.value || myAnswer.value ? chosen.value : [])),
    me,
    rival,
    myAnswer,
    rivalAnswer: computed(() => answerOf(rival.value)),
    start: poll,
    choose,
    submit,
    stop,
  })
}

export type Battle = ReturnType<typeof createBattle>
