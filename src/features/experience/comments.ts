import type { CommentDraft, ExperienceComment } from '@/api/experience'
import type { IsNew } from '@/components'

const repliesOf = (comment: ExperienceComment) => comment.ReplyList ?? []

export function rootComments(list: ExperienceComment[]) {
  const replyIds = new Set(list.flatMap(repliesOf).map(({ CommentId }) => CommentId))
  return list.filter(({ CommentId }) => !replyIds.has(CommentId))
}

/** A root comment goes first; a reply goes last in the thread of the comment that it answers. */
export function withComment(roots: ExperienceComment[], comment: ExperienceComment): ExperienceComment[] {
  if (!comment.AnswerId) return [comment, ...roots]
  return roots.map((root) =>
    [root, ...repliesOf(root)].some(({ CommentId }) => CommentId === comment.AnswerId)
      ? { ...root, ReplyList: [...repliesOf(root), comment] }
      : root,
  )
}

/** The user's comment as it was to be saved, if it is there. */
export const findComment = (list: ExperienceComment[], draft: CommentDraft, userId: number, isNew: IsNew) =>
  list
    .flatMap((root) => [root, ...repliesOf(root)])
    .find(
      ({ Content, Creator, CommentId, AnswerId, CreateTime }) =>
        Content === draft.Content &&
        Creator === userId &&
        (draft.CommentId ? CommentId === draft.CommentId : isNew(CommentId, CreateTime)) &&
        (!draft.AnswerId || AnswerId === draft.AnswerId),
    )
