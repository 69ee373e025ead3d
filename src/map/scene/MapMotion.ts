import { Component } from '../../engine/Component'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { MapManager } from '../../world/MapManager'
import { isInView } from './inView'

/** Something on the map that moves for ever, and stands still while nobody sees it. */
export abstract class MapMotion extends Component {
  /** For how many seconds it has moved. */
  protected time = 0

  protected abstract move(): void

  override onLoad(): void {
    EventMonitor.Instance.on(GameEvent.ViewChangePos, this.look, this)
  }

  /** By now it has its place. */
  override start(): void {
    this.look()
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  protected look(): void {
    this.enabled = isInView(this.node, this.node.toWorld(), MapManager.Instance.getViewScale())
  }

  override update(dt: number): void {
    this.time += dt
    this.move()
  }
}
