import { StrengthManager } from '../../data/StrengthManager'
import { UserManager } from '../../data/UserManager'
import type { SpriteFrame } from '../../engine/assets/types'
import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { stopTweens } from '../../engine/Tween'
import type { Button } from '../../engine/widgets/Button'
import { Label } from '../../engine/widgets/Label'
import { Sprite } from '../../engine/widgets/Sprite'
import { ActionUtils } from '../../framework/ActionUtils'
import { AudioManager } from '../../framework/AudioManager'
import { ConfigManager } from '../../framework/ConfigManager'
import { ConfigUtils, type DropEntry } from '../../framework/ConfigUtils'
import { EventMonitor } from '../../framework/EventMonitor'
import { GameEvent } from '../../framework/GameEvent'
import { DropTpye, MergeType } from '../../framework/LevelUtils'
import { UIBase, UIType } from '../../framework/UIBase'
import { UIManager } from '../../framework/UIManager'
import { WindowID } from '../../framework/WindowID'
import { FingerManager } from '../../guide/FingerManager'
import { GuideManager } from '../../guide/GuideManager'
import { MergeManager } from '../../merge/boards'
import { GiftBagManager } from '../../shop/GiftBagManager'
import { InviteListManager } from '../../social/InviteListManager'

/** The fill of the bar, empty and full. */
const [emptyBar, fullBar] = [2, 306]
const guideStep = { upgrade: 21, next: 23 }

/** The player's level, and what completing it brings. It stays open while there are more levels to take. */
export class UILevelInfoView extends UIBase {
  levelNum!: Label
  /** The ring around the level, and the bar below it. */
  levelRate!: Sprite
  processBar!: Node
  processLabel!: Label
  rewardContainer!: Node
  rewardItemTemp!: Prefab
  upgrade!: Button
  /** Pictures of experience, coins, diamonds and energy. */
  rewardSf: Sprite[] = []
  curRewardData: DropEntry[] = []
  /** The pictures of the items among the rewards. */
  curRewardNode: Node[] = []
  private shownLevel = 0

  override onLoad(): void {
    this.UIType = UIType.Dialog
    EventMonitor.Instance.on(GameEvent.OnUpdateExp, this.updateView, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  override Show(data?: unknown): void {
    super.Show(data)
    this.updateView()
    FingerManager.Instance.hideFinger('levelUpFinger')
  }

  updateView(): void {
    const user = UserManager.Instance
    const { curExp, totalExp } = user.getExperience()
    this.levelRate.fillRange = curExp / totalExp
    this.processBar.width = emptyBar + ((fullBar - emptyBar) * curExp) / totalExp
    this.processLabel.text = `${curExp}/${totalExp}`
    const level = user.getLevel()
    this.levelNum.text = String(level)
    if (level !== this.shownLevel) this.updateRewardItem(level)
    this.shownLevel = level

    const isComplete = curExp === totalExp
    const { node } = this.upgrade
    this.upgrade.interactable = isComplete
    stopTweens(node)
    node.scale = 1
    if (isComplete) ActionUtils.setRepeatForever(node)
  }

  updateRewardItem(level: number): void {
    this.rewardContainer.destroyChildren()
    const [row] = ConfigManager.Instance.getDataByField('level', 'level', level)
    const drop = row?.rewardDropId && ConfigManager.Instance.getDataByID('drop', row.rewardDropId)
    this.curRewardData = ConfigUtils.calcDropList(drop || null)
    this.curRewardNode = []
    for (const entry of this.curRewardData) this.addReward(entry)
  }

  private addReward([kind, itemId, count]: DropEntry): void {
    const cell = this.rewardItemTemp.create()
    this.rewardContainer.addChild(cell)
    const icon = cell.child('sprite')!
    const show = (picture: SpriteFrame | string | null) => {
      if (icon.isValid) icon.getComponent(Sprite)!.frame = picture
    }
    if (kind === DropTpye.Prop) {
      const propId = Number(itemId)
      ConfigUtils.setImg(propId, show)
      this.curRewardNode.push(icon)
      cell.child('btn_i')!.active = true
      cell.on('touchend', () => UIManager.Instance.ShowWindow(WindowID.UINewMergePathView, { propId }), this)
    } else {
      show(this.rewardSf[kind - 1]?.frame ?? null)
    }
    const num = cell.child('num')!
    num.active = count !== 1
    num.getComponent(Label)!.text = `x${count}`
  }

  onUpgradeBtnClick(): void {
    AudioManager.Instance.playSoundEffectByName('other/yx_shengji')
    for (const [kind, itemId, count] of this.curRewardData) grant(kind, Number(itemId), count)
    for (const node of this.curRewardNode) {
      EventMonitor.Instance.Dispach(GameEvent.OnShowEffect, { effectName: 'prop', node })
    }
    UserManager.Instance.upgrade()
    this.goOnWithGuide()
    GiftBagManager.Instance.refreshLevelGiftByLv()
    if (InviteListManager.Instance.isHaveInviter()) InviteListManager.Instance.reportInviteUpgrade()
    EventMonitor.Instance.Dispach(GameEvent.UpgradeOpenFun)
  }

  private goOnWithGuide(): void {
    const user = UserManager.Instance
    if (user.getGuidStepID() !== guideStep.upgrade || user.getEnterMergeType() !== MergeType.Common) return
    user.setGuidStepID(guideStep.next)
    this.scheduleOnce(() => {
      UIManager.Instance.DestroyWindow(WindowID.UILevelInfoView)
      GuideManager.Instance.show({ step: guideStep.next })
    }, 1)
  }

  onCloseBtnClick(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UILevelInfoView)
    EventMonitor.Instance.Dispach(GameEvent.UpgradeOpenFun)
  }
}

function grant(kind: number, itemId: number, count: number): void {
  const user = UserManager.Instance
  if (kind === DropTpye.Xp) user.addExperience(count)
  else if (kind === DropTpye.Coin) user.addCoin(count)
  else if (kind === DropTpye.Diamonds) user.addDiamond(count, false, 'level', true)
  else if (kind === DropTpye.Strength) StrengthManager.Instance.addStrength(count)
  if (kind !== DropTpye.Prop) return
  for (let n = 0; n < count; n++) MergeManager.Instance.createItemToCache(itemId)
}
