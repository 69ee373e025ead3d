import { life } from '../life'
import type { Node, TouchType } from '../Node'

/** One finger on the screen, or the mouse, from its start to its end. Points are in world units. */
export class Touch {
  x: number
  y: number
  startX: number
  startY: number
  previousX: number
  previousY: number
  /** The node that the touch belongs to. */
  target: Node
  /** That node and all that were above it when it got the touch: they hear of it until it ends. */
  path: readonly Node[]
  /** The node whose listeners are being called. */
  current: Node
  isStopped = false

  constructor(
    readonly id: number,
    x: number,
    y: number,
    target: Node,
  ) {
    this.x = this.startX = this.previousX = x
    this.y = this.startY = this.previousY = y
    this.target = this.current = target
    this.path = pathOf(target)
  }

  get deltaX(): number {
    return this.x - this.previousX
  }
  get deltaY(): number {
    return this.y - this.previousY
  }

  /** How far the finger has gone from where it came down. */
  get distance(): number {
    return Math.hypot(this.x - this.startX, this.y - this.startY)
  }

  /** Keeps this event from the nodes that would receive it next. */
  stop(): void {
    this.isStopped = true
  }
}

/** Touches that begin sooner than this after each other, such as quick taps, are one series. */
const quickSeconds = 0.4
/** How long a series may go on after a change until it is meant for what can be seen since. */
const reactionSeconds = 2
/** Where something has just appeared, slower taps are a series, too, if they are no further apart than this. */
const slowSeconds = 0.9
const placeSize = 60
/** A finger that was down for longer counts, once it has bought something, as if it had been down for this time. */
const pressSeconds = 0.15

/** Where and when a finger came down, and the node that got the touch. */
interface Start {
  x: number
  y: number
  seconds: number
  target: Node | null
}

/**
 * Gives each touch to the topmost node that listens where it comes down. The touch stays with that node
 * until it ends; the nodes above it in the tree hear it too, first those that listen with `capture`.
 */
class Touches {
  private readonly running = new Map<number, Touch>()
  private seconds = 0
  /** The number of the latest series. */
  private series = 0
  /** When something last appeared or went, the series that was the latest then, and until when nobody has seen it. */
  private change = { seconds: 0, series: 0, seenAt: 0 }
  private last: Start = { x: 0, y: 0, seconds: -Infinity, target: null }
  /** The latest touch that began or ended: what acts now does so because of it. */
  private acting = this.last
  /** Taps of the latest series that did something which the others must not repeat. */
  private unrepeatable: Start[] = []

  /** Fingers on the screen now, in the order they came down. */
  get all(): Touch[] {
    return [...this.running.values()]
  }

  /** The fingers that came down on this node or on one below it, such as the two that zoom a map. */
  on(node: Node): Touch[] {
    return this.all.filter(touch => touch.path.includes(node))
  }

  /**
   * Called when something has appeared, or has gone and uncovered what lay below it. For the next `unseen` seconds
   * whoever taps on at the same place hasn't seen it yet.
   */
  noteChange(unseen = 0): void {
    const { seconds, series } = this
    this.change = { seconds, series, seenAt: seconds + unseen }
  }

  /**
   * Called when a tap does something that quick taps at the same place must not do again, such as to buy: the price may
   * rise, or the button turn into another one.
   */
  dontRepeat(): void {
    const { acting, last } = this
    if (acting.target) this.unrepeatable.push(acting)
    last.seconds = Math.max(last.seconds, acting.seconds - pressSeconds)
  }

  /** Called when a tap has given the other buttons a new meaning, such as by choosing another thing. */
  allowRepeats(): void {
    this.unrepeatable = []
  }

  /** Whether a tap is meant for what can be seen now. Quick taps that go on are meant for what was there before. */
  get areDeliberate(): boolean {
    const { seconds, series } = this.change
    const { acting } = this
    if (this.unrepeatable.some(one => one.target === acting.target || areClose(one, acting))) return false
    return this.series > series || this.seconds - seconds >= reactionSeconds
  }

