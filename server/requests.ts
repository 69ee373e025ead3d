import { createHash, randomBytes } from 'node:crypto'
import * as v from 'valibot'
import type { Answered, Asked, Path } from '../src/data/contract/contract'
import type { Cashier } from './cashier'
import type { Database } from './database'
import type { Rules } from './leaderboards'

/** Who asks, as the login has proven it. */
export interface Login {
  channel: string
  openid: string
  /** The player's key in every table. */
  player: string
  /** The hash of the player's latest token. */
  session: string
}

/** A request of a player whose login has been checked. */
export interface PlayerRequest<Fields = unknown> extends Login {
  /** The request's own fields, typed by the contract. The handler checks whether their values make sense. */
  asked: Fields
  /** Timestamp of the request by the clock of the device. A retry has the same one. */
  ts: number
  database: Database
  rules: Rules
  /** Without one nothing is sold for money. */
  cashier?: Cashier
  now: number
}

/** The handler for each path of the contract. A `Response` is sent as it is, anything else as JSON. */
export type Requests = {
  [P in Path]: (request: PlayerRequest<Asked<P>>) => Promise<Answered<P> | Response> | Answered<P>
}

/** How the server identifies the players of a channel. */
export interface Channel {
  /** Signs the requests. Anybody can find it in the game, so it proves nothing about the player. */
  key: string
  /** Asks the host whose one-time login code this is. */
  identify(code: string): Promise<string | null>
}

export const wrongSignature = { code: -98 } as const
export const otherDevice = { code: -20 } as const
export const malformed = { code: -2 } as const

export const playerOf = (channel: string, openid: string) => `${channel}/${openid}`
export const sessionOf = (token: string) => createHash('sha256').update(token).digest('hex')

/** A new token. It begins with the player's id, which tells an outdated token from an invalid one. */
export function tokenFor(openid: string): string {
  return `${encodeURIComponent(openid)}.${randomBytes(32).toString('base64url')}`
}

/** Returns the login that a token proves, or the error to answer with. Only the latest token counts. */
export async function readToken(
  channel: string,
  authorization: string | undefined,
  database: Database,
): Promise<Login | typeof wrongSignature | typeof otherDevice> {
  const [, token, id] = /^Bearer (([\w%.!~*'()-]{1,400})\.[\w-]{43})$/.exec(authorization ?? '') ?? []
  const openid = id && decode(id)
  if (!openid) return wrongSignature
  const player = playerOf(channel, openid)
  const sql = 'select session from player where id = $1'
  const [known] = await database.query<{ session: string }>(sql, [player])
  if (!known) return wrongSignature
  const session = sessionOf(token!)
  return known.session === session ? { channel, openid, player, session } : otherDevice
}

function decode(id: string): string | null {
  try {
    const openid = decodeURIComponent(id)
    // PostgreSQL refuses this character in a string.
    return openid.includes('\0') ? null : openid
  } catch {
    return null
  }
}

const envelope = v.object({
  openid: v.string(),
  platform: v.string(),
  ts: v.pipe(v.number(), v.safeInteger(), v.minValue(1)),
  sign: v.string(),
})

/** Reads the fields that all requests share. Null if the signature or the `openid` is wrong. */
export function readEnvelope(
  body: unknown,
  login: Login,
  key: string,
): v.InferOutput<typeof envelope> | null {
  const { success, output } = v.safeParse(envelope, body)
  if (!success || output.openid !== login.openid) return null
  const { openid, platform, ts, sign } = output
  const text = `openid=${openid}platform=${platform}ts=${ts}${key}`
  return sign === createHash('md5').update(text).digest('hex') ? output : null
}

/** The game's requests are never this deep. `JSON.stringify` of much deeper ones overflows the stack. */
const maxDepth = 200

/** Reads the text of a request. Undefined when it isn't JSON, or is nested too deeply. */
export function readJson(text: string): unknown {
  if (isTooDeep(text)) return undefined
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

function isTooDeep(text: string): boolean {
  let depth = 0
  let isQuoted = false
  for (let at = 0; at < text.length; at++) {
    const character = text[at]
    if (isQuoted && character === '\\') at++
    else if (character === '"') isQuoted = !isQuoted
    else if (isQuoted) continue
    else if (character === '[' || character === '{') depth++
    else if (character === ']' || character === '}') depth--
    if (depth > maxDepth) return true
  }
  return false
}

export function isWhole(value: unknown, min: number, max: number): value is number {
  return Number.isSafeInteger(value) && (value as number) >= min && (value as number) <= max
}
