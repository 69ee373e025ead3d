import type { RowId } from '../../framework/tables/ConfigManager'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { grantAndShowAwards } from '../../rewards/awards'
import { RankManager } from '../RankManager'
import { dayList, type RewardList, totalList } from './tables'

/**
 * Hands out what the player has won on a leaderboard and not claimed: first overall, then for single days, one after
 * the other as the player collects them. A refusal ends it for now.
 */
export function payWonPlaces(rankId: RowId, isWanted: () => boolean): void {
  const {
    allAward = [],
    allState = [],
    dayAward = [],
    dayState = [],
  } = RankManager.Instance.getSelfData(rankId) ?? {}
  const ranks = RankManager.Instance
  const open = (list: RewardList, places: number[], states: (number | null)[]) =>
    places.flatMap((place, index) => {
      const type: 'all' | 'day' = list === totalList ? 'all' : 'day'
      const isOwed = ranks.isOwed(rankId, index, type, states[index])
      const tier = isOwed && ranks.getAwardDataForRank(rankId, place, list)
      return tier ? [{ place, index, type, dropId: tier.DropId }] : []
    })
  const won = [...open(totalList, allAward, allState), ...open(dayList, dayAward, dayState)]
  const next = () => {
    const award = won.shift()
    if (!award || !isWanted()) return
    const { place, index, type, dropId } = award
    ranks.reportRankAward(rankId, index, type, ({ code }) => {
      if (code !== 0) return
      grantAndShowAwards({
        msg: 'rank',
        data: ConfigUtils.getItemInfoByDropId(dropId, 'drop'),
        isHead: false,
        titleDesc: `${type === 'all' ? '总' : '日'}榜第${place + 1}名奖励`,
        getBtnCb: next,
      })
    })
  }
  next()
}
