import type { RowId } from '../../framework/tables/ConfigManager'
import { UIActiveShopView } from './UIActiveShopView'

/** The point shop in its Christmas frames. It has no window id: whoever shows its layout calls `Show`. */
export class UIChrismasActiveShopView extends UIActiveShopView {
  override Show(data?: { activeId: RowId }): void {
    super.Show(data)
    for (const [index, { title, node, board }] of this.tiers.entries()) {
      title.text = `圣诞兑换-${index + 1}阶段`
      // The frame is drawn at twice its size.
      board.child('frame')!.height = node.height / 2
    }
  }

  protected override close(): void {
    this.Close()
  }
}
