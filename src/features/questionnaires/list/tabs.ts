/*
 * Describes the questionnaire list's tabs as data: each entry ties a survey state to a title key,
 * a sort field and the card component for its items.
 */
import { SurveyState } from '@/api/questionnaires'
import CompletedCard from './CompletedCard.vue'
import QuestionnaireCard from './QuestionnaireCard.vue'
import SurveyCard from './SurveyCard.vue'

export const TABS = [
  {
    Id: 'underway',
    title: 'tabUnderway',
    state: SurveyState.Underway,
    sortField: 'BeginTime',
    card: QuestionnaireCard,
  },
  // The server spells the field so.
  {
    Id: 'completed',
    title: 'tabCompleted',
    state: SurveyState.Completed,
    sortField: 'filltime',
    card: CompletedCard,
  },
  { Id: 'pastdue', title: 'tabPastdue', state: SurveyState.PastDue, sortField: 'EndTime', card: SurveyCard },
] as const

/**
 * Derived from the entries, so a new tab widens this union by itself.
 */
export type SurveyTab = (typeof TABS)[number]
