import { Component } from '../Component'
import { Emitter } from '../Emitter'
import { type Easing, ease } from '../ease'
import { type Touch, touches } from '../input/touches'
import { defineWidget, type WidgetProps } from '../jsx/elements'
import { Node, type Point } from '../Node'
import { isTweening, stopTweens, tween } from '../Tween'
import { Clip } from './Clip'
import { Layout } from './Layout'
import { ScrollBar } from './ScrollBar'

export type ScrollEvent = 'scroll-began' | 'scrolling' | 'scroll-ended'

/** How far a finger goes before its touch is a drag rather than a tap. */
const dragDistance = 12
/** The share of the finger's way that the content follows beyond its end. */
const stretch = 0.4
/** Units a second. Slower content stands still; a touch that stops faster content is no tap. */
const minSpeed = 20
const fast = 250
/** How strongly the content slows down when it has been let go, and beyond its end. */
const braking = 2.2
const endBraking = 20
/** How fast it comes back from beyond its end. */
const returning = 12
const scrollTag = 5001

/**
 * A window onto content that is larger than it: its first child, or the first child of a child named "view". A
 * finger drags, throws and stretches it, even from a button, which then isn't pressed. An offset tells how far
 * the content's upper left corner has gone to the left and up.
 */
export class ScrollView extends Component {
  static override copied = ['horizontal', 'vertical', 'hasBar']

  /** The directions in which a finger may move the content. */
  horizontal = false
  vertical = true
  /** Whether a bar shows that there is more of a vertical list. */
  hasBar = true
  /** Gets the turns of a mouse wheel in place of scrolling, with the mouse's place: a map zooms there. */
  onWheel: ((delta: number, x: number, y: number) => void) | null = null

  private readonly events = new Emitter()
  private finger: Touch | null = null
  /** The node that the finger came down on. */
  private touched: Node | null = null
  private isDragging = false
  /** True from the beginning of a movement until the content rests. */
  isMoving = false
  /** How fast the offset changes, in units a second. */
  private speed: Point = { x: 0, y: 0 }
  /** The upper left corner of the view when the content was last placed. */
  private corner: Point | null = null
  /** The offset one frame ago, during a drag. */
  private previous: Point = { x: 0, y: 0 }

  get view(): Node {
    const first = this.node.children[0]
    return first?.name === 'view' ? first : this.node
  }

  get content(): Node {
    return this.view.children[0]!
  }

  on(event: ScrollEvent, callback: () => void, context?: unknown): void {
    this.events.on(event, callback, context)
  }

  off(event: ScrollEvent, callback?: () => void, context?: unknown): void {
    this.events.off(event, callback, context)
  }

  override onLoad(): void {
    const { node, view } = this
    if (!view.getComponent(Clip)) view.addComponent(Clip)
    if (this.hasBar && this.vertical) this.showBar(view)
    const { content } = this
    // As a render group, the content moves at the cost of a single object.
    content.view.isRenderGroup = true
    // Anchored at its beginning, a list grows at its end.
    if (!this.horizontal) content.anchorY = 1
    if (!this.vertical) content.anchorX = 0
    node.on('touchstart', this.onStart, this, true)
    node.on('touchmove', this.onMove, this, true)
    node.on('touchend', this.onEnd, this, true)
    node.on('touchcancel', this.onEnd, this, true)
    // A touch that another node takes over is cancelled without `capture`.
    node.on('touchcancel', this.onEnd, this)
  }

  private showBar(view: Node): void {
    let bar = view.child('scrollBar')
    if (!bar) {
      bar = new Node('scrollBar')
      bar.addComponent(ScrollBar)
      view.addChild(bar, Number.MAX_SAFE_INTEGER)
    }
    bar.getComponent(ScrollBar)!.list = this
  }

  override onDisable(): void {
    this.finger = null
    this.isDragging = false
    this.stop()
  }

  override update(dt: number): void {
    this.measure()
    this.keepOffset()
    if (this.isDragging) this.measureSpeed(dt)
    else if (!this.finger && !isTweening(this.content, scrollTag)) this.glide(dt)
  }

  // Places

  /** Where the content may go depends on its size, which is known once its rows have been placed. */
  private measure(): void {
    this.content.getComponent(Layout)?.update()
  }

