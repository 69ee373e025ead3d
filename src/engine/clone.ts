import type { Component } from './Component'
import { Node } from './Node'

const nodeFields = [
  'x',
  'y',
  'width',
  'height',
  'anchorX',
  'anchorY',
  'scaleX',
  'scaleY',
  'angle',
  'opacity',
  'color',
  'active',
  'zIndex',
] as const

/** A copy of a node as it stands now, with all below it and the looks of its components. */
export function clone(node: Node): Node {
  const copy = new Node(node.name)
  for (const field of nodeFields) Reflect.set(copy, field, node[field])
  for (const component of node.components) copyComponent(component, copy)
  for (const child of node.children) copy.addChild(clone(child))
  return copy
}

function copyComponent(component: Component, node: Node): void {
  const type = component.constructor as typeof Component
  const copy = node.addComponent(type)
  for (const field of type.copied) Reflect.set(copy, field, Reflect.get(component, field))
}
