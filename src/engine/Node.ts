import { Container } from 'pixi.js'
import type { Component, ComponentType } from './Component'
import { Emitter } from './Emitter'
import type { Touch } from './input/touches'
import { life } from './life'
import { stopTweens } from './Tween'

export interface Point {
  x: number
  y: number
}

export interface Rect extends Point {
  width: number
  height: number
}

export type TouchType = 'touchstart' | 'touchmove' | 'touchend' | 'touchcancel'

/**
 * A thing on the screen: a place, a size, children, and components that give it looks and behaviour.
 * Its position is that of its anchor point in the parent's space, x to the right and y up; angles are in
 * degrees counter-clockwise. One PixiJS container does the drawing.
 */
export class Node {
  name: string
  parent: Node | null = null
  /** In drawing order: by `zIndex`, equal ones as they were added. Change it through the methods only. */
  readonly children: Node[] = []
  readonly components: Component[] = []
  /** The PixiJS container that draws this node and its children. */
  readonly view = new Container()
  /** False once the node has been destroyed. */
  isValid = true
  /** True while the node and all above it are active and hang on the running scene. */
  isLive = false
  /** Replaces the rectangle test of touches, in this node's own space. */
  touchTest: ((x: number, y: number) => boolean) | null = null
  /** Keeps touches outside this node's rectangle from its children, as a scroll view's window does. */
  clipsTouches = false

  /** Orders those of equal `zIndex`: it grows with every child added to the parent. */
  arrival = 0

  private readonly events = new Emitter()
  private arrivals = 0
  private drawn = 0
  private _width = 0
  private _height = 0
  private _anchorX = 0.5
  private _anchorY = 0.5
  private _scaleX = 1
  private _scaleY = 1
  private _zoom = 1
  private _angle = 0
  private _opacity = 255
  private _color = 0xffffff
  private _zIndex = 0
  private _active = true

  constructor(name = 'node') {
    this.name = name
  }

  // Place and looks

  get x(): number {
    return this.view.x
  }
  set x(value: number) {
    this.view.x = value
  }
  get y(): number {
    // Not "-this.view.y", which would turn 0 into -0.
    return 0 - this.view.y
  }
  set y(value: number) {
    this.view.y = -value
  }
  setPosition(x: number, y: number): void {
    this.view.position.set(x, -y)
  }

  /** Both scales at once; reads the horizontal one. */
  get scale(): number {
    return this._scaleX
  }
  set scale(value: number) {
    this.scaleX = value
    this.scaleY = value
  }
  get scaleX(): number {
    return this._scaleX
  }
  set scaleX(value: number) {
    this._scaleX = value
    this.view.scale.x = value * this._zoom
  }
  get scaleY(): number {
    return this._scaleY
  }
  set scaleY(value: number) {
    this._scaleY = value
    this.view.scale.y = value * this._zoom
  }

  /** Scales the picture alone, on top of `scale`: a pressed button shrinks, and its touch area doesn't. */
  get zoom(): number {
    return this._zoom
  }
  set zoom(value: number) {
    this._zoom = value
    this.view.scale.set(this._scaleX * value, this._scaleY * value)
  }

  get angle(): number {
    return this._angle
  }
  set angle(value: number) {
    this._angle = value
    this.view.angle = -value
  }

  /** From 0 (invisible) to 255; multiplies down the tree. */
  get opacity(): number {
    return this._opacity
  }
  set opacity(value: number) {
    this._opacity = value
    this.view.alpha = Math.min(Math.max(value / 255, 0), 1)
  }

  /** Tints what this node itself draws, as 0xrrggbb. */
  get color(): number {
    return this._color
  }
  set color(value: number) {
    if (value === this._color) return
    this._color = value
    this.changed()
  }

  get width(): number {
    return this._width
  }
  set width(value: number) {
    this.setSize(value, this._height)
  }
  get height(): number {
    return this._height
  }
  set height(value: number) {
    this.setSize(this._width, value)
  }
  setSize(width: number, height: number): void {
    if (width === this._width && height === this._height) return
    this._width = width
    this._height = height
    this.changed()
  }

  /** The point of the node that `x` and `y` place: 0 left or bottom, 1 right or top. */
  get anchorX(): number {
    return this._anchorX
  }
  set anchorX(value: number) {
    this.setAnchor(value, this._anchorY)
  }
  get anchorY(): number {
    return this._anchorY
  }
  set anchorY(value: number) {
    this.setAnchor(this._anchorX, value)
  }
  setAnchor(x: number, y: number): void {
    if (x === this._anchorX && y === this._anchorY) return
    this._anchorX = x
    this._anchorY = y
    this.changed()
  }

