/*
 * Decides how position certificates look and in which order they stand. One table gives each state
 * its colour, its two wordings and the date that matters to it; the tag of a card is read from it.
 * Sorting goes either by a fixed ranking of states or by a chosen date, and both return new
 * arrays.
 */
import { PositionCertificateState as State, type PositionCertificate } from '@/api/qualification'
import type { SortType } from '@/api/records'
import type { Tone } from '@/components'
import { dayjs, t, type MessageKey } from '@/core'

const TAB = 'pages.positionQualification.index.components'
const PAGE = 'pages.positionQualification.certificate.certificate'

interface StateLook {
  tone: Tone
  /** The catalogs word the states differently on the cards and on the certificate's page. */
  card: MessageKey
  page: MessageKey
  /** The date that follows the state on a card. */
  date?: 'EndTime' | 'RecheckTime'
}

export const STATE_LOOKS: Record<number, StateLook> = {
  [State.NotObtained]: { tone: 'red', card: `${TAB}.certificate.unget`, page: `${PAGE}.no` },
  [State.Normal]: { tone: 'green', card: `${TAB}.certificate.normal`, page: `${PAGE}.normal` },
  [State.Expiring]: {
    tone: 'orange',
    card: `${TAB}.beforeExpire`,
    page: `${PAGE}.toBeExpired`,
    date: 'EndTime',
  },
  [State.Expired]: { tone: 'red', card: `${TAB}.expired`, page: `${PAGE}.expired` },
  [State.PendingReview]: {
    tone: 'orange',
    card: `${TAB}.certificate.beforeReview`,
    page: `${PAGE}.unreview`,
    date: 'RecheckTime',
  },
  [State.ReviewOverdue]: {
    tone: 'red',
    card: `${TAB}.certificate.reviewFailed`,
    page: `${PAGE}.expiredNoReview`,
    date: 'RecheckTime',
  },
}

export function stateTag(certificate: PositionCertificate) {
  // The state is a plain number from the server, so one without a look is possible and gets no
  // tag.
  const look = STATE_LOOKS[certificate.CurrentState]
  if (!look) return undefined
  // Filtering drops a missing date, which leaves the wording without a trailing space.
  return {
    tone: look.tone,
    text: [t(look.card), look.date && certificate[look.date]].filter(Boolean).join(' '),
  }
}

/**
 * An empty StarTime falls through to StartTime too, which a test for null alone would not do.
 */
export const startOf = ({ StarTime, StartTime }: PositionCertificate) => StarTime || StartTime

/** Grouped in the order of `states`. */
export const inStates = (certificates: PositionCertificate[], states: number[]) =>
  states.flatMap((state) => certificates.filter(({ CurrentState }) => CurrentState === state))

/**
 * States are matched against this list, so a certificate in a state that is not named here drops
 * out of the result.
 */
export const byUrgency = (certificates: PositionCertificate[]) =>
  inStates(certificates, [
    State.Expiring,
    State.NotObtained,
    State.Expired,
    State.ReviewOverdue,
    State.PendingReview,
    State.Normal,
  ])

/** Those without the date follow, by name. */
export function byDate(certificates: PositionCertificate[], field: string, direction: SortType) {
  // A field other than these two means the start date, under whichever spelling it came.
  const dateOf = (one: PositionCertificate) =>
    field === 'EndTime' || field === 'RecheckTime' ? one[field] : startOf(one)
  const sign = direction === 'ASC' ? 1 : -1
  // The filter makes a new array, so the sort leaves the caller's list as it was.
  const dated = certificates.filter(dateOf).sort((a, b) => sign * dayjs(dateOf(a)).diff(dateOf(b)))
  const undated = certificates.filter((one) => !dateOf(one))
  return [
    ...dated,
    ...undated.sort((a, b) => sign * (a.CertProjName ?? '').localeCompare(b.CertProjName ?? '', 'zh')),
  ]
}

/** The title before the first full-width comma, and the detail up to the second. */
export function recordParts(RecordText?: string | null) {
  // Text after a second comma is dropped. Without a comma the detail is undefined, and a null
  // record gives an empty title.
  const [title, detail] = (RecordText ?? '').split('，')
  return { title, detail: detail?.replaceAll('/', '-') }
}
