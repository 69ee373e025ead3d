import { Component } from '../../engine/Component'
import type { Node } from '../../engine/Node'

/**
 * Base of the rows and titles of a `DCList`. Its parts stand in the list while it is shown, but its own node never
 * joins the screen, so the hooks and timers of a component don't run: `addEvent` and `removeEvent` take their
 * place. The parts keep their looks when the row is used again for another index.
 */
export class DCItemBase extends Component {
  /** The row or title that is shown; -1 while it waits to be used again. */
  index = -1
  /** False for a title. */
  isItem = true
  /** The content of the list, while this row stands in it. */
  content: Node | null = null

  /** Rows take what they need to draw themselves. */
  init(..._data: never[]): void {}

  /** The row is being shown. Titles hear neither of this nor of the end. */
  addEvent(): void {}

  /** The row has been hidden, or the list is going. */
  removeEvent(): void {}

  getItemChildByName(name: string): Node | null {
    if (this.index < 0 || !this.content) return null
    return this.content.child(partName(name, this.isItem, this.index))
  }
}

/** What a part of a row or title is called while it is shown. */
export function partName(name: string, isItem: boolean, index: number): string {
  return `${name}_${isItem ? 'item' : 'title'}_${index}`
}
