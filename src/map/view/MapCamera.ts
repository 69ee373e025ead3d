import { Component } from '../../engine/Component'
import { ease } from '../../engine/ease'
import { touches } from '../../engine/input/touches'
import type { Node, Point } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import { ScrollView } from '../../engine/widgets/ScrollView'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { isMainGuideShown } from '../../guide/script'
import { host } from '../../host/Host'
import { MapManager } from '../../world/MapManager'
import { scrollMarginAt } from '../../world/mapMargins'
import { MapSprite } from '../scene/MapSprite'

declare module '../../framework/windows/payloads' {
  interface EventPayloads {
    [GameEvent.ViewChangeScale]: [scale: number]
  }
}

/** How small and how large the map may be shown, in hundredths. */
const viewScaleRange = [40, 110] as const
const scalePerPixel = 0.001
const [reportSeconds, pinchGapMs] = [0.2, 20]
/** Seconds between two updates while the view is fast, so that pictures come in time. */
const fastReportSeconds = 0.05
/** A thrown map counts as fast if it has moved farther than this since the last update. */
const farWay = 120
/** How much the map grows in a second while it zooms by itself. */
const zoomPace = 0.8
const flightSeconds = 1.2
const hundredths = (scale: number) => Math.round(scale * 100)

/** Moves the view over the map: one finger drags it, two fingers or the wheel zoom. It remembers where the player was. */
export class MapCamera extends Component {
  /** The node that scrolls: a square a little larger than the shown map. */
  content!: Node
  /** The map itself, in the middle of the content. It may come a little later. */
  map: Node | null = null
  scroll!: ScrollView
  /** The zoom that is under way: where it leads, where it began, how long it has taken, and what follows. */
  private target: { scale: number; from: number; seconds: number; done?: () => void } | null = null
  /** The distance of two fingers at the last step. */
  private spread = 0
  private scaleChangeDate = 0
  /** A wheel may turn by less than the smallest step. */
  private turned = 0
  private updateTick = 0
  /** The map is on its way to a place. */
  private isTravelling = false

  get scale(): number {
    return this.map?.scale ?? MapManager.Instance.getViewScale()
  }

  /** Shows a map as the player saw it last. The window must have its size by then. */
  show(map: Node): void {
    this.map = map
    this.content.addChild(map)
    map.setPosition(0, 0)
    const manager = MapManager.Instance
    this.resize(Math.max(manager.getViewScale(), this.minScale))
    this.restoreView()
  }

  /** Centres the view on what was in the middle last, even on a screen of another size. */
  restoreView(): void {
    const { x, y } = this.within(MapManager.Instance.getViewPos())
    this.content.setPosition(x, y)
    this.announceView()
  }

  override onLoad(): void {
    this.scroll = this.node.getComponentInChildren(ScrollView)!
    this.scroll.onWheel = delta => this.turn(-delta * scalePerPixel)
    this.scroll.on('scroll-ended', this.keep, this)
    for (const type of ['touchstart', 'touchmove', 'touchend', 'touchcancel'] as const) {
      this.node.on(type, this.onTouch, this, true)
    }
  }

  override update(dt: number): void {
    this.zoomOn(dt)
    if (!this.scroll.isMoving && !this.isTravelling) return
    this.updateTick += dt
    const { x, y } = MapManager.Instance.getViewPos()
    const isFast = this.isTravelling || Math.hypot(this.content.x - x, this.content.y - y) > farWay
    const gap = isFast ? fastReportSeconds : reportSeconds
    if (this.updateTick <= gap) return
    this.updateTick = isFast ? 0 : this.updateTick - gap
    this.announceView()
  }

  /** Tells everything on the map where the view is now. */
  announceView(): void {
    MapManager.Instance.setViewPos(this.content)
    EventMonitor.Instance.Dispach(GameEvent.ViewChangePos)
    EventMonitor.Instance.Dispach(GameEvent.ViewChangeScale, this.scale)
  }

