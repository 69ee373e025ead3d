import * as v from 'valibot'
import { request, result, text, whole } from './shapes'

const gift = { type: whole, num: whole, id: whole }
const slot = v.object({
  ...gift,
  /** The avatar of the player who took it; empty as long as nobody has. */
  avatar: v.string(),
  /** The player who took it; 0 as long as nobody has. */
  openid: v.union([v.string(), v.literal(0)]),
})
/** A gift on a board. */
export type ShareGiftSlot = v.InferOutput<typeof slot>

const yes = v.fallback(v.picklist([0, 1]), 0)

const board = v.object({
  startDate: v.number(),
  /** Friends can see it. */
  isShare: yes,
  items: v.array(slot),
  /** How many gifts its owner has taken from friends today. */
  hasGetNum: v.fallback(whole, 0),
  /** Its owner has taken a gift. */
  isGetAward: yes,
  /** 2 for each milestone that was claimed. */
  getAwardItem: v.fallback(v.array(v.nullable(v.number())), []),
  isVip: yes,
})
/** A day's board of six gifts: one for its owner, the others for friends. */
export type ShareGiftRecord = v.InferOutput<typeof board>

/** Code 1: the board's day is over. 2: there is no such board or gift. 3: the player took enough today. */
const shown = { code: v.number(), targetData: v.optional(board) }

export const gifts = {
  '/gift/upload': { asked: request({ gift: board }), answered: result({}) },
  '/gift/getInfo': { asked: request({ targetOpenid: text }), answered: v.object(shown) },
  '/gift/select': {
    asked: request({
      targetOpenid: text,
      itemIndex: whole,
      avatar: v.fallback(text, ''),
      /** When the player first asked for it, if no answer has come since; else 0. */
      askedAt: v.optional(v.pipe(v.number(), v.minValue(0)), 0),
    }),
    /** Once the board's day is over, the answer tells only which gift the player took on that day. */
    answered: v.object({ ...shown, taken: v.optional(v.object(gift)) }),
  },
}
