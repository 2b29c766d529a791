import { systemStore, t, useLoad } from '@/core'
import { emitEvent, showModal, showToast } from '@/platform'
import { getMyTag } from '../requests'

declare global {
  interface AppEvents {
    /** Directed learning was switched on or off. */
    specializedLearning: void
  }
}

const TIP = 'pages.index.components.panel.specialized.tip'

/** Gives the tap on the switch that narrows all course lists to the user's tag. */
export function useDirectedLearning() {
  const { data: tag } = useLoad(getMyTag)

  return async function toggle() {
    const name = tag.value?.TagName
    if (!name) return showToast('没有找到与你相关的定向学习标签，可联系管理员配置')
    const on = !!systemStore.specializedLearning
    const content = on ? t(`${TIP}21`) + name + t(`${TIP}22`) : t(`${TIP}11`) + name + t(`${TIP}12`)
    if (!(await showModal({ content }))) return
    systemStore.specializedLearning = !on
    emitEvent('specializedLearning')
  }
}
