import { UserManager } from '../../data/UserManager'
import type { Node } from '../../engine/Node'
import type { Label } from '../../engine/widgets/Label'
import type { DCList } from '../../framework/list/DCList'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { RedManager } from '../../framework/registers/RedManager'
import { withCommas } from '../../framework/text/withCommas'
import type { TextButton } from '../../framework/widgets/buttons'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { beingPaidText } from '../../rewards/purchase'
import { GrowthfundManager } from '../GrowthfundManager'
import { GrowthFundItem } from './GrowthFundItem'

/** How many rungs are in sight before the list has to move. */
const rungsInSight = 5
/** Once the fund is bought, the list also gets the room of the sale. */
const rooms = { onSale: { y: -110, height: 812 }, bought: { y: -174, height: 940 } }

/** The ladder of the growth fund, and the way to buy it. */
export class UIGrowthFundView extends UIBase {
  list!: DCList
  /** All that belongs to the purchase. */
  sale: Node[] = []
  payBtn!: TextButton
  total!: Label

  override onLoad(): void {
    this.UIType = UIType.Dialog
    const events = EventMonitor.Instance
    events.on(GameEvent.PayGrowthFund, this.draw, this)
    events.on(GameEvent.PaymentsChanged, this.showPrice, this)
    events.on(
      GameEvent.RefreshScrollList,
      (_event, { msg }) => msg === 'growthFund' && this.scrollToNext(),
      this,
    )
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
    RedManager.Instance.RefreshCurRedShow('growthfund')
  }

  override Show(): void {
    super.Show()
    RedManager.Instance.markSeen('growthfund')
    this.total.text = `共${withCommas(GrowthfundManager.Instance.offer.diamonds)}钻石`
    this.showPrice()
    this.draw()
  }

  private showPrice(): void {
    const fund = GrowthfundManager.Instance
    this.payBtn.text = fund.isBeingPaid() ? beingPaidText : `${fund.offer.price}元`
  }

  private draw(): void {
    const fund = GrowthfundManager.Instance
    const isBought = fund.judgeIsPay()
    for (const node of this.sale) node.active = !isBought
    Object.assign(this.list.node, isBought ? rooms.bought : rooms.onSale)
    this.list.numItems = [fund.rungs.length]
    this.list.refreshList()
    this.scrollToNext()
  }

  onRender(index: number, _group: number, list: DCList): void {
    list.getItemRootComponet(GrowthFundItem, index)?.init(GrowthfundManager.Instance.rungs[index]!)
  }

  /** Shows what can be claimed, or else what comes next. */
  private scrollToNext(): void {
    const fund = GrowthfundManager.Instance
    const { rungs } = fund
    if (fund.judgeIsPay()) {
      const due = rungs.findIndex(rung => fund.isDue(rung))
      if (due >= 0) this.list.scrollToItem(due, 0.5)
      return
    }
    const next = rungs.findIndex(({ level }) => level > UserManager.Instance.getLevel())
    if (next > rungsInSight) this.list.scrollToItem(next - rungsInSight, 0.5)
  }

  onPayClick(): void {
    if (!this.takesTaps) return
    this.PlayClickAudio()
    GrowthfundManager.Instance.buy()
  }

  onCloseBtnClick(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIGrowthfundView)
  }
}
