import { maxPointsPerReport } from '../src/data/contract/limits'
import type { RankSelfInfo } from '../src/data/contract/ranks'
import { dateText } from './dates'
import { type Leaderboard, leaderboardsOf, shownDay } from './leaderboards'
import { cardOf } from './playerCards'
import { addPoints, keyOf, type Member, membersOf, selfInfo, settleMember, takePart } from './rankMembers'
import { isBannedSql, leaveRooms, offeredTeams, tieBreakSql } from './rankRooms'
import { isWhole, malformed, type PlayerRequest, type Requests } from './requests'

const ended = { code: -3 } as const
const refused = { code: 1 } as const

interface Rival {
  player: string
  score: number
  day: number
  day_score: number
  card: string
  is_banned: boolean
}

/** Leaderboards, whose times and groups are in the table `rank`. */
export const rankRequests = {
  /** Everything that the player takes part in, or has won and can still claim. */
  async '/rank/getRankInfo'(request) {
    const boards = leaderboardsOf(request.rules).filter(
      ({ start, keptUntil }) => start <= request.now && request.now < keptUntil,
    )
    const members = await membersOf(request)
    const own = boards.filter(({ id }) => members.has(keyOf(request, id)))
    const entries: [string, RankSelfInfo][] = []
    for (const board of own) {
      const member = members.get(keyOf(request, board.id))!
      await settleMember(request, board, member)
      entries.push([board.id, await selfInfo(request, board, member)])
    }
    return { code: 0, data: Object.fromEntries(entries) }
  },

  async '/rank/getOriginGroup'(request) {
    const board = boardOf(request)
    if (!board) return malformed
    const { database, now } = request
    return { code: 0, data: await offeredTeams(database, keyOf(request, board.id), board.teams, now) }
  },

  /** The first request that names a group puts the player into it, for good. */
  async '/rank/addScore'(request) {
    const { score, info } = request.asked.data
    const board = boardOf(request)
    if (!board || !isWhole(score, 0, maxPointsPerReport)) return malformed
    if (request.now >= board.end) return ended
    const card = JSON.stringify(cardOf(info.common))
    const before = await takePart(request, board, info.group, info.levelStep)
    if (!before) return malformed
    const member = await addPoints(request, board, before, score, card)
    return member ? { code: 0, data: await selfInfo(request, board, member) } : refused
  },

  async '/rank/getRankList'(request) {
    const board = boardOf(request)
    if (!board) return malformed
    const { group, levelStep } = request.asked.data
    const member = await takePart(request, board, group, levelStep)
    if (!member) return malformed
    const rivals = await rivalsOf(request, member)
    const today = rivals.filter(rival => rival.day === shownDay(board, request.now) && rival.day_score > 0)
    return {
      code: 0,
      data: {
        bRank: listOf(request, rivals),
        sRank: listOf(
          request,
          today.map(rival => ({ ...rival, score: rival.day_score })),
        ),
        self: await selfInfo(request, board, member),
      },
    }
  },

  /** Claims an award by its index in the player's record. It is granted once; `claim` makes a retry safe. */
  async '/rank/reportRankAward'(request) {
    const { sortArr, type, claim = null } = request.asked.data
    const [index] = sortArr
    const board = boardOf(request)
    if (!board || !isWhole(index, 0, 1000)) return malformed
    if (request.now >= board.keptUntil) return refused
    const claimed = await request.database.query(
      `update leaderboard_award set is_claimed = true, claim = $5
      where player = $1 and board = $2 and (not is_claimed or claim = $5) and day = (
        select day from leaderboard_award
        where player = $1 and board = $2 and (day = 0) = $3
        order by day offset $4 limit 1
      ) returning day`,
      [request.player, keyOf(request, board.id), type === 'all', index, claim],
    )
    return claimed.length > 0 ? { code: 0 } : refused
  },

  /** Leaves all leaderboards. Others keep the places that they have won against the player. */
  async '/rank/delRankInfo'({ player, database }) {
    await leaveRooms(database, player)
    return { code: 0 }
  },
} satisfies Partial<Requests>

/** The leaderboard that the request names, once it has begun. */
function boardOf({
  asked,
  rules,
  now,
}: PlayerRequest<{ data: { rankId: number } }>): Leaderboard | undefined {
  return leaderboardsOf(rules).find(({ id, start }) => id === String(asked.data.rankId) && start <= now)
}

/** All in the player's room who aren't banned. Of two with equal points, the one who is ahead comes first. */
async function rivalsOf({ database, now }: PlayerRequest, { board, room }: Member): Promise<Rival[]> {
  const rivals = await database.query<Rival>(
    `select leaderboard_player.player, score, day, day_score, card, ${isBannedSql} as is_banned
    from leaderboard_player join player on id = leaderboard_player.player
    where board = $1 and room = $3
    order by ${tieBreakSql}`,
    [board, dateText(now), room],
  )
  return rivals.filter(rival => !rival.is_banned)
}

function listOf({ player }: PlayerRequest, rivals: Rival[]) {
  const rank = rivals.toSorted((a, b) => b.score - a.score)
  return {
    rank: rank.map(rival => ({
      openid: rival.player.slice(rival.player.indexOf('/') + 1),
      score: rival.score,
      info: JSON.parse(rival.card),
    })),
    rankIndex: rank.findIndex(rival => rival.player === player),
  }
}
