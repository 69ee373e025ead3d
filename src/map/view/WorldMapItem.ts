import { Component } from '../../engine/Component'
import type { Node } from '../../engine/Node'
import { stopTweens } from '../../engine/Tween'
import type { Label } from '../../engine/widgets/Label'
import type { ProgressBar } from '../../engine/widgets/ProgressBar'
import type { Sprite } from '../../engine/widgets/Sprite'
import { ActionUtils } from '../../framework/acts/ActionUtils'
import { AudioManager } from '../../framework/assets/AudioManager'
import { UIManager } from '../../framework/windows/UIManager'
import { TaskManager } from '../../tasks/TaskManager'
import { WorldMapManager } from '../../world/WorldMapManager'

/** Opacity of areas: open, and still closed. */
const [clear, misty] = [255, 150]
const giftScale = 0.5

/** An area on the map of the world: whether it is open, how much of it is built, and what that brings. */
export class WorldMapItem extends Component {
  id = 1
  isUnlock = true
  img!: Node
  img_suoi!: Node
  plate!: Sprite
  frame_jindutiao_small1!: ProgressBar
  frame_jindutiao_small2!: Sprite
  img_liwu!: Node
  /** Light behind a gift that can be taken. */
  shine!: Node
  precentFont!: Label
  private clickCallback?: (item: WorldMapItem) => void

  addClickCallback(callback: (item: WorldMapItem) => void): void {
    this.clickCallback = callback
  }

  initItem(): void {
    const world = WorldMapManager.Instance
    this.isUnlock = world.checkIsOpen(this.id)
    this.img.opacity = this.isUnlock ? clear : misty
    this.img_suoi.active = !this.isUnlock
    this.plate.frame = this.isUnlock ? 'ui/common/label_orange' : 'prefabs:worldMap/label_shut'

    const [finished, total] = TaskManager.Instance.getAreaTaskProgress(this.id)
    const hasTasks = this.isUnlock && total > 0
    this.frame_jindutiao_small1.node.active = hasTasks
    this.frame_jindutiao_small1.ratio = total > 0 ? finished / total : 0
    this.frame_jindutiao_small1.refresh()
    this.frame_jindutiao_small2.frame = finished === total ? 'ui/common/bar_green' : 'ui/common/bar_fill'
    this.precentFont.text = `${finished}/${total}`
    this.showGift(hasTasks && world.hasAward(this.id), world.isAreaHaveAward(this.id))
  }

  private showGift(hasGift: boolean, state: number): void {
    const isTaken = state === -1
    const isDue = hasGift && state === 1
    stopTweens(this.img_liwu)
    this.img_liwu.scale = giftScale
    this.img_liwu.active = hasGift && !isTaken
    this.shine.active = isDue
    if (isDue) ActionUtils.redAnim(this.img_liwu)
    if (isTaken) this.precentFont.text = '已领取'
  }

  onClick(): void {
    AudioManager.Instance.playSoundEffectByName('comm/sound_click')
    if (this.isUnlock) this.clickCallback?.(this)
    else UIManager.Instance.ShowTips('该区域还未解锁哦')
  }

  tryGetAward(): void {
    AudioManager.Instance.playSoundEffectByName('comm/sound_click')
    const world = WorldMapManager.Instance
    const state = world.isAreaHaveAward(this.id)
    if (state === -1) UIManager.Instance.ShowTips('该区域奖励已经领取过了！')
    else if (state === 1) {
      world.getAreaAward(this.id)
      this.initItem()
    } else if (world.hasAward(this.id)) UIManager.Instance.ShowTips('完成全部区域任务后可领取')
  }
}
