import type { Node } from '../../engine/Node'
import type { Sprite } from '../../engine/widgets/Sprite'
import { AudioManager } from '../../framework/assets/AudioManager'
import { DCItemBase } from '../../framework/list/DCItemBase'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { DropTpye } from '../../framework/tables/LevelUtils'
import { MergeManager } from '../../merge/MergeManager'
import { setImg1 } from '../../rewards/pictures'
import { BookState, claimFound } from './claimFound'

export const columns = 4

/** Above the button there is less room for an item. */
export function makeRoom(icon: Node, hasButton: boolean): void {
  icon.scale = hasButton ? 0.84 : 1
  icon.y = hasButton ? 17 : 0
}

/** An item of the collection book: a question mark until the player has had it. */
export class AtlasDCItem extends DCItemBase {
  tile!: Sprite
  nextImg!: Sprite
  wenHaoImg!: Node
  iconImg!: Sprite
  btnGet!: Node
  bgHui!: Node
  btnGreen!: Node
  labelGet!: Node
  iconZuanShi!: Node

  private itemId = 0

  SetData(itemId: number, index: number, isLast = false): void {
    this.itemId = itemId
    this.nextImg.node.active = (index + 1) % columns !== 0 && !isLast
    // The cell may have shown another item.
    this.iconImg.frame = null
    this.showState()
    if (!this.iconImg.node.active) return
    setImg1(DropTpye.Prop, itemId, this.iconImg.node, undefined, () => this.showState())
    if (!this.iconImg.frame) this.wait()
  }

  /** A cell looks unknown, and offers nothing, until its picture has come. */
  private wait(): void {
    this.wenHaoImg.active = true
    const parts = [this.btnGet, this.bgHui, this.btnGreen, this.labelGet, this.iconZuanShi]
    for (const part of [this.tile.node, ...parts]) part.active = false
  }

  private showState(): void {
    const state = MergeManager.Instance.getCartographyState(this.itemId)
    const isNew = state === BookState.New
    this.wenHaoImg.active = !state
    this.nextImg.frame = `prefabs:book/next${state ? '' : '_unknown'}`
    this.tile.node.active = state === BookState.Claimed
    for (const part of [this.btnGet, this.bgHui, this.btnGreen, this.labelGet, this.iconZuanShi]) {
      part.active = isNew
    }
    const icon = this.iconImg.node
    icon.active = !!state
    makeRoom(icon, isNew)
  }

  onBtnClickGet(): void {
    AudioManager.Instance.playSoundEffectByName('comm/sound_click')
    const { itemId } = this
    claimFound(itemId, () => {
      // By the time a game server answers, the cell may show another item.
      if (this.itemId !== itemId || this.index < 0) return
      EventMonitor.Instance.Dispach(GameEvent.OnShowEffect, { effectName: 'diamond', node: this.iconZuanShi })
      this.showState()
    })
  }
}
