import { claimedWithKey, maxPointsPerReport, placeClaimKey } from '../src/data/contract/limits'
import type { RankSelfInfo } from '../src/data/contract/ranks'
import { dateText } from './dates'
import { standingFromSave } from './earned'
import { type Leaderboard, leaderboardsOf, settledDay, shownDay } from './leaderboards'
import { cardOf } from './playerCards'
import { isBannedSql, joinRoom, settleRoom } from './rankRooms'
import { isWhole, type PlayerRequest } from './requests'

/** How long even the fastest players need for a point. */
const pointMs = 2000
/** How many points a new player may report at once. */
const firstPoints = 250
const levelSteps = 4
/** How many requests are remembered to recognise a retry: more than a festival has orders. */
const knownRequests = 100

/** A player's part in a leaderboard. */
export interface Member {
  board: string
  /** These four are null until the player joins a group. */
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
  is_claimed && claim === placeClaimKey ? claimedWithKey : Number(is_claimed)

/** Each channel has leaderboards of its own. */
export function keyOf({ channel }: PlayerRequest, id: string): string {
  return `${channel}/${id}`
}

const memberFields = `leaderboard_player.board, leaderboard_player.team, leaderboard_player.step,
  leaderboard_player.room, score, day, day_score, ${isBannedSql} as is_banned`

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
 * Adds the player to a leaderboard and, once `team` is given, to a room, which can't be changed later. Null
 * when there is no such team.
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
    const { step: minStep } = await standingFromSave(request, board)
    await joinRoom(database, { player, board: key, team, step: Math.max(step, minStep), now })
    member = undefined
  }
  member ??= (await find())!
  await settleMember(request, board, member)
  return member
}

export async function settleMember(
  request: PlayerRequest,
  leaderboard: Leaderboard,
  member: Member,
): Promise<void> {
  const { database, rules, now } = request
  const { board, room, settled } = member
  if (room === null || settled! >= settledDay(leaderboard, now)) return
  await settleRoom(database, rules, { board, room, leaderboard, now })
}

/** A player's row of a leaderboard, as it is read and updated when points are reported. */
interface Account extends Pick<Member, 'score' | 'day' | 'day_score'> {
  scored_at: string
  /** Points that were reported, but aren't in the save yet. */
  waiting: number
  /** Points from before the player left and came again. */
  former_score: number
  earned_until: string
  since: string
  is_repeated: boolean
  /** Changes with each update of the row. */
  version: string
}

const accountFields = 'score, day, day_score, scored_at, waiting, former_score, earned_until'

/**
 * Adds points, unless they come faster than anybody can earn them. Those that the save doesn't have yet wait
 * until it does. A retry doesn't count twice. Null when the points are refused.
 */
export async function addPoints(
  request: PlayerRequest,
  leaderboard: Leaderboard,
  member: Member,
  points: number,
  card?: string,
): Promise<Member | null> {
  const { player, database, now, ts } = request
  const { points: maxPoints } = await standingFromSave(request, leaderboard)
  const today = shownDay(leaderboard, now)
  // A report without points does no harm if it comes twice, so it isn't remembered.
  const names = points > 0 ? [ts] : []

  const [before] = await database.query<Account>(
    `select ${accountFields}, since, requests && $3::bigint[] as is_repeated,
      leaderboard_player.xmin::text as version
    from leaderboard_player join player on id = player where player = $1 and board = $2`,
    [player, member.board, names],
  )
  if (!before) return null
  if (before.is_repeated) return withPointsOf(before, member)

  const earnedUntil =
    points * pointMs +
    Math.max(
      Number(before.earned_until),
      Number(before.since) - firstPoints * pointMs,
      now - maxPointsPerReport * pointMs,
    )
  if (earnedUntil > now) return null

  const reported = before.waiting + points
  const counted = Math.max(0, Math.min(reported, maxPoints - before.former_score - before.score))
  const [after] = await database.query<Account>(
    `update leaderboard_player set
      score = score + $4, day = $5, day_score = $6, scored_at = $7, waiting = $8, earned_until = $9,
      requests = ($10::bigint[] || requests)[1:${knownRequests}], card = coalesce($11, card)
    where player = $1 and board = $2 and xmin::text = $3 returning ${accountFields}`,
    [
      player,
      member.board,
      before.version,
      counted,
      Math.max(before.day, today),
      counted + (before.day >= today ? before.day_score : 0),
      counted > 0 ? now : before.scored_at,
      reported - counted,
      earnedUntil,
      names,
      card,
    ],
  )
  // Another request of the player has changed the row meanwhile: start over.
  if (!after) return addPoints(request, leaderboard, member, points, card)
  // A save that was uploaded meanwhile found no points waiting, so they are counted here.
  const isLate = after.waiting > 0 && (await standingFromSave(request, leaderboard)).points > maxPoints
  return isLate ? addPoints(request, leaderboard, member, 0) : withPointsOf(after, member)
}

const withPointsOf = ({ score, day, day_score }: Account, member: Member): Member => ({
  ...member,
  score,
  day,
  day_score,
})

/** Counts points that were reported before the save had them. */
export async function countWaiting(request: PlayerRequest): Promise<void> {
  const { player, database, rules, now } = request
  const sql = 'select board from leaderboard_player where player = $1 and waiting > 0'
  const rows = await database.query<{ board: string }>(sql, [player])
  if (rows.length === 0) return
  const waiting = new Set(rows.map(({ board }) => board))
  for (const board of leaderboardsOf(rules)) {
    if (now >= board.end || !waiting.has(keyOf(request, board.id))) continue
    const member = await takePart(request, board, undefined, undefined)
    if (member) await addPoints(request, board, member, 0)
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
