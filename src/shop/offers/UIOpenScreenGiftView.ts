import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { screen } from '../../engine/screen'
import type { ScrollView } from '../../engine/widgets/ScrollView'
import type { Sprite } from '../../engine/widgets/Sprite'
import { gameNow } from '../../framework/gameClock'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { groupDealFor } from '../model/deals'
import type { ScreenGiftParam } from '../model/ScreenGifts'
import { buttonFaceOf } from '../panel/PriceButton'
import { ShopManager } from '../ShopManager'
import { leftText } from './leftText'
import type { OfferCard } from './OfferCard'
import { buyFromGift, offerTexts, ShopGroupTemp } from './ShopGroupTemp'

/** Where the list hangs below the window for energy, from the middle of the screen. */
const belowEnergy = 400
const [rowHeight, gap] = [246, 12]
/** The window around a list of this many rows. */
const frameOf = (rows: number) => ({ list: rows * (rowHeight + gap) - gap, padding: 150 })
const maxRows = 3

/** Offers a gift that comes to the player: groups one below the other, or a single one by itself. */
export class UIOpenScreenGiftView extends UIBase<ScreenGiftParam> {
  mask!: Node
  /** The window of a list; what stands beside the list hides when it hangs below another window. */
  frame!: Node
  paper!: Node
  bg!: Sprite
  list!: ScrollView
  item!: Prefab
  singleGroup!: OfferCard

  private shopType = 0
  private data: ScreenGiftParam = {}
  private isFilled = false

  override onLoad(): void {
    this.UIType = UIType.Dialog + 10
    this.isPlayAnim = true
    EventMonitor.Instance.on(GameEvent.RefreshShopInfo, this.onRefreshShopInfo, this)
    EventMonitor.Instance.on(GameEvent.PaymentsChanged, this.onRefreshShopInfo, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  /** The window keeps its first gift until it is closed. */
  override Show(data: ScreenGiftParam = {}): void {
    super.Show(data)
    if (this.isFilled) return
    this.isFilled = true
    this.data = data
    this.shopType = data.shopType || (data.uiType ? 0 : ShopManager.Instance.getCurScreenShopType(1))
    const isLost = data.isInStrength && !UIManager.Instance.FindWindow(WindowID.UIStrengthInfoView)
    if (!this.shopType || isLost) {
      UIManager.Instance.DestroyWindow(WindowID.UIOpenScreenGiftView)
      return
    }
    this.frame.active = !data.uiType
    this.singleGroup.node.active = !!data.uiType
    if (data.uiType) this.showSingle()
    else this.showList()
  }

  private onRefreshShopInfo(_event: string, shopType = 0): void {
    if (shopType !== 0 && shopType !== this.shopType) return
    if (this.data.uiType) this.drawSingle()
    else for (const cell of this.list.content.getComponentsInChildren(ShopGroupTemp)) cell.refreshBtnState()
  }

  // Groups one below the other

  /** The groups that the player may still buy, each by its index in the gift. */
  private showList(): void {
    const shop = ShopManager.Instance
    const open = shop.checkLifeTimes(this.shopType)
    const groups = shop.groupsOf(this.shopType)
    const forSale = [...groups.keys()].filter(index => open?.[index] !== false)
    const { content, node } = this.list
    for (const [row, index] of forSale.entries()) {
      const cell = this.item.create()
      cell.setPosition(0, -row * (rowHeight + gap) - rowHeight / 2)
      content.addChild(cell)
      const group = cell.getComponent(ShopGroupTemp)!
      group.SetShopType(this.shopType)
      group.SetData(groups[index]!, index)
    }
    const { list, padding } = frameOf(forSale.length)
    content.height = list
    if (this.data.isInStrength) {
      this.hangBelow()
      return
    }
    const height = Math.min(list, frameOf(maxRows).list)
    // With room for the shadow of the last row.
    node.height = height + 10
    this.paper.height = height + padding
    this.frame.y = (height + padding) / 2 - 100
    const icon = ConfigManager.Instance.getDataByID('showLB', this.shopType)?.bgIcon
    if (icon) this.bg.frame = `atlas:showLB/bgIcon/${icon}`
  }

  private hangBelow(): void {
    // Whatever opens later, such as the gift for diamonds, covers both windows.
    this.UIType = UIType.Dialog
    for (const part of [this.mask, ...this.frame.children]) part.active = part === this.list.node
    this.frame.y = 0
    this.list.node.y = -belowEnergy
    this.list.node.height = screen.height / 2 - belowEnergy
  }

  // A single one

  private showSingle(): void {
    this.singleGroup.onBuy = () => this.buySingle()
    this.drawSingle()
    this.schedule(() => this.singleGroup.showTime(leftText(this.shopType)), 1)
  }

  private drawSingle(): void {
    const { shopType } = this
    const deal = groupDealFor(shopType, 0)
    const { title, oldPrice, discount, limit } = offerTexts(shopType, 0, deal)
    this.singleGroup.show(
      {
        title,
        goods: ShopManager.Instance.groupsOf(shopType)[0] ?? [],
        face: deal.isForSale ? buttonFaceOf(deal) : { text: '明天再来' },
        time: leftText(shopType),
        line: oldPrice && `原价:${oldPrice}`,
        discount,
        limit,
        videos: { all: deal.videos, watched: deal.watched },
      },
      (cell, goods) => cell.SetData1(goods),
    )
  }

  private buySingle(): void {
    const { endTime } = ConfigManager.Instance.getDataByID('showLB', this.shopType) ?? {}
    if (endTime && gameNow() > ConfigUtils.getTimeWithFormatString(endTime)) {
      UIManager.Instance.ShowTips('礼包活动时间已结束!')
      return
    }
    buyFromGift(this.shopType, 0, ShopManager.Instance.groupsOf(this.shopType)[0] ?? [])
  }

  OnCloseBtnClicked(): void {
    if (!this.isOpen) return
    this.PlayClickAudio()
    this.data.callFunc?.()
    UIManager.Instance.DestroyWindow(WindowID.UIOpenScreenGiftView)
  }
}
