import { Component } from '../../engine/Component'
import type { Node } from '../../engine/Node'
import type { Skeleton } from '../../engine/skeleton/Skeleton'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { EffectType } from '../../framework/tables/LevelUtils'

/** The light over an older cell that has something of one kind to give. Nothing places it at present. */
export class UIMergeEffItem extends Component {
  effNode!: Node
  effNode1!: Skeleton
  index = 0
  type = EffectType.CanProduction

  override onLoad(): void {
    EventMonitor.Instance.on(GameEvent.RefreshMergeItemEff, this.onRefresh, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  /** Waits for this cell to have something of this kind. */
  setData(index: number, type: EffectType): void {
    Object.assign(this, { index, type })
    this.play()
    this.effNode.active = false
  }

  private onRefresh(_event: string, { idx, type }: { idx: number; type: EffectType }): void {
    if (idx !== this.index) return
    const isLit = type === this.type
    if (isLit && !this.effNode.active) this.play()
    this.effNode.active = isLit
  }

  private play(): void {
    this.effNode1.setAnimation('uitx_merge_shengchan', true)
  }
}
