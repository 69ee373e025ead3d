import { createHash, randomBytes } from 'node:crypto'
import type { Cashier } from './cashier'
import type { Database } from './database'
import type { Rules } from './leaderboards'

/** Who asks, as the login has proven it. */
export interface Login {
  channel: string
  openid: string
  /** The player's key in every table. */
  player: string
  /** What the player's latest login is known by. */
  session: string
}

/** A request of a player whose login has been checked. */
export interface PlayerRequest extends Login {
  /** The request's own fields, of which nothing has been checked yet. */
  body: Record<string, unknown>
  database: Database
  rules: Rules
  /** Without one nothing is sold for money. */
  cashier?: Cashier
  now: number
}

/** Below 0 the request has failed; what 0 and above mean is each request's own. */
export interface Answer {
  code: number
  /** Most have their results in "data", some beside it. */
  [result: string]: unknown
}

/** Requests by their path behind the channel's name. */
export type Requests = Record<string, (request: PlayerRequest) => Promise<Answer> | Answer>

/** How the players of a channel are known. */
export interface Channel {
  /** Signs the requests. Everybody can find it in the game, so it proves nothing about the player. */
  key: string
  /** Asks the host whose one-time login code this is. */
  identify(code: string): Promise<string | null>
}

export const forged: Answer = { code: -98 }
export const elsewhere: Answer = { code: -20 }
export const malformed: Answer = { code: -2 }

export const playerOf = (channel: string, openid: string) => `${channel}/${openid}`
export const sessionOf = (token: string) => createHash('sha256').update(token).digest('hex')

/** A new token. It begins with its player, so that whoever has been replaced can be told so. */
export function tokenFor(openid: string): string {
  return `${encodeURIComponent(openid)}.${randomBytes(32).toString('base64url')}`
}

/** Finds out whose token this is, or why that isn't believed: only the player's latest one counts. */
export async function readToken(
  channel: string,
  authorization: string | undefined,
  database: Database,
): Promise<Login | Answer> {
  const [, token, id] = /^Bearer (([\w%.!~*'()-]{1,400})\.[\w-]{43})$/.exec(authorization ?? '') ?? []
  const openid = id && decode(id)
  if (!openid) return forged
  const player = playerOf(channel, openid)
  const sql = 'select session from player where id = $1'
  const [known] = await database.query<{ session: string }>(sql, [player])
  if (!known) return forged
  const session = sessionOf(token!)
  return known.session === session ? { channel, openid, player, session } : elsewhere
}

function decode(id: string): string | null {
  try {
    return decodeURIComponent(id)
  } catch {
    return null
  }
}

/** Whether the request is signed as the game does it, and speaks for nobody else than its login. */
export function isSigned({ openid, platform, ts, sign }: Record<string, unknown>, login: Login, key: string) {
  const text = `openid=${openid}platform=${platform}ts=${ts}${key}`
  return (
    openid === login.openid &&
    isWhole(ts, 1, Number.MAX_SAFE_INTEGER) &&
    sign === createHash('md5').update(text).digest('hex')
  )
}

/** What most requests carry in their field "data". */
export function dataOf({ body }: PlayerRequest): Record<string, unknown> {
  return isRecord(body.data) ? body.data : {}
}

export function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value)
}

export function isWhole(value: unknown, least: number, most: number): value is number {
  return Number.isSafeInteger(value) && (value as number) >= least && (value as number) <= most
}
