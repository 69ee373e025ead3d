import * as v from 'valibot'
import { recordOf } from './shapes'

const level = v.union([v.number(), v.string()])
/** Some games send it as a text. */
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

/** What other players see of somebody. Frame, card and title count from 1, as texts; "0" is no title. */
export type PlayerShowInfo = v.InferOutput<typeof card>
/** Inviters see how fine the town of a friend is, too. */
export type FriendShowInfo = PlayerShowInfo & { furnitureScore?: number }

/** As its player sends it. A card that is damaged must not cost anybody more than its looks. */
export const ownCard = recordOf<PlayerShowInfo>()
export const ownFriendCard = recordOf<FriendShowInfo>()

/** As others get it. Those who have never sent one have an empty one. */
export const shownCard = v.partial(v.object({ ...fields, furnitureScore: v.number() }))
