/*
 * Runs the sharing community: listing, writing, auditing, reactions and the ranking of authors. A
 * share sent for publishing waits in `Audit` until the callback given to `awaitAudit` publishes it
 * and grants the author points. Until then only its author can see it, and the ranking and
 * collections leave it out. Likes, comments and shares live in the tables of `./shares`, which the
 * handlers here change directly.
 */
import { ExperienceActionType, experienceShareApi as api, ExperienceState } from '../../src/api/experience'
import { action, awaitAudit, containing, dateText, listOf, newId, refuse, serve } from '../frame'
import {
  collect,
  getFile,
  grantPoints,
  inCategories,
  isCollected,
  people,
  uncollect,
  type Person,
} from '../stores'
import './comments'
import { comments, likes, shares, showShare, type Share } from './shares'

export { shareId, shares } from './shares'

const { Published, Audit, Unpublished, Rejected } = ExperienceState
const TOP = 10
/**
 * Published shares needed for the title, in addition to a place among the first `TOP`.
 */
const SHARES_FOR_TITLE = 10

const isPublished = (share: Share) => share.State === Published
const canSee = (user: Person, share: Share) => isPublished(share) || share.AuthorId === user.UserId
/**
 * A collected share that is withdrawn drops out here, though its collection entry remains, and
 * returns once published again.
 */
const collectedBy = (user: Person) =>
  shares.filter((share) => isPublished(share) && isCollected(user, share.ExperienceId))
/**
 * Builds the test for one user's like of one share, used both to find it and to remove it.
 */
const likeOf = (user: Person, id: string) => (like: { userId: number; id: string }) =>
  like.userId === user.UserId && like.id === id

function ownShare(user: Person, id: string) {
  const share = shares.get(id)
  return share.AuthorId === user.UserId ? share : refuse('只能修改自己的分享', 'Forbidden')
}

/**
 * People without shares stay in with a count of 0, because `GetUserInfo` looks up a rank for
 * whoever is asked. Equal counts keep the order of `people`, as the sort is stable.
 */
const census = () =>
  people
    .all()
    .map(({ UserId }) => ({
      UserId,
      Count: shares.filter((share) => isPublished(share) && share.AuthorId === UserId).length,
    }))
    .sort((a, b) => b.Count - a.Count)

function passAudit(share: Share) {
  // The share may have been withdrawn or rejected while it waited. The check also stops double
  // points: if it was sent twice, the first callback publishes it and the second finds it no
  // longer in `Audit`.
  if (share.State !== Audit) return
  Object.assign(share, { State: Published, PublishTime: dateText() })
  const grant = {
    task: 'CommunicationShareCenterPublish',
    points: 5,
    title: share.Title,
    recordId: share.ExperienceId,
  }
  grantPoints(people.get(share.AuthorId), grant)
}

export const rejectShare = action('rejectShare', (id: string, RejectReason = '内容不够完整') => {
  Object.assign(shares.get(id), { State: Rejected, RejectReason })
})

serve(api.GetInfosList, ({ user, data, page }) =>
  listOf(
    shares
      .filter((share) => canSee(user, share) && inCategories(share.categories, data.Property))
      .map(showShare),
    page,
    { Title: containing(data.SearchText), State: data.State || null, AuthorId: data.Author },
  ),
)

serve(api.GetInfos, ({ user, data: { ExperienceId: id } }) => {
  const share = shares.get(id)
  if (!canSee(user, share)) refuse('该分享尚未发布')
  return {
    Info: showShare(share),
    Contents: share.contents,
    IsLike: !!likes.find(likeOf(user, id)),
    IsCollect: isCollected(user, id),
  }
})

serve(api.Add, ({ user, data: { Info, Contents } }) => {
  // `Picture` holds a JSON array of file ids as text; a missing one counts as an empty list.
  const pictures = Contents.flatMap(({ Picture }): string[] => JSON.parse(Picture ?? '[]'))
  // The results aren't used. The lookups stand before the write so that one that throws leaves the
  // share unchanged.
  for (const fileId of [Info.CoverId, ...pictures]) getFile(fileId)
  // Authors can't publish directly: a request for `Published` becomes `Audit`, and any other state
  // is stored as `Unpublished`. Editing a published share therefore takes it out of public view.
  const written = {
    Title: Info.Title,
    CoverId: Info.CoverId,
    contents: Contents,
    State: Info.State === Published ? Audit : Unpublished,
    UpdateTime: dateText(),
  }
  // `ownShare` is evaluated before the assignment, so another author's share is refused untouched.
  // An edit keeps the id, creation time, views and categories.
  const share = Info.ExperienceId
    ? Object.assign(ownShare(user, Info.ExperienceId), written)
    : shares.add({
        ...written,
        ExperienceId: newId(),
        AuthorId: user.UserId,
        CompanyId: user.CompanyId,
        CreateTime: dateText(),
        ViewNum: 0,
        categories: [],
      })
  if (share.State === Audit) awaitAudit(() => passAudit(share))
  return { Id: share.ExperienceId }
})

serve(api.Unpublish, ({ user, data }) => {
  ownShare(user, data).State = Unpublished
})

serve(api.Delete, ({ user, data }) => {
  // `map` checks all the ids before the first removal, so a list with one share of another author
  // deletes nothing.
  for (const share of data.map((id) => ownShare(user, id))) {
    shares.remove((other) => other === share)
    comments.remove(({ ExperienceId }) => ExperienceId === share.ExperienceId)
  }
})

serve(api.UserAction, ({ user, data: { State, ExperienceId: id, IsState } }) => {
  const share = shares.get(id)
  if (State === ExperienceActionType.View) share.ViewNum++
  else if (State === ExperienceActionType.Collect) (IsState ? collect : uncollect)(user, id)
  else {
    // Removing first keeps at most one like per user and share, however often the request is
    // repeated; an unlike ends here.
    likes.remove(likeOf(user, id))
    if (IsState) likes.add({ userId: user.UserId, id })
  }
})

serve(api.GetUserInfo, ({ data }) => {
  const person = people.get(data.UserId)
  const ranking = census()
  const index = ranking.findIndex(({ UserId }) => UserId === person.UserId)
  // The index is found because `census` covers all people, including those with no shares.
  const ShareCount = ranking[index]!.Count
  return {
    UserId: person.UserId,
    CompanyId: person.CompanyId,
    ShareCount,
    CollectCount: collectedBy(person).length,
    CommentCount: comments.filter(({ Creator }) => Creator === person.UserId).length,
    IsTalented: index < TOP && ShareCount >= SHARES_FOR_TITLE,
    OderNum: index + 1,
  }
})

serve(api.GetUserSharingOperation, ({ data, page }) =>
  listOf(collectedBy(people.get(data.UserId)).map(showShare), page),
)

serve(api.GetShareCensus, () => ({
  List: census()
    .filter(({ Count }) => Count)
    .slice(0, TOP),
}))
