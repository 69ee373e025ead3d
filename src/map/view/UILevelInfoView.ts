import { UserManager } from '../../data/UserManager'
import { assets } from '../../engine/assets/assets'
import { taps } from '../../engine/input/taps'
import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { stopTweens } from '../../engine/Tween'
import type { Button } from '../../engine/widgets/Button'
import { Label } from '../../engine/widgets/Label'
import type { RichText } from '../../engine/widgets/RichText'
import type { Sprite } from '../../engine/widgets/Sprite'
import { ActionUtils } from '../../framework/acts/ActionUtils'
import { AudioManager } from '../../framework/assets/AudioManager'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { tellGuides } from '../../framework/registers/moments'
import type { AwardItemInfo } from '../../framework/tables/ConfigUtils'
import { DropTpye } from '../../framework/tables/LevelUtils'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { isMainGuideShown } from '../../guide/script'
import { TagFingers } from '../../guide/TagFingers'
import { preloadHeroine } from '../../looks/heroine/NPCRoleSkin'
import { RoleSkinManager } from '../../looks/RoleSkinManager'
import { levelAwards, riseLevel } from '../../rewards/levels'
import { judgeIsCanPreview, showReward, showTipWindiow } from '../../rewards/pictures'
import { LevelFeast } from './LevelFeast'

/** The fill of the bar, empty and full. */
const [emptyBar, fullBar] = [2, 440]

/** Seconds between two requests that keep the feast's pictures on the graphics card. */
const keepSeconds = 5

/** The player's level, and what completing it brings. It stays open while there are more levels to take. */
export class UILevelInfoView extends UIBase {
  levelNum!: Label
  /** The ring around the level, and the bar below it. */
  levelRate!: Sprite
  processBar!: Node
  processLabel!: Label
  /** How much is still to be gathered, and what the rewards are for. */
  lacking!: RichText
  nextLevel!: Label
  rewardContainer!: Node
  rewardItemTemp!: Prefab
  feast!: Prefab
  upgrade!: Button
  closeBtn!: Button
  private shownLevel = 0
  private nextFeast: LevelFeast | null = null
  /** The level has risen, but the feast doesn't cover the dialog yet: this still shows the old level. */
  private isRising = false

  override onLoad(): void {
    this.UIType = UIType.Dialog
    EventMonitor.Instance.on(GameEvent.OnUpdateExp, this.updateView, this)
    this.schedule(() => this.keepFeast(), keepSeconds)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  override Show(data?: unknown): void {
    super.Show(data)
    this.updateView()
    TagFingers.Instance.hideFinger('levelUpFinger')
  }

  /** The guide may end while the dialog is open. */
  override update(): void {
    this.closeBtn.node.active = !isMainGuideShown()
  }

  updateView(): void {
    if (this.isRising) return
    const user = UserManager.Instance
    const { curExp, totalExp } = user.getExperience()
    // Above the last level there is nothing to gather.
    const isLast = totalExp === 0
    const share = isLast ? 1 : curExp / totalExp
    this.levelRate.fillRange = share
    this.processBar.width = emptyBar + (fullBar - emptyBar) * share
    this.processLabel.text = isLast ? '已满级' : `${curExp}/${totalExp}`
    const level = user.getLevel()
    this.levelNum.text = String(level)
    if (isLast) this.lacking.text = '小镇已经升到最高级啦'
    else if (curExp === totalExp) this.lacking.text = '经验攒满啦，可以升级了！'
    else this.lacking.text = `再攒 <color=#e8502f>${totalExp - curExp}</color> 点经验就能升级啦`
    this.nextLevel.text = `升到${level + 1}级就送`
    if (level !== this.shownLevel) this.updateRewardItem(level)
    this.shownLevel = level

    const isComplete = !isLast && curExp === totalExp
    const { node } = this.upgrade
    this.upgrade.interactable = isComplete
    stopTweens(node)
    node.scale = 1
    if (!isComplete) return
    ActionUtils.setRepeatForever(node)
    this.getFeast()
  }

  updateRewardItem(level: number): void {
    this.rewardContainer.destroyChildren()
    for (const award of levelAwards(level)) this.addReward(award)
  }

  private addReward(award: AwardItemInfo): void {
    const cell = this.rewardItemTemp.create()
    this.rewardContainer.addChild(cell)
    const icon = cell.child('sprite')!
    showReward(award, icon)
    if (judgeIsCanPreview(award.itemType)) {
      cell.child('btn_i')!.active = true
      cell.on('touchend', () => showTipWindiow(award.itemType, award.itemId ?? 0), this)
    }
    const num = cell.child('num')!
    num.active = award.Num !== 1
    num.getComponent(Label)!.text = `x${award.Num}`
  }

  onUpgradeBtnClick(): void {
    // The guide lets only taps through that are meant for the button.
    if (!this.takesTaps && !isMainGuideShown()) return
    if (!UserManager.Instance.checkUpgrade()) return
    AudioManager.Instance.playSoundEffectByName('other/yx_shengji')
    this.celebrate()
    riseLevel()
    tellGuides('levelReached')
    EventMonitor.Instance.Dispach(GameEvent.UpgradeOpenFun)
  }

  /** Shows the feast over the dialog, and lets the items fly when it ends. */
  private celebrate(): void {
    const awards = levelAwards(this.shownLevel)
    const feast = this.getFeast()
    this.nextFeast = null
    this.isRising = true
    // The hint that opened this dialog with a toast would cover the feast's button.
    UIManager.Instance.TipsRootNode?.destroyChildren()
    const onSeen = () => {
      this.isRising = false
      this.updateView()
    }
    const onEnd = (pictures: Node[]) => {
      flyItems(pictures.filter((_, index) => awards[index]!.itemType === DropTpye.Prop))
      feast.node.destroy()
      // Whoever goes on tapping where the feast had its button would close the dialog unread.
      taps.noteChange()
      tellGuides('levelCelebrated')
    }
    feast.celebrate(this.shownLevel + 1, awards, onSeen, onEnd)
  }

  /** Creates the feast early, so that its pictures load while the player looks at the rewards. */
  private getFeast(): LevelFeast {
    if (!this.nextFeast) {
      const node = this.feast.create()
      this.node.addChild(node)
      this.nextFeast = node.getComponent(LevelFeast)!
      this.keepFeast()
    }
    return this.nextFeast
  }

  /** Keeps the feast's pictures loaded, however long the player looks at the rewards. */
  private keepFeast(): void {
    if (!this.nextFeast) return
    assets.loadPrefabContent(this.feast).catch(() => {})
    if (RoleSkinManager.Instance.isDressedUp()) preloadHeroine()
  }

  onCloseBtnClick(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UILevelInfoView)
    EventMonitor.Instance.Dispach(GameEvent.UpgradeOpenFun)
  }
}

function flyItems(nodes: Node[]): void {
  for (const node of nodes) {
    EventMonitor.Instance.Dispach(GameEvent.OnShowEffect, { effectName: 'prop', node })
  }
}
