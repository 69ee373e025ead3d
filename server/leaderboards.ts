import { gameDay } from '../src/data/contract/days'
import type { Tables } from '../src/framework/tables/Tables'
import { dayMs, readDate } from './dates'

/** The game's tables that the server uses, too. */
export type Rules = Partial<
  Pick<Tables, 'rank' | 'rankdrop' | 'independentTask' | 'inviteAwardLevel' | 'drop' | 'pay'>
>

export interface Leaderboard {
  id: string
  start: number
  /** The first moment after the leaderboard is over. */
  end: number
  /** How many named groups players can choose from. */
  teams: number
  /** Awards can be claimed until then. */
  keptUntil: number
}

/** The lists of the table `rankdrop`. */
export enum AwardList {
  Day = 1,
  All = 2,
}

/**
 * Players are told to claim their awards within three days. Where a mail brings what is left after that,
 * awards are kept for a year, as those of passes are.
 */
const [daysToClaim, daysOfMail] = [3, 365]

export function leaderboardsOf({ rank = {} }: Rules): Leaderboard[] {
  return Object.entries(rank).map(([id, row]) => {
    const end = readDate(row.endTime)
    return {
      id,
      start: readDate(row.startTime),
      end,
      teams: String(row.GroupName ?? '').split('|').length,
      keptUntil: end + dayMs * (Number(row.awardMail) ? daysOfMail : daysToClaim),
    }
  })
}

/** How many places of a list have an award. */
export function awardedPlaces({ rankdrop = {} }: Rules, id: string, list: AwardList): number {
  const places = Object.values(rankdrop)
    .filter(row => String(row.Rankid) === id && Number(row.List) === list)
    .map(row => Number(String(row.Rank).split('-').at(-1)))
  return Math.max(0, ...places)
}

/** The day whose list is shown: today, or the last day once all is over. */
export function shownDay({ end }: Leaderboard, now: number): number {
  return gameDay(Math.min(now, end - 1))
}

/** The places of the days before this one are final; after the end, those of all days. */
export function settledDay(board: Leaderboard, now: number): number {
  return shownDay(board, now) + (now >= board.end ? 1 : 0)
}
