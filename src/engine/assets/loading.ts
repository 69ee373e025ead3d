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

/** What opens stays out of sight for this many seconds at most. Then soft marks stand for what is still to come. */
const longestUnseen = 1.2

/**
 * How everything opens, be it a window, somebody's words, a bar of buttons, a feast or a list: it is seen once all that
 * it shows is there. Whatever keeps it waiting says so by `trackLoading`.
 */
export class LoadingGate {
  constructor(
    root: Node,
    private left = longestUnseen,
    private readonly isThere = () => !isLoading(root),
  ) {}

  /** Whether it can be seen. Asked in each frame, with the seconds since the last one. */
  isOpen(passed: number): boolean {
    this.left = this.isThere() ? 0 : this.left - passed
    return this.left <= 0
  }
}

/**
 * Notes that a component waits for something it shows, until the returned function is called: it has come, or has
 * failed. What it no longer wants keeps nobody waiting.
 */
export function trackLoading(component: Component, isWanted = () => true): () => void {
  const wait = { component, isWanted }
  waiting.add(wait)
  return () => void waiting.delete(wait)
}

/** Whether everything that a part of the tree shows has come, and everything that has been drawn elsewhere. */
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