  /** What is in sight stays there when the window onto it grows or shrinks: a list's first row, a map's middle. */
  private keepOffset(): void {
    const { x, y, height } = this.view.rect
    const corner = { x, y: y + height }
    if (this.corner && !(this.horizontal && this.vertical)) {
      this.content.x += corner.x - this.corner.x
      this.content.y += corner.y - this.corner.y
    }
    this.corner = corner
  }

  get offset(): Point {
    const { view, content } = this
    const outer = view.rect
    const inner = content.rect
    return {
      x: outer.x - content.x - inner.x * content.scaleX,
      y: content.y + (inner.y + inner.height) * content.scaleY - outer.y - outer.height,
    }
  }

  /** The offset that brings the content's lower right corner into sight. */
  get maxOffset(): Point {
    const { view, content } = this
    return {
      x: Math.max(content.width * content.scaleX - view.width, 0),
      y: Math.max(content.height * content.scaleY - view.height, 0),
    }
  }

  /** Goes to an offset, kept within the content, in this many seconds. A coordinate that isn't given stays. */
  scrollTo(offset: Partial<Point>, seconds = 0, easing: Easing = ease.linear): void {
    if (!this.isValid) return
    this.stop()
    this.measure()
    const from = this.offset
    const max = this.maxOffset
    const x = offset.x === undefined ? from.x : clamp(offset.x, max.x)
    const y = offset.y === undefined ? from.y : clamp(offset.y, max.y)
    if (seconds <= 0) {
      this.moveTo(x, y)
      return
    }
    this.begin()
    tween(this.content)
      .tag(scrollTag)
      .run(
        seconds,
        share => this.moveTo(from.x + (x - from.x) * share, from.y + (y - from.y) * share),
        easing,
      )
      .call(() => this.rest())
      .start()
  }

  /** Goes to a share of the way, slowing down at its end: `x` from 0 left to 1 right, `y` from 1 top to 0. */
  scrollToAnchor(anchor: Partial<Point>, seconds = 0): void {
    if (!this.isValid) return
    this.measure()
    const max = this.maxOffset
    const x = anchor.x === undefined ? undefined : anchor.x * max.x
    const y = anchor.y === undefined ? undefined : (1 - anchor.y) * max.y
    this.scrollTo({ x, y }, seconds, ease.out(3))
  }

  scrollToTop(): void {
    this.scrollToAnchor({ y: 1 })
  }

  /** How far content that has just been thrown still moves, if nothing ends it. */
  get remainingThrow(): Point {
    return { x: -this.speed.x / braking, y: this.speed.y / braking }
  }

  /** Halts the content where it is. */
  stop(): void {
    if (!this.isValid) return
    this.speed = { x: 0, y: 0 }
    stopTweens(this.content, scrollTag)
    this.rest()
  }

  private moveTo(x: number, y: number): void {
    const offset = this.offset
    if (x === offset.x && y === offset.y) return
    const { rect } = this.view
    this.corner = { x: rect.x, y: rect.y + rect.height }
    this.content.x -= x - offset.x
    this.content.y += y - offset.y
    this.events.emit('scrolling', [])
  }

  private begin(): void {
    if (this.isMoving) return
    this.isMoving = true
    this.events.emit('scroll-began', [])
  }

  private rest(): void {
    if (!this.isMoving) return
    this.isMoving = false
    this.events.emit('scroll-ended', [])
  }

  // Fingers

  /** Whether a finger can move the content at all: short lists stay where they are. */
  private get canDrag(): boolean {
    const max = this.maxOffset
    return this.isRunning && ((this.horizontal && max.x > 0) || (this.vertical && max.y > 0))
  }

  private onStart(touch: Touch): void {
    if (this.finger || !this.canDrag) return
    this.finger = touch
    this.touched = touch.target
    const isFast = Math.hypot(this.speed.x, this.speed.y) > fast
    stopTweens(this.content, scrollTag)
    this.speed = { x: 0, y: 0 }
    if (isFast) this.take(touch)
  }

  private onMove(touch: Touch): void {
    if (touch !== this.finger) return
    if (!this.isDragging) {
      // A list inside this one, or around it, may have been quicker.
      if (touch.target !== this.touched) this.finger = null
      else if (this.isDrag(touch)) this.take(touch)
    }
    if (this.isDragging) this.drag(touch)
  }

