import type { Component, ComponentType } from '../../engine/Component'
import type { Node, Point } from '../../engine/Node'

/** Finds components, and converts points from one node's space into another's. */
export class ConfigInterface {
  /**
   * The node's component of a class. One that is looked for by name carries it as `static typeName`: built files
   * have short names for classes.
   */
  static getComp<T extends Component>(node: Node, type: ComponentType<T> | string): T | null {
    if (typeof type !== 'string') return node.getComponent(type)
    const found = node.components.find(one => (one.constructor as { typeName?: string }).typeName === type)
    return (found as T | undefined) ?? null
  }

  static getCompInChild<T extends Component>(node: Node, type: ComponentType<T>): T | null {
    return node.getComponentInChildren(type)
  }

  static getCompsInChild<T extends Component>(node: Node, type: ComponentType<T>): T[] {
    return node.getComponentsInChildren(type)
  }

  /** Converts a point from one node's space into another's. */
  static convertNodeToWorld(from: Node, to: Node, { x, y }: Point = { x: 0, y: 0 }): Point {
    const world = from.toWorld(x, y)
    return to.toLocal(world.x, world.y)
  }
}
