import { claimedByName, mostPoints, placeClaim } from '../src/data/contract/limits'
import type { RankSelfInfo } from '../src/data/contract/ranks'
import { dateText } from './dates'
import { standingOf } from './earned'
import { type Leaderboard, leaderboardsOf, settledDay, shownDay } from './leaderboards'
import { cardOf } from './playerCards'
import { isBanned, joinRoom, settleRoom } from './rankRooms'
import { isWhole, type PlayerRequest } from './requests'

/** The fastest players need so long for a point. */
const pointMs = 2000
/** So many points a player may bring who has just come. */
const firstPoints = 250
const levelSteps = 4
/** A request that comes again is known among so many: a festival has fewer orders. */
const knownRequests = 100

/** A player's part in a leaderboard. */
export interface Member {
  board: string
  /** None of these before a group is chosen. */
  team: number | null
  step: number | null
  room: number | null
  settled: number | null
  score: number
  day: number
  day_score: number
  is_banned: boolean
}

interface Award {
  day: number
  place: number
  is_claimed: boolean
  claim: string | null
}

const stateOf = ({ is_claimed, claim }: Award) =>
  is_claimed && claim === placeClaim ? claimedByName : Number(is_claimed)

/** Each channel has its leaderboards for itself. */
export function keyOf({ channel }: PlayerRequest, id: string): string {
  return `${channel}/${id}`
}

const memberFields = `leaderboard_player.board, leaderboard_player.team, leaderboard_player.step,
  leaderboard_player.room, score, day, day_score, ${isBanned} as is_banned`

export async function membersOf({ player, database, now }: PlayerRequest): Promise<Map<string, Member>> {
  const members = await database.query<Member>(
    `select ${memberFields}, settled from leaderboard_player
    join player on id = leaderboard_player.player
    left join leaderboard_room
      on leaderboard_room.board = leaderboard_player.board and leaderboard_room.room = leaderboard_player.room
    where leaderboard_player.player = $1`,
    [player, dateText(now)],
  )
  return new Map(members.map(member => [member.board, member]))
}

/**
 * Lets the player in, and into a room when a group is named: nobody changes it any more. Null when there is no such
 * group.
 */
export async function takePart(
  request: PlayerRequest,
  board: Leaderboard,
  team: number | undefined,
  step: number | undefined,
): Promise<Member | null> {
  const { player, database, now } = request
  const key = keyOf(request, board.id)
  const find = async () => (await membersOf(request)).get(key)
  let member = await find()
  if (!member) {
    await database.query(
      `insert into leaderboard_player (player, board, card, earned_until, reset_count, former_score)
      select id, $2, $3, coalesce(earned_until, 0), player.reset_count,
        case when former.reset_count = player.reset_count then score else 0 end
      from player left join leaderboard_left former on player = id and board = $2 where id = $1
      on conflict do nothing`,
      [player, key, JSON.stringify(cardOf({}))],
    )
  }
  if (typeof member?.room !== 'number' && team !== undefined && now < board.end) {
    if (!isWhole(team, 0, board.teams - 1) || !isWhole(step, 0, levelSteps - 1)) return null
    const { step: least } = await standingOf(request, board)
    await joinRoom(database, { player, board: key, team, step: Math.max(step, least), now })
    member = undefined
  }
  member ??= (await find())!
  await settle(request, board, member)
  return member
}

export async function settle(
  request: PlayerRequest,
  leaderboard: Leaderboard,
  member: Member,
): Promise<void> {
  const { database, rules, now } = request
  const { board, room, settled } = member
  if (room === null || settled! >= settledDay(leaderboard, now)) return
  await settleRoom(database, rules, { board, room, leaderboard, now })
}

/**
 * Adds points, unless they come faster than anybody can earn them. Those that the save doesn't have yet wait until it
 * does. A request that comes again counts once. Null when the points are refused.
 */
export async function count(
  request: PlayerRequest,
  board: Leaderboard,
  score: number,
  card?: string,
): Promise<Member | null> {
  const { player, database, now, ts } = request
  const key = keyOf(request, board.id)
  const { points } = await standingOf(request, board)
  const longAgo = `$4 - ${pointMs * mostPoints}::bigint, since - ${pointMs * firstPoints}::bigint`
  const earned = `greatest(earned_until, ${longAgo}) + $5::integer * ${pointMs}::bigint`
  const counted = 'greatest(0, least(waiting + $5::integer, $9::integer - former_score - score))'
  const [member] = await database.query<Member & { waiting: number }>(
    `update leaderboard_player set
      score = score + ${counted},
      scored_at = case when ${counted} > 0 then $4 else scored_at end,
      day_score = case when day >= $6 then day_score else 0 end + ${counted},
      day = greatest(day, $6),
      waiting = waiting + $5 - ${counted},
      earned_until = ${earned},
      requests = case when $5 > 0 then ($7::bigint || requests)[1:${knownRequests}] else requests end,
      card = coalesce($8, card)
    from player
    where id = $1 and player = $1 and board = $3 and ($5 = 0 or $7 <> all(requests)) and ${earned} <= $4
    returning ${memberFields}, waiting`,
    [player, dateText(now), key, now, score, shownDay(board, now), ts, card, points],
  )
  // The save may have come in between, and have found none waiting.
  if (member?.waiting && (await standingOf(request, board)).points > points)
    return (await count(request, board, 0)) ?? member
  if (member) return member
  const sql = 'select 1 from leaderboard_player where player = $1 and board = $2 and $3 = any(requests)'
  const isRepeated = (await database.query(sql, [player, key, ts])).length > 0
  return isRepeated ? (await membersOf(request)).get(key)! : null
}

/** Counts points that were reported before the save had them. */
export async function countWaiting(request: PlayerRequest): Promise<void> {
  const { player, database, rules, now } = request
  const sql = 'select board from leaderboard_player where player = $1 and waiting > 0'
  const rows = await database.query<{ board: string }>(sql, [player])
  if (rows.length === 0) return
  const waiting = new Set(rows.map(({ board }) => board))
  for (const board of leaderboardsOf(rules)) {
    if (now >= board.end || !waiting.has(keyOf(request, board.id))) continue
    await takePart(request, board, undefined, undefined)
    await count(request, board, 0)
  }
}

/** The player's own record. The award for the whole time has no state before it is claimed. */
export async function selfInfo(
  { player, database, now }: PlayerRequest,
  board: Leaderboard,
  member: Member,
): Promise<RankSelfInfo> {
  const awards = await database.query<Award>(
    'select day, place, is_claimed, claim from leaderboard_award where player = $1 and board = $2 order by day',
    [player, member.board],
  )
  const whole = awards.filter(({ day }) => day === 0)
  const days = awards.filter(({ day }) => day !== 0)
  return {
    ...(member.room !== null && { group: member.team!, levelStep: member.step! }),
    allScore: member.score,
    dayScore: member.day === shownDay(board, now) ? member.day_score : 0,
    isBan: Number(member.is_banned),
    allAward: whole.map(({ place }) => place),
    allState: whole.filter(({ is_claimed }) => is_claimed).map(stateOf),
    dayAward: days.map(({ place }) => place),
    dayState: days.map(stateOf),
    awardDays: days.map(({ day }) => day),
  }
}
