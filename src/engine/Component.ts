import type { Node } from './Node'
import { type TimerCallback, timers } from './timers'

/**
 * A behaviour on a node. Its hooks run in this order: `onLoad` once when the node first joins an active tree,
 * `onEnable` each time it becomes active, `start` before the first frame, `update` every frame, `onDisable`,
 * `onDestroy`. Its timers stand still while it is inactive and end with it.
 */
export class Component {
  /** Components with a lower order load and start before the others that join with them. */
  static order = 0
  /** Names of the fields that `clone` copies. */
  static copied: readonly string[] = []

  /** The node that carries this component. */
  node!: Node
  /** False once the component or its node has been destroyed. */
  isValid = true
  /** True from `onLoad` on. */
  isLoaded = false
  isStarted = false
  /** True between `onEnable` and `onDisable`. */
  isRunning = false
  private _enabled = true

  onLoad(): void {}
  onEnable(): void {}
  start(): void {}
  /** Called every frame with the time since the last one, in seconds, however long that was. */
  update(_dt: number): void {}
  onDisable(): void {}
  onDestroy(): void {}
  /** The node's size, anchor or colour has changed, or this component has been switched on or off. */
  onNodeChange(): void {}
  /** A child of the node has come, gone, moved in order, been shown or hidden, or changed its size. */
  onChildrenChange(): void {}

  /** False switches this component off, with what it draws itself, but not the node and its children. */
  get enabled(): boolean {
    return this._enabled
  }
  set enabled(value: boolean) {
    if (value === this._enabled) return
    this._enabled = value
    if (!this.node) return
    if (this.node.isLive) this.node.refreshLife()
    this.onNodeChange()
  }

  getComponent<T extends Component>(type: ComponentType<T>): T | null {
    return this.node.getComponent(type)
  }

  /** Calls back every `interval` seconds, at most once a frame; an interval of 0 means every frame. */
  schedule(callback: TimerCallback, interval = 0, times = Infinity): void {
    timers.add(this, callback, interval, times)
  }

  /** Calls back once after `delay` seconds; without a delay, on the next frame. */
  scheduleOnce(callback: TimerCallback, delay = 0): void {
    timers.add(this, callback, delay, 1)
  }

  unschedule(callback: TimerCallback): void {
    timers.remove(this, callback)
  }

  unscheduleAll(): void {
    timers.remove(this)
  }

  /** Takes this component off its node. */
  destroy(): void {
    if (this.isValid) this.node.removeComponent(this)
  }
}

export type ComponentType<T extends Component = Component> = (new () => T) &
  Pick<typeof Component, 'order' | 'copied'>
