import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { RankManager } from '../../social/RankManager'

/** The leaderboard of an activity or a pass. */
export function rankOf(id: RowId): RowId | undefined {
  return ConfigManager.Instance.getDataByField('rank', 'List', id)[0]?.id
}

/** Reports points to a leaderboard. What they are for is granted only if it accepts them. */
export function reportRankPoints(rank: RowId, points: number, done: (isTaken: boolean) => void): void {
  RankManager.Instance.addRankScore(rank, points, ({ code }) => done(code === 0))
}
