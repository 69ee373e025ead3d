import { Component } from '../../engine/Component'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { MapManager } from '../../world/MapManager'
import { isAroundView } from './inView'

/** Something on the map that moves for ever. It is switched off while nobody sees it. */
export abstract class MapMotion extends Component {
  override onLoad(): void {
    EventMonitor.Instance.on(GameEvent.ViewChangePos, this.look, this)
  }

  /** The node has its place by now. */
  override start(): void {
    this.look()
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  /** Looks at where its parent stands: that stays in its place, however far this one has moved. */
  private look(): void {
    const { parent } = this.node
    if (parent) this.enabled = isAroundView(parent.toWorld(), MapManager.Instance.getViewScale())
  }
}