  /** Saves the view once it has come to rest. */
  private keep(): void {
    this.announceView()
    MapManager.Instance.setViewPos(this.content, true)
  }

  // Fingers

  private onTouch(): void {
    const [first, second] = touches.on(this.node)
    if (first && second) this.pinch(Math.hypot(first.x - second.x, first.y - second.y))
    else this.spread = 0
    // When one of two fingers lets go, the other one doesn't drag, or the map would jump. Nor does any finger
    // while the guide points at something here.
    const drags = !second && (!first || (this.scroll.horizontal && !isMainGuideShown()))
    if (!first) {
      this.keep()
      // Loads what will be in view where the throw ends.
      const { x, y } = this.scroll.remainingThrow
      this.prepareWay({ x: -this.content.x - x, y: -this.content.y - y })
    }
    this.scroll.horizontal = drags
    this.scroll.vertical = drags
  }

  private pinch(spread: number): void {
    if (!this.spread) {
      this.spread = spread
      return
    }
    if (host.now() - this.scaleChangeDate <= pinchGapMs) return
    const step = (spread - this.spread) * scalePerPixel
    // A step this small would be rounded to 0, so it is added to the next one.
    if (Math.abs(step) < 0.005) return
    this.spread = spread
    this.scaleChangeDate = host.now()
    this.endZoom()
    this.changeMapScale(step)
  }

  private turn(by: number): void {
    this.turned += by
    if (Math.abs(this.turned) < 0.01) return
    this.endZoom()
    this.changeMapScale(this.turned)
    this.turned = 0
  }

  // Zoom

  /** The smallest scale at which the map still fills the screen. */
  private get minScale(): number {
    const { width, height } = this.scroll.node
    return this.map ? Math.max(width, height) / this.map.width : 0
  }

  /** Changes the scale, in whole hundredths. False beyond the limits, where nothing changes. */
  changeMapScale(by: number): boolean {
    const scale = Math.round(hundredths(this.scale) + by * 100)
    const exact = hundredths(this.scale) + by * 100
    if ((by < 0 && exact < viewScaleRange[0]) || (by > 0 && exact > viewScaleRange[1])) return false
    return this.setMapScale(scale / 100)
  }

  /** Sets the scale, and keeps the middle of the view. */
  setMapScale(scale: number): boolean {
    if (!this.map || scale < this.minScale) return false
    this.view(this.getCameraPos(), scale)
    return true
  }

  /** Puts a point of the map in the middle, as far as the map reaches. */
  private view(point: Point, scale: number): void {
    this.resize(scale)
    const { x, y } = this.within({ x: -point.x * scale, y: -point.y * scale })
    this.content.setPosition(x, y)
    MapManager.Instance.setViewScale(scale)
    this.announceView()
  }

  private resize(scale: number): void {
    const { content, map } = this
    map!.scale = scale
    const side = map!.width * scale + 2 * scrollMarginAt(scale)
    content.setSize(side, side)
  }

  /** The nearest place of the content at which it covers the screen. */
  private within({ x, y }: Point): Point {
    const { content, scroll } = this
    const [farX, farY] = [(content.width - scroll.node.width) / 2, (content.height - scroll.node.height) / 2]
    return { x: Math.max(-farX, Math.min(farX, x)), y: Math.max(-farY, Math.min(farY, y)) }
  }

  /** Zooms smoothly to a scale, or as far as possible. */
  mapScaleTo(scale: number, done?: () => void): void {
    this.endZoom()
    const [min, max] = viewScaleRange
    const end = Math.max(min, Math.min(max, hundredths(scale))) / 100
    this.target = { scale: end, from: this.scale, seconds: 0, done }
  }

  /** Ends the zoom under way and calls back, even if it is cut short by another one or by the player. */
  private endZoom(): void {
    const done = this.target?.done
    this.target = null
    done?.()
  }

