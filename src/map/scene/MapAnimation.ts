import { Component } from '../../engine/Component'
import type { Point } from '../../engine/Node'
import { Skeleton } from '../../engine/skeleton/Skeleton'
import { log } from '../../framework/log'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { MapManager } from '../../world/MapManager'
import { isInView, screenPointAhead } from './inView'
import { playFigure } from './MapSpine'

/** Something on the map that does the same over and over, and is there only while somebody can see it. */
export class MapAnimation extends Component {
  /** The id of its skeleton, as map files write it. */
  aniUuid = ''
  m_ani!: Skeleton

  override onLoad(): void {
    this.loadAni()
    EventMonitor.Instance.on(GameEvent.ViewChangePos, this.viewChangePosEvent, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  loadAni(): void {
    this.m_ani ??= this.getComponent(Skeleton) ?? this.node.addComponent(Skeleton)
    if (this.aniUuid) playFigure(this.m_ani, this.aniUuid)
  }

  /** Before the map is shown, loads it if it will be in the first view. `view` is the place of the map. */
  preLoadAni(view?: Point, scale = 1): void {
    if (view) {
      if (!this.clacIsCenter(screenPointAhead(this.node, view, scale), scale)) return
      log.debug('预加载:', this.node.name)
    }
    this.loadAni()
  }

  clacIsCenter(point: Point, factor: number): boolean {
    return isInView(this.node, point, factor)
  }

  viewChangePosEvent(): void {
    this.node.active = this.clacIsCenter(this.node.toWorld(), MapManager.Instance.getViewScale())
  }
}
