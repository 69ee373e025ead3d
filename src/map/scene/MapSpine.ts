import { trackLoading } from '../../engine/assets/loading'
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
  /** The name of its animation; the first one when this is empty. */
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
    playFigure(this.m_sp, this.spineUuid, this.spineName)
  }

  clacIsCenter(point: Point, factor: number): boolean {
    return isInView(this.node, point, factor)
  }

  viewChangePosEvent(): void {
    const isNear = this.clacIsCenter(this.node.toWorld(), MapManager.Instance.getViewScale())
    if (this.m_sp.enabled !== isNear) this.m_sp.enabled = isNear
  }
}

/** Loads a figure by its id in a map file. It repeats this movement for ever, or else its first one. */
export function playFigure(skeleton: Skeleton, id: string, movement = ''): void {
  const settled = trackLoading(skeleton)
  LoaderManager.Instance.loadAssetByUuid('atlas', id.replace('??', ''), SkeletonData, data => {
    settled()
    if (!data || !skeleton.isValid) return
    skeleton.data = data
    skeleton.setAnimation(movement || skeleton.animations[0]!, true)
  })
}