  private zoomOn(dt: number): void {
    const { target } = this
    if (!target || !this.map) return
    target.seconds += dt
    const way = target.scale - target.from
    const share = way === 0 ? 1 : Math.min(1, (target.seconds * zoomPace) / Math.abs(way))
    const scale = share < 1 ? target.from + way * ease.sineInOut(share) : target.scale
    if (!this.setMapScale(scale) || share === 1) this.endZoom()
  }

  // Movements

  /** Brings a point of the content to the middle of the screen, as far as the map reaches. */
  scrollTo({ x, y }: Point, seconds: number): void {
    const { content, scroll } = this
    const { width, height } = scroll.node
    const offset = { x: content.width / 2 + x - width / 2, y: content.height / 2 - y - height / 2 }
    scroll.scrollTo(offset, seconds)
  }

  /** The same, but calls back on arrival. Another movement that begins meanwhile replaces this one. */
  moveTo(point: Point, done?: () => void, seconds = 1): void {
    stopTweens(this)
    this.isTravelling = true
    // A movement that leads nowhere ends at once.
    const time = this.isAt(point) ? 0 : seconds
    this.prepareWay(point)
    this.scrollTo(point, time)
    tween(this)
      .delay(time)
      .call(() => {
        this.isTravelling = false
        this.announceView()
        done?.()
      })
      .start()
  }

  /** Goes to a point of the map and to a scale in one movement. */
  flyTo(point: Point, scale: number, done?: () => void): void {
    this.endZoom()
    stopTweens(this)
    this.scroll.stop()
    this.isTravelling = false
    const [start, from] = [this.getCameraPos(), this.scale]
    const [x, y, growth] = [point.x - start.x, point.y - start.y, Math.max(scale, this.minScale) - from]
    const progress = (share: number) =>
      this.view({ x: start.x + x * share, y: start.y + y * share }, from + growth * share)
    const isThere = Math.hypot(x, y) < 1 && Math.abs(growth) < 0.005
    tween(this)
      .run(isThere ? 0 : flightSeconds, progress, ease.sineInOut)
      .call(done ?? (() => {}))
      .start()
  }

  /** How the content has to move until a point of it is in the middle, as far as the map reaches. */
  private wayTo({ x, y }: Point): Point {
    const end = this.within({ x: -x, y: -y })
    return { x: end.x - this.content.x, y: end.y - this.content.y }
  }

  private isAt(point: Point): boolean {
    const { x, y } = this.wayTo(point)
    return Math.hypot(x, y) < 1
  }

  /** Loads what comes into view on the way to a point of the content. Calls back even if some fails. */
  prepareWay(point: Point, done?: () => void): void {
    if (this.isAt(point)) done?.()
    else this.prepare(this.wayTo(point), undefined, done)
  }

  /** The same for what comes into view as the map gets smaller or larger. */
  prepareZoom(scale: number, done: () => void): void {
    this.prepare({ x: 0, y: 0 }, scale, done)
  }

  private prepare(way: Point, scale?: number, done?: () => void): void {
    const pictures = this.content.getComponentsInChildren(MapSprite)
    Promise.allSettled(pictures.map(picture => picture.prepare(way, scale))).then(done)
  }

  /** Where something on the map lies in the content. */
  nodeToContent(node: Node): Point {
    const world = node.toWorld()
    return this.content.toLocal(world.x, world.y)
  }

  /** The same for a point of the map. */
  mapToContent({ x, y }: Point): Point {
    return { x: x * this.scale, y: y * this.scale }
  }

  /** Puts a point of the map in the middle of the screen at once, as far as the map reaches. */
  lookAt(point: Point): void {
    stopTweens(this)
    this.scrollTo(this.mapToContent(point), 0)
    this.announceView()
  }

  /** The point of the map in the middle of the screen. */
  getCameraPos(): Point {
    const { content, scale } = this
    return { x: -content.x / scale, y: -content.y / scale }
  }
}
