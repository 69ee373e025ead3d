import { awaits } from '../../engine/assets/awaited'
import { SkeletonData } from '../../engine/assets/types'
import { Component } from '../../engine/Component'
import type { Point } from '../../engine/Node'
import { Skeleton } from '../../engine/skeleton/Skeleton'
import { LoaderManager } from '../../framework/assets/LoaderManager'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { MapManager } from '../../world/MapManager'
import { isInView } from './inView'

/** A figure on the map that always does the same. It stands still while nobody sees it. */
export class MapSpine extends Component {
  /** The figure's id, as map files write it. */
  spineUuid = ''
  /** What it does; its first movement when this is empty. */
  spineName = ''
  m_sp!: Skeleton

  override onLoad(): void {
    this.m_sp = this.getComponent(Skeleton) ?? this.node.addComponent(Skeleton)
    this.loadSp()
    EventMonitor.Instance.on(GameEvent.ViewChangePos, this.viewChangePosEvent, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  loadSp(): void {
    const id = this.spineUuid.replace('??', '')
    const settled = awaits(this)
    LoaderManager.Instance.loadAssetByUuid('atlas', id, SkeletonData, data => {
      settled()
      if (!data || !this.isValid) return
      this.m_sp.data = data
      this.m_sp.setAnimation(this.spineName || this.m_sp.animations[0]!, true)
    })
  }

  clacIsCenter(place: Point, factor: number): boolean {
    return isInView(this.node, place, factor)
  }

  viewChangePosEvent(): void {
    const isNear = this.clacIsCenter(this.node.toWorld(), MapManager.Instance.getViewScale())
    if (this.m_sp.enabled !== isNear) this.m_sp.enabled = isNear
  }
}
