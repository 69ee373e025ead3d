import * as v from 'valibot'
import { isRecord } from '../../framework/isRecord'

// Fields that older games or servers leave out get a default: `v.optional(shape, default)`. The type of what
// is sent still demands them, so that today's game can't forget one.

export const whole = v.pipe(v.number(), v.safeInteger())

/** A count, up to the largest that the database can store. */
export const times = v.pipe(whole, v.minValue(0), v.maxValue(2 ** 31 - 1))

/** The database refuses strings with a null character. */
export const text = v.pipe(
  v.string(),
  v.check(value => !value.includes('\0')),
)

export const record = v.custom<Record<string, unknown>>(isRecord)

/** A record whose fields are checked where they are read. */
export const recordOf = <Fields extends object>() => v.custom<Fields>(isRecord)

/**
 * A key that the game gives to a claim. The server grants the same key as often as it is asked, so that
 * nothing is lost with a response. Older games send none, and are granted once.
 */
export const idempotencyKey = v.optional(v.pipe(text, v.minLength(1), v.maxLength(64)))

/** A field that is sent but decides nothing. */
export const ignored = v.optional(v.unknown(), null)

/** Codes that any request may return in place of its result. Below 0 it has failed. */
export type Failure = -999 | -998 | -666 | -98 | -20 | -3 | -2 | -1
type Refusal = Failure | 1 | 2 | 3 | 4 | 5

/** Some refusals carry a message for the player. */
const told = { msg: v.optional(v.string()) }
export const failed = v.object({ code: v.custom<Failure>(code => Number(code) < 0), ...told })
const refused = v.object({
  code: v.custom<Refusal>(code => Number.isFinite(code) && code !== 0),
  ...told,
})

/** A response that has these fields when its code is 0, and none of them otherwise. */
export const result = <Results extends v.ObjectEntries>(results: Results) =>
  v.union([v.object({ code: v.literal(0), ...results }), refused])

/** Most requests have their fields in "data". */
export const request = <Fields extends v.ObjectEntries>(fields: Fields) =>
  v.object({ data: v.object(fields) })
/** For requests that need nothing but the player's id. */
export const emptyRequest = v.object({ data: v.optional(v.object({}), {}) })
