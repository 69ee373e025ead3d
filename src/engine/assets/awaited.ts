import type { Component } from '../Component'
import type { Node } from '../Node'
import type { Sheet } from './Sheet'

/** Components that wait for something they show, and for how many things. */
const waiting = new Map<Component, number>()

/** Sheets that have been drawn before their pixels were there. */
export const drawnEmpty = new Set<Sheet>()

/** Notes that a component waits for something it shows, until the answer is called: it has come, or has failed. */
export function awaits(component: Component): () => void {
  waiting.set(component, (waiting.get(component) ?? 0) + 1)
  return () => {
    const left = (waiting.get(component) ?? 0) - 1
    if (left > 0) waiting.set(component, left)
    else waiting.delete(component)
  }
}

/** Whether everything has come that is to be seen in a part of the tree, and what has been drawn beside it. */
export function isWhole(root: Node): boolean {
  return drawnEmpty.size === 0 && !awaitsSome(root)
}

/** Whether something in a part of the tree waits for what it shows. */
export function awaitsSome(root: Node): boolean {
  return [...waiting.keys()].some(({ isValid, node }) => isValid && node.isLive && isWithin(node, root))
}

function isWithin(node: Node, root: Node): boolean {
  for (let one: Node | null = node; one; one = one.parent) if (one === root) return true
  return false
}
