import * as v from 'valibot'
import type { GameSaveData } from '../saveSections'
import { ignored, record, request, result, text, times } from './shapes'

const whole = v.object({ user: record, saveCnt: v.optional(times), resetCnt: v.optional(times) })
/** A save is stored and returned as it is, but one without the player's record is refused. */
const save = v.custom<GameSaveData>(value => v.is(record, value) && v.is(whole, value))
/** The second entry is the end of the ban, the third the length of the next one. */
const ban = v.nullish(v.array(v.unknown()))

const stored = v.object({
  data: v.nullish(v.custom<GameSaveData>(value => v.is(record, value))),
  isBanDate: ban,
})

export const saves = {
  /** Code 1 says that the server's copy counts whatever the device has, 2 that there is none. */
  '/getUserData': {
    asked: v.object({ online: ignored }),
    answered: v.object({ code: v.number(), msg: v.optional(v.string()), data: v.nullish(stored, {}) }),
  },
  '/uploadUserData': {
    asked: v.object({
      data: save,
      online: ignored,
      /** Copies for the support desk: the save before a reset, and at a new level. */
      resetGameData: v.optional(record),
      levelGameData: v.optional(record),
    }),
    answered: result({}),
  },
  '/online/checkState': { asked: v.object({ online: ignored }), answered: result({}) },
  '/consume/upload': { asked: request({ currencyChangeData: record }), answered: result({}) },
  '/executeBan': {
    asked: request({
      banData: v.tuple([v.unknown(), text, text]),
      banArr: ignored,
      banNumber: ignored,
      banReason: ignored,
    }),
    answered: result({ data: v.object({ isBanDate: ban }) }),
  },
}
