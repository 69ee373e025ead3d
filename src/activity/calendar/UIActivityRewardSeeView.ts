import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import type { scrollViewIntegrate } from '../../framework/list/scrollViewIntegrate'
import { scrollViewItemBase } from '../../framework/list/scrollViewItemBase'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import type { Pair } from '../../framework/tables/fields'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { awardsOf } from '../../rewards/lists'
import type { RewardIcon } from '../../rewards/RewardIcon'
import { ActivityManager } from '../ActivityManager'

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIActivityRewardSeeView]: { actID: RowId }
  }
}

interface LevelRewards {
  name: string
  rewards: readonly Pair[]
  isReached: boolean
}

/** A level and what it brings. */
export class LevelRewardRow extends scrollViewItemBase {
  card!: Sprite
  title!: Label
  icons: RewardIcon[] = []

  override init({ name, rewards, isReached }: LevelRewards): void {
    this.card.frame = `ui/common/${isReached ? 'card' : 'card_locked'}`
    this.title.text = name
    const awards = awardsOf(rewards)
    for (const [n, icon] of this.icons.entries()) icon.show(awards[n])
  }
}

/** Lists what each level of an activity brings. */
export class UIActivityRewardSeeView extends UIBase<{ actID: RowId }> {
  list!: scrollViewIntegrate

  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  override Show(data: { actID: RowId }): void {
    super.Show(data)
    const level = ActivityManager.Instance.getActivityMergeLevel(data.actID)
    const rows = ConfigManager.Instance.getDataByField('actLevel', 'actId', data.actID)
    const levels = rows.flatMap(({ rewardItemList }, n): LevelRewards[] =>
      rewardItemList.length > 0
        ? [{ name: `第${n + 1}级`, rewards: rewardItemList, isReached: n < level }]
        : [],
    )
    this.list.framingLoad(levels)
  }

  onCloseBtnClicked(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIActivityRewardSeeView)
  }
}
