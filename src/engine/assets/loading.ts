import type { Component } from '../Component'
import type { Node } from '../Node'
import type { Sheet } from './Sheet'

interface Wait {
  component: Component
  isWanted: () => boolean
}

/** Components that still wait for something they show. */
const waiting = new Set<Wait>()

/** Sheets that were drawn before their pixels were there. */
export const drawnEmpty = new Set<Sheet>()

/** Something that loads is hidden for this many seconds at most. Then soft marks replace missing pictures. */
const maxHiddenSeconds = 1.2

/**
 * Decides when something that opens can be seen, such as a window, a speech bubble or a list: once all that
 * it shows has been loaded. Components register what they are loading by `trackLoading`.
 */
export class LoadingGate {
  constructor(
    root: Node,
    private left = maxHiddenSeconds,
    private readonly isThere = () => !isLoading(root),
  ) {}

  /** Whether it can be seen. Asked in each frame, with the seconds since the last one. */
  isOpen(passed: number): boolean {
    this.left = this.isThere() ? 0 : this.left - passed
    return this.left <= 0
  }
}

/**
 * Registers that a component is loading something. Call the returned function when that has been loaded or
 * has failed. Once `isWanted` returns false, nobody waits for it any more.
 */
export function trackLoading(component: Component, isWanted = () => true): () => void {
  const wait = { component, isWanted }
  waiting.add(wait)
  return () => void waiting.delete(wait)
}

/** Whether everything in a part of the tree has been loaded, and no drawn sheet anywhere lacks its pixels. */
export function isFullyLoaded(root: Node, except?: Node | null): boolean {
  return drawnEmpty.size === 0 && !isLoading(root, except)
}

/** Whether something in a part of the tree waits for what it shows. */
export function isLoading(root: Node, except?: Node | null): boolean {
  return [...waiting].some(({ component: { isValid, node }, isWanted }) => {
    if (!isValid || !node.isLive || !isWanted()) return false
    return isWithin(node, root) && !(except && isWithin(node, except))
  })
}

function isWithin(node: Node, root: Node): boolean {
  for (let one: Node | null = node; one; one = one.parent) if (one === root) return true
  return false
}
