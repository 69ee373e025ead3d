import * as v from 'valibot'
import { failed, ignored, request, text, times, whole } from './shapes'

const resetCount = v.optional(times, 0)
const reason = v.fallback(text, '')
/** The grant's kind, the diamonds, their reason, and the timestamp that identifies it. */
const grant = v.tuple([v.string(), whole, reason, whole])

/** Code 1 says that the server didn't allow it. Either way the answer tells what the player has now. */
const answered = v.union([v.object({ code: v.picklist([0, 1]), data: v.number() }), failed])

const change = <Fields extends v.ObjectEntries>(fields: Fields) =>
  v.object({
    /** The wallet has changed without the server. */
    local: v.optional(v.unknown()),
    ...request({ ...fields, curValue: ignored, resetCount }).entries,
  })

export const diamonds = {
  '/verify/addDiamond': { asked: change({ addValue: whole, type: reason }), answered },
  '/verify/useDiamond': { asked: change({ useValue: whole }), answered },
  /** Grants that could not be sent in time. One that can't be read must not hold up the others. */
  '/verify/flowingDiamond': {
    asked: change({ flowing: v.array(v.fallback(v.nullable(grant), null)) }),
    answered,
  },
}
