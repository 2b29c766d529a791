/*
 * Builds the starting shares, likes, collections and comments from the stories, and turns a stored
 * share into the record sent to clients. Random choices are seeded by share, so the contents are
 * the same on each run while the dates move with today. Likes, collectors and comments are derived
 * from the published shares, and the counts in `showShare` are taken from the stored rows.
 */
import {
  ExperienceState,
  type ExperienceComment,
  type ExperienceContent,
  type ExperienceInfo,
} from '../../src/api/experience'
import { day, idOf, rows, seededRandom, table } from '../frame'
import {
  account,
  categoryIds,
  colleagues,
  collections,
  collectorCount,
  cover,
  figure,
  labelResources,
  type Person,
} from '../stores'
import { REMARKS, STORIES } from './stories'

/**
 * The three counts are left out because `showShare` works them out at each request; a stored copy
 * would go stale.
 */
export interface Share extends Omit<ExperienceInfo, 'LikeNum' | 'CommentNum' | 'CollectNum'> {
  contents: ExperienceContent[]
  categories: string[]
}

export const shareId = (key: string) => idOf('share', key)

const { Published, Draft, Audit, Unpublished, Rejected } = ExperienceState

/**
 * Story keys that belong to the learner, one for each state. Stories not named here go to
 * colleagues and are published.
 */
const LEARNERS_SHARES: Record<string, number> = {
  'gas-test': Published,
  scaffold: Audit,
  drum: Rejected,
  mentor: Unpublished,
  notebook: Draft,
}

function tell(story: (typeof STORIES)[number], author: Person, daysAgo: number, State: number): Share {
  const [key, Title, category, emoji, problem, practice] = story
  // Spreads the times while keeping two digits: hours run from 10 to 18 and minutes from 10 to 56.
  // For 100 days ago, 100 % 9 is 1 and 100 % 47 is 6, which gives 11:16.
  const time = day(-daysAgo, `${10 + (daysAgo % 9)}:${10 + (daysAgo % 47)}`)
  const pictures = [
    figure(emoji, '现场情况'),
    figure('magnifying-glass-tilted-left', '逐项排查'),
    figure('memo', '做好记录'),
  ]
  // Views, publishing time and rejection reason follow from the state, so an unpublished share has
  // no views and only a rejected one has a reason.
  return {
    ExperienceId: shareId(key),
    Title,
    AuthorId: author.UserId,
    CompanyId: author.CompanyId,
    CoverId: category && cover(`${category} 经验分享`, emoji),
    State,
    CreateTime: time,
    PublishTime: State === Published ? time : null,
    ViewNum: State === Published ? seededRandom(key).int(30, 600) : 0,
    RejectReason: State === Rejected ? '请补充分装流速的具体要求，并附上接地线的现场照片。' : null,
    categories: category ? categoryIds(category) : [],
    contents: [
      { Title: '遇到的问题', Content: problem, Picture: JSON.stringify(pictures), OrderIndex: 0 },
      { Title: '我们的做法', Content: practice, Picture: '[]', OrderIndex: 1 },
    ],
  }
}

/** A series by one author, long enough to earn the sharer title. */
const series = () =>
  STORIES.slice(0, 10).map(([key, , ...rest], index) =>
    tell(
      [`talk-${key}`, `班前五分钟：聊聊${rest[0]}`, ...rest],
      colleagues()[0]!,
      100 + index * 7,
      Published,
    ),
  )

/**
 * The stories come before the series, and `comments` relies on that order when it takes the first
 * four published shares.
 */
export const shares = table<Share>('ExperienceId', () => [
  ...STORIES.map((story, index) => {
    const state = LEARNERS_SHARES[story[0]]
    return tell(
      story,
      state ? account('learner') : colleagues()[index * 2]!,
      1 + index * 3,
      state ?? Published,
    )
  }),
  ...series(),
])

const published = () => shares.filter(({ State }) => State === Published)

/**
 * `kind` is part of the seed, so a share's likes and collectors differ in number. Both are cut
 * from the start of the colleagues' list, so the same people come first each time.
 */
const fans = (kind: string) =>
  published().flatMap(({ ExperienceId: id, CreateTime: time }) =>
    colleagues()
      .slice(0, seededRandom(kind, id).int(2, 28))
      .map(({ UserId: userId }) => ({ userId, id, time })),
  )

export const likes = rows<{ userId: number; id: string }>(() => fans('likes'))

collections.seed(() => [
  ...fans('collectors'),
  ...['hose', 'lockout', 'level'].map((key) => ({
    userId: account('learner').UserId,
    id: shareId(key),
    time: day(-1),
  })),
])

export interface StoredComment extends ExperienceComment {
  /** The root comment above a reply. */
  rootId?: string
}

/**
 * Makes one short discussion: a remark, the author's thanks, the learner's reply to that, and a
 * second reader's separate comment. The learner's reply answers the thanks but keeps the first
 * remark as its root.
 */
function thread({ ExperienceId, AuthorId, CreateTime }: Share): StoredComment[] {
  const learner = account('learner').UserId
  const [first, second] = seededRandom('readers', ExperienceId).shuffle(colleagues())
  // Comments fall on the day of the share from 20:10 on, nine minutes apart, later than the latest
  // possible creation hour of 18. `number` may go up to 5; 6 would give minute 64.
  const say = (number: number, Creator: number, Content: string) => ({
    CommentId: idOf('comment', ExperienceId, number),
    ExperienceId,
    Creator,
    Content,
    CreateTime: `${CreateTime.slice(0, 10)}T20:${10 + number * 9}:00`,
  })
  const root = say(0, first!.UserId, seededRandom(ExperienceId).pick(REMARKS))
  const rootId = root.CommentId
  const reply = {
    ...say(1, AuthorId, '谢谢，有问题随时交流。'),
    rootId,
    AnswerId: rootId,
    Respondent: root.Creator,
  }
  // On the learner's own share the author is the learner, who would otherwise be answering their
  // own thanks.
  if (AuthorId === learner) return [root, reply]
  return [
    root,
    reply,
    {
      ...say(2, learner, '学到了，下个班就去现场对照看看。'),
      rootId,
      AnswerId: reply.CommentId,
      Respondent: AuthorId,
    },
    say(3, second!.UserId, '写得很清楚，已经收藏。'),
  ]
}

export const comments = table<StoredComment>('CommentId', () => published().slice(0, 4).flatMap(thread))

// `byId` with `?.` lets the lookup answer undefined for an id that isn't a share's.
labelResources((id) => shares.byId(id)?.categories)

/**
 * Takes out `contents` and `categories`, which the list record doesn't carry, and adds the current
 * counts.
 */
export function showShare({ contents, categories, ...info }: Share): ExperienceInfo {
  const id = info.ExperienceId
  return {
    ...info,
    LikeNum: likes.filter((like) => like.id === id).length,
    CommentNum: comments.filter(({ ExperienceId }) => ExperienceId === id).length,
    CollectNum: collectorCount(id),
  }
}