  step(dt: number): void {
    this.seconds += dt
  }

  /** The node that a touch at this point would belong to. */
  nodeAt(x: number, y: number): Node | null {
    return life.root && hit(life.root, x, y)
  }

  /**
   * A finger comes down, `late` seconds after the latest frame began. On a slow phone, whose frames are long, taps would
   * otherwise seem quicker than they are.
   */
  start(id: number, x: number, y: number, late = 0): void {
    this.cancel(id)
    const seconds = this.seconds + late
    const target = this.nodeAt(x, y)
    const start = { x, y, seconds, target }
    const isUnseen = seconds < this.change.seenAt && areClose(start, this.last)
    if (seconds - this.last.seconds >= (isUnseen ? slowSeconds : quickSeconds)) {
      this.series++
      this.unrepeatable = []
    }
    this.last = this.acting = start
    if (!target) return
    const touch = new Touch(id, x, y, target)
    this.running.set(id, touch)
    send(touch, 'touchstart')
  }

  move(id: number, x: number, y: number): void {
    const touch = this.running.get(id)
    if (!touch) return
    moveTo(touch, x, y)
    send(touch, 'touchmove')
  }

  /**
   * Ends a touch: with "touchend" over its node, with "touchcancel" elsewhere or when that has gone. `late` is as in
   * `start`.
   */
  end(id: number, x: number, y: number, late = 0): void {
    const touch = this.running.get(id)
    if (!touch) return
    this.running.delete(id)
    const { startX, startY, target } = touch
    this.acting = { x: startX, y: startY, seconds: this.seconds + late, target }
    moveTo(touch, x, y)
    send(touch, touch.target.isLive && touch.target.contains(x, y) ? 'touchend' : 'touchcancel')
  }

  cancel(id: number): void {
    const touch = this.running.get(id)
    if (!touch) return
    this.running.delete(id)
    send(touch, 'touchcancel')
  }

  /** Gives a running touch to another node. Those that no longer hear of it get a "touchcancel". */
  claim(touch: Touch, node: Node): void {
    const path = pathOf(node)
    const losers = touch.path.filter(one => one.isValid && !path.includes(one))
    touch.target = node
    touch.path = path
    for (const loser of losers) {
      touch.current = loser
      loser.emitTouch('touchcancel', touch, false)
    }
  }

  clear(): void {
    this.running.clear()
    this.last.seconds = -Infinity
    this.unrepeatable = []
  }
}

function areClose(one: Start, other: Start): boolean {
  return Math.hypot(one.x - other.x, one.y - other.y) <= placeSize
}

function moveTo(touch: Touch, x: number, y: number): void {
  touch.previousX = touch.x
  touch.previousY = touch.y
  touch.x = x
  touch.y = y
}

function hit(node: Node, x: number, y: number): Node | null {
  if (!node.active) return null
  if (node.clipsTouches && !node.contains(x, y)) return null
  for (let i = node.children.length - 1; i >= 0; i--) {
    const found = hit(node.children[i]!, x, y)
    // A part of the tree that is hidden until it has loaded takes the touch, but does nothing with it.
    if (found) return node.view.renderable ? found : node
  }
  return node.hearsTouches && node.contains(x, y) ? node : null
}

/** A node and all above it. */
function pathOf(node: Node): Node[] {
  const path: Node[] = []
  for (let one: Node | null = node; one; one = one.parent) path.push(one)
  return path
}

function send(touch: Touch, type: TouchType): void {
  const { path, target } = touch
  touch.isStopped = false
  for (let i = path.length - 1; i >= 0; i--) if (!call(touch, type, path[i]!, true, target)) return
  for (const node of path) if (!call(touch, type, node, false, target)) return
}

/** False when the event goes no further: a listener stopped it, or took the touch to another node. */
function call(touch: Touch, type: TouchType, node: Node, capture: boolean, target: Node): boolean {
  touch.current = node
  if (node.isValid) node.emitTouch(type, touch, capture)
  return !touch.isStopped && touch.target === target
}

export const touches = new Touches()