  private changed(): void {
    for (const component of this.components) component.onNodeChange()
    this.parent?.childrenChanged()
  }

  private childrenChanged(): void {
    for (const component of this.components) component.onChildrenChange()
  }

  // Tree

  /** Adds a child above those of the same `zIndex`. One that comes from another live parent keeps running. */
  addChild(child: Node, zIndex = child._zIndex): void {
    child.parent?.unplace(child)
    child._zIndex = zIndex
    child.arrival = ++this.arrivals
    child.parent = this
    this.place(child)
    if (this.isLive || child.isLive) child.refreshLife()
  }

  /** Moves to another parent, but stays where it is on the screen. */
  moveTo(parent: Node, zIndex = this._zIndex): void {
    const world = this.toWorld()
    parent.addChild(this, zIndex)
    const { x, y } = parent.toLocal(world.x, world.y)
    this.setPosition(x, y)
  }

  /** Adds the child, or moves it, to an index among the children; its `zIndex` is changed if necessary. */
  insertChild(child: Node, index: number): void {
    if (child.parent !== this) this.addChild(child)
    const others = this.children.filter(one => one !== child)
    const minZIndex = others[index - 1]?._zIndex ?? Number.NEGATIVE_INFINITY
    const maxZIndex = others[index]?._zIndex ?? Number.POSITIVE_INFINITY
    child._zIndex = Math.min(Math.max(child._zIndex, minZIndex), maxZIndex)
    others.splice(index, 0, child)
    for (const one of others) one.arrival = ++this.arrivals
    this.unplace(child)
    this.place(child)
  }

  /** Takes the node out of the tree and keeps it usable. */
  removeFromParent(): void {
    const parent = this.parent
    if (!parent) return
    parent.unplace(this)
    this.parent = null
    this.refreshLife()
  }

  /** Drawing order among siblings; equal ones as they were added. */
  get zIndex(): number {
    return this._zIndex
  }
  set zIndex(value: number) {
    if (value === this._zIndex) return
    this._zIndex = value
    if (!this.parent) return
    this.parent.unplace(this)
    this.parent.place(this)
  }

  get siblingIndex(): number {
    return this.parent ? this.parent.children.indexOf(this) : -1
  }

  private place(child: Node): void {
    let index = this.children.length
    while (index > 0 && drawnAfter(this.children[index - 1]!, child)) index--
    this.children.splice(index, 0, child)
    this.view.addChildAt(child.view, this.drawn + index)
    this.childrenChanged()
  }

  private unplace(child: Node): void {
    this.children.splice(this.children.indexOf(child), 1)
    this.view.removeChild(child.view)
    this.childrenChanged()
  }

  /** Puts a PixiJS object of a component below the children. */
  attachView(view: Container): void {
    this.view.addChildAt(view, this.drawn)
    this.drawn++
  }

  detachView(view: Container): void {
    if (view.parent !== this.view) return
    this.view.removeChild(view)
    this.drawn--
  }

  /** The first child with this name. */
  child(name: string): Node | null {
    return this.children.find(one => one.name === name) ?? null
  }

  /** Follows a path of names such as "uiNode/closeBtn". */
  find(path: string): Node | null {
    let node: Node | null = this
    for (const name of path.split('/')) node = node?.child(name) ?? null
    return node
  }

  // Life

  get active(): boolean {
    return this._active
  }
  set active(value: boolean) {
    if (value === this._active) return
    this._active = value
    this.view.visible = value
    this.refreshLife()
    this.parent?.childrenChanged()
  }

  /** Brings the hooks of this node's components, and of all below, in line with the tree. */
  refreshLife(): void {
    life.refresh(this)
  }

  /** Destroys the node with all its children and components. */
  destroy(): void {
    if (!this.isValid) return
    this.removeFromParent()
    this.end()
  }

  destroyChildren(): void {
    for (const child of [...this.children]) child.destroy()
  }

  private end(): void {
    this.isValid = false
    stopTweens(this)
    for (const child of [...this.children]) child.end()
    for (const component of [...this.components]) this.endComponent(component)
    this.components.length = 0
    this.children.length = 0
    // The container isn't destroyed: it has nothing to free, and this way late writes to the node do no harm.
    this.view.removeChildren()
    // PixiJS keeps render groups for reuse. Unless this one is returned, all that was in it stays in memory.
    this.view.isRenderGroup = false
  }

  // Components

  addComponent<T extends Component>(type: ComponentType<T>): T {
    return this.attach(new type())
  }

