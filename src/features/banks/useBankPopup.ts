import { reactive } from 'vue'
import type { QuestionBankEntry } from '@/api/banks'

/** What a bank's card sends with its `popup` event. */
export interface BankAction {
  id: string
  type: 'view' | 'wrong' | 'practice' | 'payment'
  /** These two come with a purchase. */
  info?: QuestionBankEntry
  questionCount?: number
}

/** What follows the buttons of a page's bank cards: `<BankCard @popup="popup.open" />` and one `<BankPopup :popup />`. */
export function useBankPopup() {
  const popup = reactive({
    /** The latest action. It outlasts its popup, which keeps its content while it slides away. */
    action: undefined as BankAction | undefined,
    shown: false,
    open(action: BankAction) {
      popup.action = action
      popup.shown = true
    },
    close() {
      popup.shown = false
    },
  })
  return popup
}

export type BankPopupState = ReturnType<typeof useBankPopup>
