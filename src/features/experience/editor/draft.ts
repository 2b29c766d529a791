import {
  ExperienceState,
  type ExperienceContent,
  type ExperienceDetail,
  type ExperienceDraft,
} from '@/api/experience'
import { guid, t } from '@/core'
import { picturesOf } from '../paragraphs'

const TEXTS = 'pages.experience.operate.operate'
const SHORTEST_TITLE = 5
export const LONGEST_TITLE = 30

export interface ParagraphDraft {
  /** Ties the paragraph to its editor, and so to the pictures that wait there. */
  key: string
  /** With whatever else the server has sent. */
  content: ExperienceContent
  /** Those on the file server. */
  pictures: string[]
}

export const draftOf = (
  content: ExperienceContent = { Title: '', Content: '', OrderIndex: 0 },
): ParagraphDraft => ({
  key: guid.newid(),
  content: { ...content },
  pictures: picturesOf(content),
})

/** A save numbers the paragraphs anew, so they must be edited in the order in which they are read. */
export const draftsOf = (contents: ExperienceContent[]) =>
  [...contents].sort((a, b) => a.OrderIndex - b.OrderIndex).map((content) => draftOf(content))

export const contentsToSave = (drafts: ParagraphDraft[]): ExperienceContent[] =>
  drafts.map(({ content, pictures }, OrderIndex) => ({
    ...content,
    Picture: JSON.stringify(pictures),
    OrderIndex,
  }))

const essence = (drafts: ParagraphDraft[]) =>
  JSON.stringify(drafts.map(({ content, pictures }) => [content.Title, content.Content, pictures]))

export const hasText = (drafts: ParagraphDraft[], { Contents }: ExperienceDetail) =>
  essence(draftsOf(Contents ?? [])) === essence(drafts)

/** Beside its text, the share is as it was to be saved with this state. A published one may be in audit. */
export function isSaved({ CoverId }: ExperienceDraft, State: number, { Info }: ExperienceDetail) {
  const states: number[] =
    State === ExperienceState.Published ? [ExperienceState.Published, ExperienceState.Audit] : [State]
  return states.includes(Info?.State) && Info.CoverId === CoverId
}

/** What to tell the author about the first thing that is missing. */
export function firstGap(title: string, drafts: ParagraphDraft[]): string | undefined {
  if (title.length < SHORTEST_TITLE || title.length > LONGEST_TITLE) return t(`${TEXTS}.titleWarn`)
  const index = drafts.findIndex(({ content }) => !content.Title || !content.Content)
  if (index < 0) return undefined
  const part = drafts[index]?.content.Title ? 'paragraphContent' : 'paragraphTitle'
  return `${t(`${TEXTS}.paragraphWarn`)}${index + 1}${t(`${TEXTS}.${part}`)}`
}
