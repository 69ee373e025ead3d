import { Prefab } from '../../engine/assets/types'
import { clone } from '../../engine/clone'
import type { Node } from '../../engine/Node'

/** What a list copies its rows from: a <template> of the layout, or a node that already looks as they should. */
export type Template = Prefab | Node

export function copyOf(template: Template): Node {
  return template instanceof Prefab ? template.create() : clone(template)
}
