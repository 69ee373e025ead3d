import type { Node } from '../../engine/Node'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import type { ShelfList } from './ShelfList'

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    /** The place whose shelves it shows. */
    [WindowID.UITodayBenefitsView]: number
  }
}

/** The room for a shelf, and how many are in sight at most. The list scrolls to the others. */
const [rowHeight, maxRows] = [406, 3]

/** What the day brings: some shelves of the shop, in a window that is as high as they are. */
export class UITodayBenefitsView extends UIBase<number> {
  paper!: Node
  list!: ShelfList
  title!: Node
  btnClose!: Node

  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  override Show(place?: number): void {
    super.Show(place)
    this.OnShow = () => {
      this.list.isSettled = true
    }
    this.list.fill(place)
    this.fit(Math.min(Math.max(this.list.count, 1), maxRows))
  }

  private fit(rows: number): void {
    const height = rowHeight * rows
    const top = height / 2 - (rows > 1 ? 150 : 0)
    this.list.node.height = height
    this.list.node.y = top
    this.paper.height = height + 78
    this.paper.y = top + 48
    this.title.y = top + 40
    this.btnClose.setPosition(270, top + 40)
  }

  onCloseClick(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UITodayBenefitsView)
  }
}
