import type { Label } from '../../engine/widgets/Label'
import type { scrollViewIntegrate } from '../../framework/list/scrollViewIntegrate'
import { scrollViewItemBase } from '../../framework/list/scrollViewItemBase'
import type { RowId, RowOf } from '../../framework/tables/ConfigManager'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import type { RewardIcon } from '../../rewards/RewardIcon'
import { RankManager } from '../RankManager'
import { dayList, type RewardList } from './tables'

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIRankRewardsView]: { rankId: RowId; rankType: RewardList }
  }
}

/** The reward for a place, or for several places that share it. */
export class RankRewardRow extends scrollViewItemBase {
  place!: Label
  rewards: RewardIcon[] = []

  override init({ Rank, DropId }: RowOf<'rankdrop'>): void {
    this.place.text = `第${Rank}名`
    const awards = ConfigUtils.getItemInfoByDropId(DropId, 'drop')
    for (const [index, icon] of this.rewards.entries()) icon.show(awards[index])
  }
}

/** What the places of a leaderboard's list bring. */
export class UIRankRewardsView extends UIBase<{ rankId: RowId; rankType: RewardList }> {
  listTitle!: Label
  list!: scrollViewIntegrate

  override onLoad(): void {
    this.UIType = UIType.Dialog
    this.isPlayAnim = true
  }

  override Show(data: { rankId: RowId; rankType: RewardList }): void {
    super.Show(data)
    this.listTitle.text = data.rankType === dayList ? '日榜奖励' : '总榜奖励'
    this.list.framingLoad(RankManager.Instance.getRankAwardList(data.rankId, data.rankType))
  }

  onCloseBtnClick(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIRankRewardsView)
  }
}
