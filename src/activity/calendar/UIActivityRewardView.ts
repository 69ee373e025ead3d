import { boards } from '../../data/boards'
import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import type { RowId } from '../../framework/tables/ConfigManager'
import { DropTpye } from '../../framework/tables/LevelUtils'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { RewardIcon } from '../../rewards/RewardIcon'
import { claimActivity } from './claim'

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIActivityRewardView]: { actId: RowId }
  }
}

/** Hands over what an activity that has ended still owes the player. */
export class UIActivityRewardView extends UIBase<{ actId: RowId }> {
  content!: Node
  reward!: Prefab
  private actId: RowId = 0

  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  override Show(data: { actId: RowId }): void {
    super.Show(data)
    this.actId = data.actId
    this.content.destroyChildren()
    for (const [itemId, Num] of boards().owed(data.actId) ?? []) {
      const node = this.reward.create()
      this.content.addChild(node)
      node.getComponent(RewardIcon)!.show({ itemType: DropTpye.Prop, itemId, Num })
    }
  }

  onConfirmBtnClick(): void {
    claimActivity(this.actId)
    this.onCloseBtnClick()
  }

  onCloseBtnClick(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIActivityRewardView)
  }
}
