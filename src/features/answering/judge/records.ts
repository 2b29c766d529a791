import type { JudgeProgress } from '@/api/answering'
import type { JudgeState } from '@/api/records'
import type { Destination } from '../road/records'
import type { Figures } from './figures'

export type TileName = 'score' | 'right' | 'wrong' | 'time'

export interface StatusLine {
  /** Names its picture. "noscore" stands for waiting and for an error. */
  kind: 'noscore' | 'secrecy' | 'scored' | 'unscored'
  /** Without it the line tells the points earned. */
  text?: string
  /** A second line. */
  tip?: string
}

export interface PointsRule {
  /** The module's name: if it has a points task, points are asked only while that is enabled. Else always. */
  module?: string
  /** Asks beside the judging rather than after it. */
  fromStart?: boolean
  /** For works that hardly ever earn any: until some arrive, the line tells that there are none. */
  quiet?: boolean
  /** With the task off, a judged work has no status line by default. */
  whenOff?: 'hide' | 'noPoint'
}

/** How a module waits for a judging and shows its outcome. */
export interface JudgeRecord<Reply extends JudgeProgress> {
  workId: string
  /** As the answering page counted them; missing for a work that was handed in elsewhere. */
  seconds?: number
  getState: (workId: string) => Promise<Reply>
  figures: (reply: Reply) => Figures
  /** In this order; right, wrong and time by default. */
  tiles?: TileName[]
  /** The rate from which "keep on" replaces "attention"; the pass rate by default. */
  keepOnFrom?: number
  /** Without a rule no points are asked. */
  points?: PointsRule
  /** Changes the standard status line, or hides it by returning nothing. */
  status?: (line: StatusLine, state: JudgeState) => StatusLine | undefined
  /** The card's title in the state "Error"; it stays "Submit success" by default. */
  errorTitle?: string
  onComplete?: (reply: Reply) => unknown
  /** Whether the judged paper may be seen; always by default. */
  canLook?: (reply: Reply) => boolean
  review: Destination
}
