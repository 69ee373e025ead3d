import { Component } from './Component'
import { forEachSafely } from './forEachSafely'
import type { Node } from './Node'

/** Runs the hooks of components as their nodes join, leave, show and hide, and once a frame. */
class Life {
  /** The node that everything on the screen hangs below. */
  root: Node | null = null
  private starting: Component[] = []
  private readonly updating = new Set<Component>()
  /** Components whose first hooks are under way; a change made by one of those hooks leaves them alone. */
  private readonly joining = new Set<Component>()

  /** Brings `isLive` and the components below `node` in line with the tree as it stands. */
  refresh(node: Node): void {
    const joined: Component[] = []
    const left: Component[] = []
    this.collect(node, node === this.root || (node.parent?.isLive ?? false), joined, left)
    forEachSafely(left, component => this.stop(component))
    if (joined.length === 0) return
    joined.sort(byOrder)
    for (const component of joined) this.joining.add(component)
    const load = (component: Component) => {
      if (component.isLoaded || !component.isValid) return
      component.isLoaded = true
      component.onLoad()
    }
    const run = (component: Component) => {
      this.joining.delete(component)
      this.run(component)
    }
    forEachSafely([load, run], hook => forEachSafely(joined, hook))
  }

  private collect(node: Node, parentLive: boolean, joined: Component[], left: Component[]): void {
    const live = parentLive && node.active
    const changed = live !== node.isLive
    node.isLive = live
    for (const component of node.components) {
      const runs = live && component.enabled
      if (runs === component.isRunning || this.joining.has(component)) continue
      if (runs) joined.push(component)
      else left.push(component)
    }
    if (!changed) return
    for (const child of node.children) this.collect(child, live, joined, left)
  }

  private run(component: Component): void {
    // An earlier hook of the same change may have hidden or destroyed it.
    if (component.isRunning || !component.isValid || !component.enabled || !component.node.isLive) return
    component.isRunning = true
    if (!component.isStarted) this.starting.push(component)
    if (component.update !== Component.prototype.update) this.updating.add(component)
    component.onEnable()
  }

  stop(component: Component): void {
    if (!component.isRunning) return
    component.isRunning = false
    this.updating.delete(component)
    component.onDisable()
  }

  /** Calls the first hooks of those that have joined since the last frame. */
  start(): void {
    while (this.starting.length > 0) {
      const starting = this.starting.sort(byOrder)
      this.starting = []
      forEachSafely(starting, component => {
        if (component.isStarted || !component.isRunning) return
        component.isStarted = true
        component.start()
      })
    }
  }

  update(dt: number): void {
    forEachSafely([...this.updating], component => {
      if (component.isRunning && component.isStarted) component.update(dt)
    })
  }
}

function byOrder(a: Component, b: Component): number {
  return (a.constructor as typeof Component).order - (b.constructor as typeof Component).order
}

export const life = new Life()
