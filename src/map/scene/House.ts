import type { Node, Point } from '../../engine/Node'
import { HouseType } from '../../world/GameConstant'

/** What a house needs to know of all that belongs to it. */
interface Part {
  readonly node: Node
  readonly itemType: HouseType
  readonly isRunning: boolean
  /** Whether all pictures that are needed now have come. */
  readonly isWhole: boolean
  refreshFading(): void
}

/** All that stands in one place, built at once or bit by bit. Near views show rooms in place of the front. */
export class House {
  readonly parts: Part[] = []

  constructor(
    readonly name: string,
    /** Whether its rooms are shown. */
    public isOpen: boolean,
  ) {}

  /** Where it stands: the place of its first part, after which it is named. */
  get foot(): Point {
    return this.parts.find(({ node }) => node.name === this.name)!.node
  }

  /** A front hides its rooms. Some houses have none. */
  get isClosed(): boolean {
    return (
      !this.isOpen && this.parts.some(({ itemType, isRunning }) => itemType === HouseType.Roof && isRunning)
    )
  }

  /** Opens or closes it as a whole, once everything that will be seen then is there. */
  turn(isOpen: boolean): void {
    if (isOpen === this.isOpen) return
    const side = isOpen ? HouseType.Room : HouseType.Roof
    if (this.parts.some(({ itemType, isWhole }) => itemType === side && !isWhole)) return
    this.isOpen = isOpen
    for (const part of this.parts) part.refreshFading()
  }
}