  /** Adds a component that exists already, such as a singleton that makes its own node. */
  attach<T extends Component>(component: T): T {
    component.node = this
    this.components.push(component)
    if (this.isLive) this.refreshLife()
    return component
  }

  removeComponent(component: Component): void {
    const index = this.components.indexOf(component)
    if (index < 0) return
    this.components.splice(index, 1)
    this.endComponent(component)
  }

  private endComponent(component: Component): void {
    life.stop(component)
    component.isValid = false
    component.unscheduleAll()
    stopTweens(component)
    if (component.isLoaded) component.onDestroy()
  }

  getComponent<T extends Component>(type: ComponentType<T>): T | null {
    return (this.components.find(one => one instanceof type) as T | undefined) ?? null
  }

  /** The nearest component of this class on this node or on one above it. */
  getComponentInParents<T extends Component>(type: ComponentType<T>): T | null {
    return this.getComponent(type) ?? this.parent?.getComponentInParents(type) ?? null
  }

  /** The first component of this class on this node or anywhere below it. */
  getComponentInChildren<T extends Component>(type: ComponentType<T>): T | null {
    const own = this.getComponent(type)
    if (own) return own
    for (const child of this.children) {
      const found = child.getComponentInChildren(type)
      if (found) return found
    }
    return null
  }

  getComponentsInChildren<T extends Component>(type: ComponentType<T>, found: T[] = []): T[] {
    for (const one of this.components) if (one instanceof type) found.push(one)
    for (const child of this.children) child.getComponentsInChildren(type, found)
    return found
  }

  // Spaces

  /** A point of this node's space in the world, whose origin is the lower left corner of the screen. */
  toWorld(x = 0, y = 0): Point {
    let node: Node | null = this
    while (node) {
      const sx = x * node.scaleX
      const sy = y * node.scaleY
      const turn = (node._angle * Math.PI) / 180
      x = node.x + sx * Math.cos(turn) - sy * Math.sin(turn)
      y = node.y + sx * Math.sin(turn) + sy * Math.cos(turn)
      node = node.parent
    }
    return { x, y }
  }

  /** A point of the world in this node's space. */
  toLocal(x: number, y: number): Point {
    const outer = this.parent ? this.parent.toLocal(x, y) : { x, y }
    const dx = outer.x - this.x
    const dy = outer.y - this.y
    const turn = (-this._angle * Math.PI) / 180
    return {
      x: (dx * Math.cos(turn) - dy * Math.sin(turn)) / this.scaleX,
      y: (dx * Math.sin(turn) + dy * Math.cos(turn)) / this.scaleY,
    }
  }

  /** This node's rectangle in its own space. */
  get rect(): Rect {
    return {
      x: -this._anchorX * this._width,
      y: -this._anchorY * this._height,
      width: this._width,
      height: this._height,
    }
  }

  /** The upright rectangle of the world that holds this node's own. */
  get worldRect(): Rect {
    const { x, y, width, height } = this.rect
    const corners = [
      this.toWorld(x, y),
      this.toWorld(x + width, y),
      this.toWorld(x, y + height),
      this.toWorld(x + width, y + height),
    ]
    const left = Math.min(...corners.map(one => one.x))
    const bottom = Math.min(...corners.map(one => one.y))
    return {
      x: left,
      y: bottom,
      width: Math.max(...corners.map(one => one.x)) - left,
      height: Math.max(...corners.map(one => one.y)) - bottom,
    }
  }

  /** Whether a point of the world lies on this node, edges included. */
  contains(worldX: number, worldY: number): boolean {
    const { x, y } = this.toLocal(worldX, worldY)
    if (this.touchTest) return this.touchTest(x, y)
    const rect = this.rect
    return x >= rect.x && x <= rect.x + rect.width && y >= rect.y && y <= rect.y + rect.height
  }

  // Touches

  /** Listens to a touch. With `capture`, before the nodes below this one hear of it. */
  on(type: TouchType, callback: (touch: Touch) => void, context?: unknown, capture = false): void {
    this.events.on(type, callback, context, capture)
  }

  off(type: TouchType, callback?: (touch: Touch) => void, context?: unknown): void {
    this.events.off(type, callback, context)
  }

  emitTouch(type: TouchType, touch: Touch, capture: boolean): void {
    this.events.emit(type, [touch], capture)
  }

  /** Whether a touch can land on this node rather than on what lies below it. */
  get hearsTouches(): boolean {
    return this.events.has('touchstart') || this.events.has('touchend') || this.events.has('touchmove')
  }
}

function drawnAfter(a: Node, b: Node): boolean {
  return a.zIndex > b.zIndex || (a.zIndex === b.zIndex && a.arrival > b.arrival)
}
