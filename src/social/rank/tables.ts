import { AppUtils } from '../../framework/AppUtils'
import { gameNow } from '../../framework/gameClock'
import { ConfigManager, type RowId, type RowOf } from '../../framework/tables/ConfigManager'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'

/** Which of a leaderboard's two lists a reward is for, as the table `rankdrop` numbers them. */
export type RewardList = 1 | 2
export const dayList: RewardList = 1
export const totalList: RewardList = 2

export function boardOf(rankId: RowId | undefined): RowOf<'rank'> | undefined {
  return ConfigManager.Instance.getDataByID('rank', rankId)
}

/** The leaderboards that run now. Their points are kept by the game server, so without it there are none. */
export function runningBoards(): RowId[] {
  if (!AppUtils.isEnableRemoteSave) return []
  const now = gameNow()
  const { getTimeWithFormatString: timeOf } = ConfigUtils
  return ConfigManager.Instance.getDataByLimit(
    'rank',
    row => timeOf(row.startTime) <= now && now < timeOf(row.endTime),
  ).map(({ id }) => id)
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
  return boardOf(rankId)?.GroupName ?? []
}
