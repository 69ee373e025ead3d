import * as v from 'valibot'
import { recordOf } from './shapes'

const level = v.union([v.number(), v.string()])
/** Some versions of the game send it as a string. */
const id = v.pipe(level, v.transform(Number))

const fields = {
  nickName: v.string(),
  headerImg: v.string(),
  level,
  roleHeadId: id,
  roleBodyId: id,
  roleHatId: id,
  headFrameId: v.string(),
  cardId: v.string(),
  reputationId: v.string(),
}
const card = v.object(fields)

/** What other players see of somebody. The ids of frame, card and title are strings from "1" on; "0" is no title. */
export type PlayerShowInfo = v.InferOutput<typeof card>
/** Inviters also see how well a friend's town is furnished. */
export type FriendShowInfo = PlayerShowInfo & { furnitureScore?: number }

/** A card as its player sends it. Its fields aren't checked: damage costs nothing but its looks. */
export const ownCard = recordOf<PlayerShowInfo>()
export const ownFriendCard = recordOf<FriendShowInfo>()

/** A card as others get it; empty for players who have never sent one. */
export const shownCard = v.partial(v.object({ ...fields, furnitureScore: v.number() }))
