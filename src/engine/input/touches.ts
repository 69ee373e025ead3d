import { life } from '../life'
import type { Node, TouchType } from '../Node'
import { taps } from './taps'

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

/**
 * Gives each touch to the topmost node that listens where it comes down. The touch stays with that node
 * until it ends; the nodes above it in the tree hear it too, first those that listen with `capture`.
 */
class Touches {
  private readonly running = new Map<number, Touch>()

  /** Fingers on the screen now, in the order they came down. */
  get all(): Touch[] {
    return [...this.running.values()]
  }

  /** The fingers that came down on this node or on one below it, such as the two that zoom a map. */
  on(node: Node): Touch[] {
    return this.all.filter(touch => touch.path.includes(node))
  }

  /** The node that a touch at this point would belong to. */
  nodeAt(x: number, y: number): Node | null {
    return life.root && hit(life.root, x, y)
  }

  /** A finger comes down, `late` seconds after the latest frame began. */
  start(id: number, x: number, y: number, late = 0): void {
    this.cancel(id)
    const target = this.nodeAt(x, y)
    taps.start({ x, y, target }, late)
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
    taps.end({ x: startX, y: startY, target }, late)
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
    taps.clear()
  }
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
