import { computed, reactive } from 'vue'
import type { PkStatus } from '@/api/pk'
import { useCountdown } from '@/components'
import { useLoad } from '@/core'
import { onUnload } from '@/platform'
import { getCurrentState, getPkInfo, submitQuestion } from '../requests'
import { realTimer } from '../timer'
import { useMe } from '../useMe'
import { createBattle } from './battle'

/** A battle against the real server, with its countdown. It ends with its page. */
export function useBattle(groupId: () => string, onEnd: (status: PkStatus) => void) {
  const learner = useMe()
  const countdown = useCountdown()
  // The battle's own replies do not tell how many questions it has.
  const { data: info } = useLoad(getPkInfo)

  const battle = createBattle({
    server: {
      getState: () => getCurrentState(groupId()),
      submit: (QuestionIndex, Answer) => submitQuestion({ GroupId: groupId(), QuestionIndex, Answer }),
    },
    timer: realTimer,
    myId: () => learner.value?.UserId ?? info.value?.Combat.UserId,
    onOpen: countdown.start,
    onEnd,
  })
  onUnload(battle.stop)

  const total = computed(() => info.value?.Period?.QuestionNumber)
  return { battle, learner, panel: reactive({ battle, total, seconds: countdown.seconds }) }
}
