import * as v from 'valibot'
import { ownFriendCard, shownCard } from './cards'
import { emptyRequest, idempotencyKey, request, result, text, whole } from './shapes'

const friend = v.object({
  openid: v.string(),
  level: v.union([v.number(), v.string()]),
  channel: v.number(),
  info: v.optional(shownCard, {}),
  /** The levels whose rewards were claimed. */
  awardGet: v.optional(v.array(v.number()), []),
})
/** A friend whom the player has invited, as the game server lists them. */
export type InviteFriendEntry = v.InferOutput<typeof friend>

const claim = v.object({ friendsOpenid: text, awardLevel: v.array(whole) })
export type InviteAwardClaim = v.InferOutput<typeof claim>

export const invitations = {
  '/invite/newInvitation': {
    asked: request({ inviteId: text, channelId: whole, info: ownFriendCard }),
    answered: result({}),
  },
  '/invite/upgrade': { asked: request({ level: whole, info: ownFriendCard }), answered: result({}) },
  '/invite/getInfo': {
    asked: emptyRequest,
    answered: result({ data: v.object({ friends: v.array(friend) }) }),
  },
  /** Answers with all friends as they are then. */
  '/invite/getAward': {
    asked: request({ awardList: v.array(claim), claim: idempotencyKey }),
    answered: result({ data: v.array(friend) }),
  },
  '/invite/delInfo': { asked: emptyRequest, answered: result({}) },
}