  private onEnd(touch: Touch): void {
    if (touch !== this.finger) return
    this.finger = null
    this.isDragging = false
  }

  private isDrag(touch: Touch): boolean {
    const x = Math.abs(touch.x - touch.startX)
    const y = Math.abs(touch.y - touch.startY)
    if (this.horizontal && this.vertical) return Math.hypot(x, y) > dragDistance
    return this.horizontal ? x > dragDistance && x > y : y > dragDistance && y > x
  }

  private take(touch: Touch): void {
    this.isDragging = true
    this.previous = this.offset
    touches.claim(touch, this.node)
    this.begin()
  }

  private drag(touch: Touch): void {
    const { offset, maxOffset: max } = this
    const from = this.view.toLocal(touch.previousX, touch.previousY)
    const to = this.view.toLocal(touch.x, touch.y)
    const follow = (at: number, end: number, way: number) => at + way * (at < 0 || at > end ? stretch : 1)
    this.moveTo(
      this.horizontal ? follow(offset.x, max.x, from.x - to.x) : offset.x,
      this.vertical ? follow(offset.y, max.y, to.y - from.y) : offset.y,
    )
  }

  private measureSpeed(dt: number): void {
    if (dt <= 0) return
    const { offset, previous, speed } = this
    // The last few frames count, so that one uneven frame makes no wild throw.
    const weight = 1 - Math.exp(-25 * dt)
    speed.x += ((offset.x - previous.x) / dt - speed.x) * weight
    speed.y += ((offset.y - previous.y) / dt - speed.y) * weight
    this.previous = offset
  }

  /** Lets thrown content run out and brings it back from beyond its ends. */
  private glide(dt: number): void {
    const { offset, maxOffset: max, speed } = this
    // Content that nobody moved, but that has changed its size, is put right at once.
    const time = this.isMoving ? dt : Number.POSITIVE_INFINITY
    const x = this.horizontal ? glideAlong(offset.x, max.x, speed.x, time) : { at: offset.x, speed: 0 }
    const y = this.vertical ? glideAlong(offset.y, max.y, speed.y, time) : { at: offset.y, speed: 0 }
    this.speed = { x: x.speed, y: y.speed }
    this.moveTo(x.at, y.at)
    if (x.speed === 0 && y.speed === 0 && x.at === offset.x && y.at === offset.y) this.rest()
  }

  // Mouse wheel

  /** Hands a turn of the wheel to the innermost list under the mouse, which is at a point of the world. */
  static wheelAt(x: number, y: number, deltaX: number, deltaY: number): void {
    for (let node = touches.nodeAt(x, y); node; node = node.parent) {
      const list = node.getComponent(ScrollView)
      if (!list?.isRunning) continue
      if (list.onWheel) list.onWheel(deltaY, x, y)
      else if (list.canDrag) list.wheel(deltaX, deltaY)
      else continue
      return
    }
  }

  private wheel(deltaX: number, deltaY: number): void {
    const { x, y } = this.offset
    if (this.vertical) this.scrollTo({ x: this.horizontal ? x + deltaX : undefined, y: y + deltaY })
    else this.scrollTo({ x: x + (deltaX || deltaY) })
  }
}

/** One coordinate of thrown content after some time, and its speed then. */
function glideAlong(at: number, end: number, speed: number, dt: number): { at: number; speed: number } {
  const beyond = at - clamp(at, end)
  const brake = beyond === 0 ? braking : endBraking
  const kept = Math.exp(-brake * dt)
  const next = at + (speed * (1 - kept)) / brake - beyond * (1 - Math.exp(-returning * dt))
  if (Math.abs(speed * kept) > minSpeed) return { at: next, speed: speed * kept }
  return { at: Math.abs(beyond) > 0.5 ? next : clamp(next, end), speed: 0 }
}

function clamp(value: number, end: number): number {
  return Math.min(Math.max(value, 0), end)
}

defineWidget('scroll', ScrollView)
declare module '../jsx/elements' {
  interface Elements {
    scroll: WidgetProps<ScrollView>
  }
}
