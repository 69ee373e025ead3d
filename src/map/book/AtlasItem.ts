import { Component } from '../../engine/Component'
import type { Node } from '../../engine/Node'
import type { Sprite } from '../../engine/widgets/Sprite'
import { AudioManager } from '../../framework/assets/AudioManager'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { DropTpye } from '../../framework/tables/LevelUtils'
import { MergeManager } from '../../merge/MergeManager'
import { setImg1 } from '../../rewards/pictures'
import { makeRoom } from './AtlasDCItem'
import { BookState, claimFound } from './claimFound'

/** An item of a chain that shows all of them at once. */
export class AtlasItem extends Component {
  wenHaoImg!: Node
  iconImg!: Sprite
  btnGet!: Node

  private itemId = 0

  SetData(itemId: number): void {
    this.itemId = itemId
    this.iconImg.frame = null
    this.showState()
    if (this.iconImg.node.active) setImg1(DropTpye.Prop, itemId, this.iconImg.node)
  }

  private showState(): void {
    const state = MergeManager.Instance.getCartographyState(this.itemId)
    const icon = this.iconImg.node
    this.wenHaoImg.active = !state
    this.btnGet.active = state === BookState.New
    icon.active = !!state
    makeRoom(icon, this.btnGet.active)
  }

  onBtnClickGet(): void {
    AudioManager.Instance.playSoundEffectByName('comm/sound_click')
    const { itemId } = this
    claimFound(itemId, () => {
      // By the time a game server answers, the cell may show another item.
      if (!this.isValid || this.itemId !== itemId) return
      const node = this.btnGet.child('icon_zuanshi')!
      EventMonitor.Instance.Dispach(GameEvent.OnShowEffect, { effectName: 'diamond', node })
      this.showState()
    })
  }
}
