/*
 * Serves the comments under a share and the list of one person's comments. Threads are one level
 * deep: `AnswerId` names the comment answered, `rootId` the top comment under which a reply is
 * grouped. Changing and deleting go through `ownComment`, which admits the writer alone.
 */
import { experienceShareApi as api } from '../../src/api/experience'
import { dateText, listOf, newId, refuse, serve } from '../frame'
import type { Person } from '../stores'
import { comments, shares, showShare } from './shares'

function ownComment(user: Person, id: string) {
  const comment = comments.get(id)
  return comment.Creator === user.UserId ? comment : refuse('只能修改自己的评论', 'Forbidden')
}

serve(api.GetComment, ({ data }) => ({
  List: comments
    .filter(({ ExperienceId }) => ExperienceId === data.ExperienceId)
    .map((comment) => ({
      ...comment,
      ReplyList: comments.filter(({ rootId }) => rootId === comment.CommentId),
    }))
    .reverse(),
}))

serve(api.SaveComment, ({ user, data: { CommentId, ExperienceId, Content, AnswerId } }) => {
  // An id means an edit: only the text changes, and the time and place in the thread stay.
  if (CommentId) {
    ownComment(user, CommentId).Content = Content
    return { Id: CommentId }
  }
  // A reply to a reply takes over its root. If B answers A and C answers B, both get A as
  // `rootId`, while C keeps B as `AnswerId`.
  const answered = AnswerId ? comments.get(AnswerId) : undefined
  const comment = comments.add({
    CommentId: newId(),
    ExperienceId: shares.get(ExperienceId).ExperienceId,
    Content,
    Creator: user.UserId,
    CreateTime: dateText(),
    AnswerId,
    Respondent: answered?.Creator,
    rootId: answered?.rootId ?? AnswerId,
  })
  return { Id: comment.CommentId }
})

serve(api.DeleteComment, ({ user, data }) => {
  const { CommentId: id } = ownComment(user, data.CommentId)
  // Removing a root takes its whole thread along; removing a reply leaves the replies that
  // answered it.
  comments.remove(({ CommentId, rootId }) => CommentId === id || rootId === id)
})

serve(api.GetCommentInfoList, ({ data, page }) =>
  listOf(
    comments
      .filter(({ Creator }) => Creator === data.UserId)
      .map(({ ExperienceId, CommentId, Content, Respondent, CreateTime: CommentTime }) => ({
        ...showShare(shares.get(ExperienceId)),
        CommentId,
        Content,
        Respondent,
        CommentTime,
      })),
    page,
  ),
)
