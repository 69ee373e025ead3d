import { ease } from '../../engine/ease'
import type { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { host } from '../../host/Host'
import { MapSprite } from './MapSprite'

const flight = 200
const flightSeconds = 1

/** A piece of the clouds over an area. It sways, and flies off when the area opens. */
export class MapSpriteCloud extends MapSprite {
  originX = 0
  private isLeaving = false

  override onLoad(): void {
    super.onLoad()
    this.originX = this.node.x
    this.setCommAni()
  }

  override viewChangePosEvent(): void {
    if (!this.isLeaving) super.viewChangePosEvent()
  }

  /** Sways from one side to the other, each piece at a pace of its own. */
  setCommAni(): void {
    const { node } = this
    const seconds = 3 + 3 * host.random()
    const side = host.random() > 0.5 ? 1 : -1
    const from = this.originX + (30 + 20 * host.random()) * side
    const to = this.originX - (30 + 20 * host.random()) * side
    node.active = true
    node.x = from
    const rest = seconds / 5
    tween(node).delay(rest).to(seconds, { x: to }).delay(rest).to(seconds, { x: from }).repeat().start()
  }

  /** Flies off and fades. `content` is what the map is scrolled in, and has the same middle as the map. */
  exitAni(content: Node, done: () => void): void {
    const { node } = this
    this.isLeaving = true
    EventMonitor.Instance.ClearTarget(this)
    stopTweens(node)
    node.active = true
    const world = node.toWorld()
    const point = content.toLocal(world.x, world.y)
    const spread = (host.random() * 2 - 1) * (Math.PI / 6)
    const way = Math.PI - Math.atan2(point.y, point.x) + spread
    tween(node)
      .by(flightSeconds, { x: flight * Math.cos(way), y: flight * Math.sin(way), opacity: -255 }, ease.sineIn)
      .call(done)
      .start()
  }
}
