import { AppUtils } from '../../framework/AppUtils'
import { gameNow } from '../../framework/gameClock'
import { ConfigManager, type RowId, type RowOf } from '../../framework/tables/ConfigManager'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'

/** Which of a leaderboard's two lists a reward is for, as the table `rankdrop` numbers them. */
export type RewardList = 1 | 2
export const dayList: RewardList = 1
export const totalList: RewardList = 2

export function rankRowOf(rankId: RowId | undefined): RowOf<'rank'> | undefined {
  return ConfigManager.Instance.getDataByID('rank', rankId)
}

const minuteMs = 60_000

/** Reads the start or the end of a leaderboard, which may be given in a time zone of its own. */
function timeOf(text: string, zone?: number): number {
  const here = ConfigUtils.getTimeWithFormatString(text)
  return zone === undefined ? here : here - (new Date(here).getTimezoneOffset() + 60 * zone) * minuteMs
}

const isRunning = ({ startTime, endTime, zone }: RowOf<'rank'>) =>
  timeOf(startTime, zone) <= gameNow() && gameNow() < timeOf(endTime, zone)

/** How long a leaderboard still runs; 0 and less when it is over. */
export function secondsLeft(rankId: RowId): number {
  const { endTime = '', zone } = rankRowOf(rankId) ?? {}
  return (timeOf(endTime, zone) - gameNow()) / 1000
}

/** The leaderboards that run now. Their points are kept by the game server, so without it there are none. */
export function runningRanks(): RowId[] {
  if (!AppUtils.isEnableRemoteSave) return []
  return ConfigManager.Instance.getDataByLimit('rank', isRunning).map(({ id }) => id)
}

/** Whether a leaderboard takes no points, though others may. */
export function isClosed(rankId: RowId): boolean {
  const row = rankRowOf(rankId)
  return !!row && !isRunning(row)
}

/** All rewards of a list, the best place first. */
export function tiersOf(rankId: RowId, list: RewardList): RowOf<'rankdrop'>[] {
  return ConfigManager.Instance.getDataByLimit('rankdrop', row => row.Rankid === rankId && row.List === list)
}

/** The reward for a place, which counts from 0. */
export function tierAt(rankId: RowId, place: number, list: RewardList): RowOf<'rankdrop'> | null {
  const covers = ({ Rank }: RowOf<'rankdrop'>) => {
    const [first = 0, last = first] = String(Rank).split('-').map(Number)
    return first > 0 && last > 0 && first <= place + 1 && place + 1 <= last
  }
  return tiersOf(rankId, list).find(covers) ?? null
}

/** The names of the teams, of which the player joins one. */
export function teamsOf(rankId: RowId): readonly string[] {
  return rankRowOf(rankId)?.GroupName ?? []
}
