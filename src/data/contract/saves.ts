import * as v from 'valibot'
import type { GameSaveData } from '../saveSections'
import { asking, record, result, text, times, untold } from './shapes'

const whole = v.object({ user: record, saveCnt: v.optional(times), resetCnt: v.optional(times) })
/** A save goes up and comes back as it is, but never without its player. */
const save = v.custom<GameSaveData>(value => v.is(record, value) && v.is(whole, value))
/** The second entry is the end, the third the length of a further ban. */
const ban = v.nullish(v.array(v.unknown()))

const stored = v.object({
  data: v.nullish(v.custom<GameSaveData>(value => v.is(record, value))),
  isBanDate: ban,
})

export const saves = {
  /** Code 1 says that the server's copy counts whatever the device has, 2 that there is none. */
  '/getUserData': {
    asked: v.object({ online: untold }),
    answered: v.object({ code: v.number(), msg: v.optional(v.string()), data: v.nullish(stored, {}) }),
  },
  '/uploadUserData': {
    asked: v.object({
      data: save,
      online: untold,
      /** Copies for the support desk: the save before a reset, and at a new level. */
      resetGameData: v.optional(record),
      levelGameData: v.optional(record),
    }),
    answered: result({}),
  },
  '/online/checkState': { asked: v.object({ online: untold }), answered: result({}) },
  '/consume/upload': { asked: asking({ currencyChangeData: record }), answered: result({}) },
  '/executeBan': {
    asked: asking({
      banData: v.tuple([v.unknown(), text, text]),
      banArr: untold,
      banNumber: untold,
      banReason: untold,
    }),
    answered: result({ data: v.object({ isBanDate: ban }) }),
  },
}
