import { Component } from '../../engine/Component'
import type { Node } from '../../engine/Node'

/**
 * Base of the rows and titles of a `DCList`. Only the children of its node are put into the list. The node
 * itself never joins the scene, so component hooks and timers don't run: `addEvent` and `removeEvent` take
 * their place. The children keep their state when the row is reused for another index.
 */
export class DCItemBase extends Component {
  /** Index of the row or title that it shows; -1 while it waits in the pool. */
  index = -1
  /** False for a title. */
  isItem = true
  /** The content node of the list while this row is shown. */
  content: Node | null = null

  /** Takes the data that the row shows. */
  init(..._data: never[]): void {}

  /** Called when the row is shown. Titles get neither this call nor `removeEvent`. */
  addEvent(): void {}

  /** Called when the row has been hidden or the list is destroyed. */
  removeEvent(): void {}

  getItemChildByName(name: string): Node | null {
    if (this.index < 0 || !this.content) return null
    return this.content.child(partName(name, this.isItem, this.index))
  }
}

/** Name of a row's or title's child node while it is in the list. */
export function partName(name: string, isItem: boolean, index: number): string {
  return `${name}_${isItem ? 'item' : 'title'}_${index}`
}
