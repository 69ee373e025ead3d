import * as v from 'valibot'
import { isRecord } from '../../framework/isRecord'

// What is sent has the type of a complete request. Where older games or servers leave something out, a default stands
// in its place: `v.optional(shape, default)`. So today's game can't forget a field, and nobody has to ask for it.

export const whole = v.pipe(v.number(), v.safeInteger())

/** How often something has happened, as far as databases count. */
export const times = v.pipe(whole, v.minValue(0), v.maxValue(2 ** 31 - 1))

/** Databases take no text with a null character in it. */
export const text = v.pipe(
  v.string(),
  v.check(value => !value.includes('\0')),
)

export const record = v.custom<Record<string, unknown>>(isRecord)

/** A record whose fields its reader makes sure of. */
export const recordOf = <Fields extends object>() => v.custom<Fields>(isRecord)

/**
 * The name of a claim, which its player gives. The server says yes to the same name as often as it is asked, so that
 * nothing is lost with an answer. Older games give none, and are answered once.
 */
export const idempotencyKey = v.optional(v.pipe(text, v.minLength(1), v.maxLength(64)))

/** What is sent for the record. Nothing is decided by it. */
export const ignored = v.optional(v.unknown(), null)

/** What every request may answer in place of its result. Below 0 it has failed, and doesn't answer the question. */
export type Failure = -999 | -998 | -666 | -98 | -20 | -3 | -2 | -1
type Refusal = Failure | 1 | 2 | 3 | 4 | 5

/** Some refusals have words for the player. */
const told = { msg: v.optional(v.string()) }
export const failed = v.object({ code: v.custom<Failure>(code => Number(code) < 0), ...told })
const refused = v.object({
  code: v.custom<Refusal>(code => Number.isFinite(code) && code !== 0),
  ...told,
})

/** Has these results when its code is 0, and none otherwise. */
export const result = <Results extends v.ObjectEntries>(results: Results) =>
  v.union([v.object({ code: v.literal(0), ...results }), refused])

/** Most requests have their fields in "data". */
export const request = <Fields extends v.ObjectEntries>(fields: Fields) =>
  v.object({ data: v.object(fields) })
/** Only who asks matters. */
export const emptyRequest = v.object({ data: v.optional(v.object({}), {}) })
