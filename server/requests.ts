import { createHash } from 'node:crypto'
import type { Database } from './database'

/** A request of a player whose login has been checked. */
export interface PlayerRequest {
  /** The player's key in every table. */
  player: string
  /** What the player's latest login is known by. */
  session: string
  /** The request's own fields, of which nothing has been checked yet. */
  body: Record<string, unknown>
  database: Database
  now: number
}

/** Below 0 the request has failed; what 0 and above mean is each request's own. */
export interface Answer {
  code: number
  data?: unknown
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

const forged: Answer = { code: -98 }
export const elsewhere: Answer = { code: -20 }
export const malformed: Answer = { code: -2 }

/** How far a device's clock may be off. */
const clockToleranceMs = 86_400_000

export const playerOf = (channel: string, openid: string) => `${channel}/${openid}`
export const sessionOf = (token: string) => createHash('sha256').update(token).digest('hex')

/** Finds out who asks, or why that isn't believed: only the login proves it, and only the latest one counts. */
export async function authenticate(
  channel: string,
  { key }: Channel,
  body: unknown,
  token: string | undefined,
  database: Database,
  now: number,
): Promise<PlayerRequest | Answer> {
  if (!isRecord(body)) return malformed
  const { openid, platform, ts, sign } = body
  const text = `openid=${openid}platform=${platform}ts=${ts}${key}`
  const isSigned = sign === createHash('md5').update(text).digest('hex')
  if (!isSigned || !isWhole(ts, now - clockToleranceMs, now + clockToleranceMs)) return forged
  if (typeof openid !== 'string' || !token) return forged

  const player = playerOf(channel, openid)
  const session = sessionOf(token)
  const [known] = await database.query<{ session: string }>('select session from player where id = $1', [
    player,
  ])
  if (!known) return forged
  return known.session === session ? { player, session, body, database, now } : elsewhere
}

export function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value)
}

export function isWhole(value: unknown, least: number, most: number): value is number {
  return Number.isSafeInteger(value) && (value as number) >= least && (value as number) <= most
}
