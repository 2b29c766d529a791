/*
 * Builds the message list's two radio groups, source and state, and derives the server's filter
 * from their selections. The groups are reactive, so choosing an entry recomputes `filter`. The
 * sources are loaded from the server, and until they arrive that group offers only "all".
 */
import { computed, reactive } from 'vue'
import type { MessageFilter, MessageState } from '@/api/messages'
import type { RadioGroup } from '@/components'
import { t, useLoad } from '@/core'
import { getPropertyPagesName } from './messageTexts'
import { getMessageSources } from './requests'

/**
 * Marks the entry that sets no limit; the filter never sends it.
 */
const ALL = -1

/** The two groups of the filter bar, and what they ask of the server. */
export function useMessageFilter() {
  const all = { id: ALL, name: t('global.all') }
  const read = { id: 'Readed', name: t('view.message.index.components.filter.read') }
  const unread = { id: 'SendSuccess', name: t('view.message.index.components.filter.unread') }

  const source = reactive<RadioGroup>({
    type: 'radio',
    name: t('view.message.index.components.filter.messageSource'),
    list: [all],
  })
  // Starts on unread, so the first filter is `MessageState: 'SendSuccess'` with no module.
  const state = reactive<RadioGroup>({
    type: 'radio',
    name: unread.name,
    list: [all, read, unread],
    selection: unread,
    defaultSelection: unread,
  })

  // The loaded list replaces the old one, so "all" has to be put in front again.
  useLoad(getMessageSources, {
    onData: ({ List }) =>
      (source.list = [all, ...List.map((id) => ({ id, name: getPropertyPagesName(id) }))]),
  })

  // No selection and "all" both give undefined, which leaves that field of the filter open.
  const chosen = ({ selection }: RadioGroup) =>
    selection?.id === ALL ? undefined : (selection?.id ?? undefined)
  const filter = computed<MessageFilter>(() => ({
    ModuleId: chosen(source),
    MessageState: chosen(state) as MessageState | undefined,
  }))
  return { groups: [source, state], filter }
}
