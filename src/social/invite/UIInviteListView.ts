import type { Node } from '../../engine/Node'
import type { Label } from '../../engine/widgets/Label'
import type { RichText } from '../../engine/widgets/RichText'
import type { scrollViewIntegrate } from '../../framework/list/scrollViewIntegrate'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { PlatAdaptorManager } from '../../platform/PlatAdaptorManager'
import { setImg1 } from '../../rewards/pictures'
import { InviteListManager } from '../InviteListManager'
import { claimAll } from './claims'

const besideX = 169

/** The friends whom the player has invited, and what their levels bring. */
export class UIInviteListView extends UIBase {
  /** What each level of a friend brings, in columns. */
  levels: Label[] = []
  icons: Node[] = []
  counts: Label[] = []
  tipLable!: RichText
  list!: scrollViewIntegrate
  loadingLabel!: Label
  btn_Award!: Node
  btn_Invite!: Node

  private get friends(): InviteListManager {
    return InviteListManager.Instance
  }

  override onLoad(): void {
    this.UIType = UIType.Dialog
    this.isPlayAnim = true
    EventMonitor.Instance.on(GameEvent.RefreshInviteList, this.updateData, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  override Show(data?: undefined): void {
    super.Show(data)
    for (const [index, label] of this.levels.entries()) this.showColumn(index, label)
    this.btn_Award.active = false
    this.btn_Invite.active = false
    this.loadingLabel.text = '列表加载中'
    this.updateData()
  }

  private showColumn(index: number, label: Label): void {
    const level = ConfigManager.Instance.getDataByID('inviteAwardLevel', index + 1)?.levelNeed
    const award = level === undefined ? undefined : this.friends.rewardFor(level)
    label.node.parent!.active = !!award
    if (!award) return
    label.text = level === 0 ? '登录' : `${level}级`
    this.counts[index]!.text = `x${award.Num}`
    setImg1(award.itemType, award.itemId, this.icons[index]!)
  }

  private updateData(): void {
    this.friends.updateInviteFriendList(ok => {
      if (!this.isValid) return
      if (ok) this.refreshUI()
      else UIManager.Instance.ShowTips('网络错误，请稍后再试')
    })
  }

  private refreshUI(): void {
    const friends = this.friends.getFriendsList()
    const isDue = this.friends.isHaveAward()
    this.loadingLabel.node.active = friends.length === 0
    this.loadingLabel.text = '列表为空，快邀请你的好友一起玩吧'
    this.btn_Award.active = isDue
    this.btn_Invite.active = true
    this.btn_Invite.x = isDue ? besideX : 0
    this.list.framingLoad(friends)
    const maxCount = this.friends.getMaxAwardCount()
    const count = Math.min(this.friends.getAwardCount(), maxCount)
    this.tipLable.text =
      `邀请新用户进入游戏可领奖\n领取最多${maxCount}人的升级奖励(` +
      `<color=#e2551f>${count}/${maxCount}</color>)`
  }

  getAllAwardBtn(): void {
    this.PlayClickAudio()
    claimAll()
  }

  shareBtnClick(): void {
    this.PlayClickAudio()
    PlatAdaptorManager.Instance.shareFriendsList({})
  }

  OnBtnClose(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIInviteListView)
  }
}
