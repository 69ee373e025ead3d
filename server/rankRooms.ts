import { gameDay } from '../src/data/contract/days'
import type { Database } from './database'
import { dateText, dayMs } from './dates'
import { AwardList, awardedPlaces, type Leaderboard, type Rules, settledDay } from './leaderboards'

/**
 * Players compete in rooms of a hundred: of one team, at about the same level, who came one after the other. So
 * everybody has a chance to win, and a list is as quick with a million players as with a few.
 */
const roomSize = 100
/** A room takes players for this long, and after that only while it has fewer than this many. */
const [newForMs, enough] = [2 * dayMs, 20]

/** SQL condition for a room that still takes players at the time $2. */
const isOpenSql = `(members < ${enough} or (members < ${roomSize} and opened_at > $2 - ${newForMs}::bigint))`

interface Joining {
  player: string
  board: string
  team: number
  step: number
  now: number
}

/** Puts a player who takes part into a room. Whoever has one already stays there. */
export function joinRoom(database: Database, { player, board, team, step, now }: Joining): Promise<void> {
  return database.transaction(async ({ query }) => {
    await query('select pg_advisory_xact_lock(7152, hashtext($1))', [board])
    const [open] = await query<{ room: number }>(
      `select room from (
        select * from leaderboard_room where board = $1 and team = $3 and step = $4 order by room desc limit 1
      ) latest where ${isOpenSql}`,
      [board, now, team, step],
    )
    const sql = 'select coalesce(max(room), 0) + 1 as room from leaderboard_room where board = $1'
    const { room } = open ?? (await query<{ room: number }>(sql, [board]))[0]!
    const joined = await query(
      `update leaderboard_player set room = $3, team = $4, step = $5
      where player = $1 and board = $2 and room is null
      returning player`,
      [player, board, room, team, step],
    )
    if (joined.length === 0) return
    await query(
      `insert into leaderboard_room values ($1, $2, $3, $4, 1, $5, $6)
      on conflict (board, room) do update set members = leaderboard_room.members + 1`,
      [board, room, team, step, now, gameDay(now)],
    )
  })
}

/** All teams, those with the most players in open rooms first: otherwise many would be alone in a room. */
export async function offeredTeams(database: Database, board: string, teams: number, now: number) {
  const filling = await database.query<{ team: number; members: number }>(
    `select team, sum(members)::integer as members from (
      select distinct on (team, step) * from leaderboard_room where board = $1 order by team, step, room desc
    ) latest where ${isOpenSql} group by team`,
    [board, now],
  )
  const members = new Map(filling.map(row => [row.team, row.members]))
  const sizeOf = (team: number) => members.get(team) ?? 0
  return Array.from({ length: teams }, (_, team) => team).sort((a, b) => sizeOf(b) - sizeOf(a))
}

/** Players who are banned from the game at the time $2 are on no list. */
export const isBannedSql = 'coalesce(ban_end > $2, false)'
/** Of two with equal points, the one who had them first is ahead. */
export const tieBreakSql = 'scored_at, leaderboard_player.player'

/**
 * Gives a room the awards for the days that are over, and at the end for the whole time. That happens once, with
 * the first request from one of its players: points of a new day count only after it.
 */
export function settleRoom(
  database: Database,
  rules: Rules,
  { board, room, leaderboard, now }: { board: string; room: number; leaderboard: Leaderboard; now: number },
): Promise<void> {
  const until = settledDay(leaderboard, now)
  return database.transaction(async ({ query }) => {
    const sql = 'select settled from leaderboard_room where board = $1 and room = $2 for update'
    const [known] = await query<{ settled: number }>(sql, [board, room])
    if (!known || known.settled >= until) return
    // Whoever comes last, or is alone, wins nothing. A player who has left and come again counts once.
    const [all] = await query<{ players: number }>(
      `select count(*)::integer as players from (
        select player from leaderboard_player where board = $1 and room = $2
        union select player from leaderboard_left where board = $1 and room = $2
      ) everybody`,
      [board, room],
    )
    const places = (list: AwardList) => Math.min(awardedPlaces(rules, leaderboard.id, list), all!.players - 1)
    const award = (day: string, score: string, list: AwardList, condition: string, values: number[]) =>
      query(
        `insert into leaderboard_award (player, board, day, place)
        select player, board, award_day, place from (
          select leaderboard_player.player, board, ${day} as award_day,
            row_number() over (partition by ${day} order by ${score} desc, ${tieBreakSql}) - 1 as place
          from leaderboard_player join player on id = leaderboard_player.player
          where board = $1 and room = $3 and ${score} > 0 and not ${isBannedSql} and ${condition}
        ) ranked where place < $4
        on conflict do nothing`,
        [board, dateText(now), room, places(list), ...values],
      )
    await award('day', 'day_score', AwardList.Day, 'day >= $5 and day < $6', [known.settled, until])
    if (now >= leaderboard.end) await award('0', 'score', AwardList.All, 'true', [])
    await query('update leaderboard_room set settled = $3 where board = $1 and room = $2', [
      board,
      room,
      until,
    ])
  })
}

/** Takes the player out of all rooms. Others keep the places that they have won against somebody who was there. */
export function leaveRooms(database: Database, player: string): Promise<void> {
  return database.transaction(async ({ query }) => {
    // All who leave take the rooms in the same order, or two could wait for each other.
    const sql = 'select board, room from leaderboard_player where player = $1 order by board for update'
    const rooms = await query<{ board: string; room: number | null }>(sql, [player])
    await query(
      `insert into leaderboard_left (player, board, earned_until, room, score, reset_count)
      select player, board, earned_until, room, former_score + score, reset_count
      from leaderboard_player where player = $1
      on conflict (player, board) do update set
        earned_until = excluded.earned_until, room = coalesce(excluded.room, leaderboard_left.room),
        score = excluded.score, reset_count = excluded.reset_count`,
      [player],
    )
    await query('delete from leaderboard_player where player = $1', [player])
    await query('delete from leaderboard_award where player = $1', [player])
    for (const { board, room } of rooms)
      await query('update leaderboard_room set members = members - 1 where board = $1 and room = $2', [
        board,
        room,
      ])
  })
}
