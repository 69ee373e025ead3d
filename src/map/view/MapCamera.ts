import { Component } from '../../engine/Component'
import { touches } from '../../engine/input/touches'
import type { Node, Point } from '../../engine/Node'
import { ScrollView } from '../../engine/widgets/ScrollView'
import { EventMonitor } from '../../framework/EventMonitor'
import { GameEvent } from '../../framework/GameEvent'
import { MapManager } from '../MapManager'

declare module '../../framework/payloads' {
  interface EventPayloads {
    [GameEvent.ViewChangeScale]: [scale: number]
  }
}

/** How small and how large the map may be shown, as long as it covers the screen. */
const [smallest, largest] = [0.4, 1.1]
const scalePerPixel = 0.001
const reportSeconds = 0.2

/** Moves the view over the map: one finger drags it, two fingers or the wheel zoom. It remembers where the player was. */
export class MapCamera extends Component {
  /** What is scrolled: as large as the map is shown. */
  content!: Node
  /** The map itself, in the middle of the content. */
  map!: Node
  private scroll!: ScrollView
  private spread = 0
  private untilReport = 0

  /** Shows what the player saw last. The window has its size by now. */
  restore(): void {
    const manager = MapManager.Instance
    this.show(manager.getViewScale())
    const { x, y } = manager.getViewPos()
    this.content.setPosition(x, y)
  }

  override onLoad(): void {
    this.scroll = this.node.getComponentInChildren(ScrollView)!
    this.scroll.onWheel = delta => this.changeMapScale(-delta * scalePerPixel)
    this.scroll.on('scroll-ended', this.keep, this)
    for (const type of ['touchstart', 'touchmove', 'touchend', 'touchcancel'] as const) {
      this.node.on(type, this.onTouch, this, true)
    }
  }

  override update(dt: number): void {
    if (!this.scroll.isMoving) return
    this.untilReport -= dt
    if (this.untilReport <= 0) this.report()
  }

  private report(): void {
    this.untilReport = reportSeconds
    EventMonitor.Instance.Dispach(GameEvent.ViewChangePos)
    MapManager.Instance.setViewPos(this.content)
  }

  /** The view has come to rest, and is saved as it is. */
  private keep(): void {
    this.report()
    MapManager.Instance.setViewPos(this.content, true)
  }

  // Zoom

  private onTouch(): void {
    const [first, second] = touches.on(this.node)
    if (first && second) {
      const spread = Math.hypot(first.x - second.x, first.y - second.y)
      if (this.spread) this.changeMapScale((spread - this.spread) * scalePerPixel)
      this.spread = spread
    } else {
      this.spread = 0
    }
    // The finger that is left of two doesn't drag: the map would jump.
    const drags = !second && (!first || this.scroll.horizontal)
    if (!first) this.keep()
    this.scroll.horizontal = drags
    this.scroll.vertical = drags
  }

  /** Zooms by so much. A step beyond the limits is no step. */
  changeMapScale(by: number): void {
    const scale = this.map.scale + by
    if ((by < 0 && scale < smallest) || (by > 0 && scale > largest)) return
    this.setMapScale(scale)
  }

  /** The middle of the view stays where it is. */
  setMapScale(scale: number): void {
    const { content, map, scroll } = this
    if (map.width * scale < Math.max(scroll.node.width, scroll.node.height)) return
    const growth = scale / map.scale
    this.show(scale)
    content.setPosition(content.x * growth, content.y * growth)
    MapManager.Instance.setViewScale(scale)
    this.report()
  }

  private show(scale: number): void {
    const { content, map } = this
    // However the screen is, there is nothing to see beside the map.
    const least = Math.max(this.scroll.node.width, this.scroll.node.height) / map.width
    map.scale = Math.max(scale, least)
    content.setSize(map.width * map.scale, map.height * map.scale)
    EventMonitor.Instance.Dispach(GameEvent.ViewChangeScale, map.scale)
  }

  // Ways

  /** Brings a point of the content to the middle of the screen, as far as the map reaches. */
  scrollTo({ x, y }: Point, seconds: number): void {
    const { content, scroll } = this
    const { width, height } = scroll.node
    const offset = { x: content.width / 2 + x - width / 2, y: content.height / 2 - y - height / 2 }
    scroll.scrollTo(offset, seconds)
  }
}
