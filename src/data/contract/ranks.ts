import * as v from 'valibot'
import { ownCard, shownCard } from './cards'
import { emptyRequest, idempotencyKey, ignored, request, result, whole } from './shapes'

const count = v.optional(v.number(), 0)
const places = v.optional(v.array(v.number()), [])
/** A state for each place; 0 or null where the place was not claimed. */
const states = v.optional(v.array(v.nullable(v.number())), [])

const self = v.object({
  /** Both are absent before the player has chosen a team. */
  group: v.optional(v.number()),
  levelStep: v.optional(v.number()),
  allScore: count,
  dayScore: count,
  isBan: count,
  allAward: places,
  allState: states,
  dayAward: places,
  dayState: states,
  /** The `gameDay` of each place in `dayAward`. */
  awardDays: v.optional(v.array(v.number()), []),
})
/** The player's own record on a leaderboard, as the game server has it. Places count from 0. */
export type RankSelfInfo = v.InferOutput<typeof self>

const list = v.object({
  rank: v.optional(
    v.array(v.object({ openid: v.string(), score: v.number(), info: v.optional(shownCard, {}) })),
    [],
  ),
  rankIndex: v.optional(v.number(), -1),
})
export type RankList = v.InferOutput<typeof list>

const team = { group: v.optional(whole), levelStep: v.optional(whole) }

/** Code 1: refused. -3: the leaderboard has ended. */
export const ranks = {
  '/rank/getRankInfo': {
    asked: emptyRequest,
    answered: result({ data: v.optional(v.record(v.string(), self), {}) }),
  },
  '/rank/getOriginGroup': {
    asked: request({ rankId: whole }),
    answered: result({ data: v.array(v.number()) }),
  },
  '/rank/addScore': {
    asked: request({
      rankId: whole,
      score: whole,
      info: v.object({ common: ownCard, ...team }),
      cousume: ignored,
    }),
    answered: result({ data: self }),
  },
  '/rank/getRankList': {
    asked: request({ rankId: whole, ...team }),
    answered: result({
      /** `bRank` ranks the whole time, `sRank` only today. */
      data: v.object({ bRank: v.optional(list, {}), sRank: v.optional(list, {}), self: v.nullish(self) }),
    }),
  },
  '/rank/reportRankAward': {
    asked: request({
      rankId: whole,
      sortArr: v.strictTuple([whole]),
      type: v.picklist(['all', 'day']),
      claim: idempotencyKey,
    }),
    answered: result({}),
  },
  '/rank/delRankInfo': { asked: emptyRequest, answered: result({}) },
}
