import { Component } from '../../engine/Component'
import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import type { Label } from '../../engine/widgets/Label'
import type { RichText } from '../../engine/widgets/RichText'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { TimeUtils } from '../../framework/text/TimeUtils'
import { UIManager } from '../../framework/windows/UIManager'
import { buyGroup, isOpenChoice } from '../model/buying'
import { type Deal, groupDealFor } from '../model/deals'
import { type ShopItemInfo, valueFor } from '../model/types'
import { buttonFaceOf, type PriceButton } from '../panel/PriceButton'
import { fillCells } from '../panel/UIShopGroupItem'
import { ShopManager } from '../ShopManager'

/** The texts of a group besides its goods. */
export interface GroupWords {
  title: string
  /** The price that is crossed out, and how many tenths of it are left. */
  oldPrice: string
  discount: string
  limit: string
}

/** The price in tenths of the old one; the tables have 1 where it isn't reduced. */
const noDiscount = 1

export function offerTexts(
  shopType: number,
  index: number,
  { videos, watched, maxPurchases, left }: Deal,
): GroupWords {
  const row = ShopManager.Instance.getShopInfo(shopType)
  const tenths = row?.promotionText[index] || 0
  const isReduced = tenths > 0 && tenths !== noDiscount
  const isLong = videos > 1 && left > 0
  return {
    title: valueFor(row?.shopTitle, index) ?? '',
    oldPrice: isReduced ? `${row?.oldPrice[index] || 0}元` : '',
    discount: isReduced ? `限时${tenths}折` : '',
    limit: isLong
      ? `看${watched}/${videos}次可领取`
      : `限购${Number.isFinite(maxPurchases) ? left : maxPurchases}次`,
  }
}

/** Buys a group from its gift. Players who still have to choose an item are asked to. */
export function buyFromGift(shopType: number, index: number, group: ShopItemInfo[]): void {
  if (group.some(isOpenChoice)) UIManager.Instance.ShowTips('请点击加号，自选稀有道具~')
  else buyGroup(shopType, index, group, 'screen')
}

/** One of the groups of a gift. */
export class ShopGroupTemp extends Component {
  title!: Label
  contentNode!: Node
  prefab!: Prefab
  btnBuy!: PriceButton
  discount!: Node
  zhekouLabel!: Label
  discountPrice!: Label
  surplusShopNums!: Label
  time!: RichText

  private shopType = 0
  private shopIndex = 0
  private data: ShopItemInfo[] = []

  override onEnable(): void {
    EventMonitor.Instance.on(GameEvent.OnMainUpdate, this.onMainUpdate, this)
  }

  override onDisable(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  SetShopType(shopType: number): void {
    this.shopType = shopType
  }

  SetData(group: ShopItemInfo[], shopIndex: number): void {
    this.data = group
    this.shopIndex = shopIndex
    fillCells(this.contentNode, this.prefab, group, (cell, goods) => cell.SetData1(goods))
    this.refreshBtnState()
  }

  refreshBtnState(): void {
    const deal = groupDealFor(this.shopType, this.shopIndex)
    const words = offerTexts(this.shopType, this.shopIndex, deal)
    this.title.text = words.title
    this.discountPrice.text = words.oldPrice
    this.discountPrice.node.parent!.active = words.oldPrice !== ''
    this.zhekouLabel.text = words.discount
    this.discount.active = words.discount !== ''
    this.surplusShopNums.text = words.limit
    this.btnBuy.paint(deal.isForSale ? buttonFaceOf(deal) : { text: '已售罄' })
    this.onMainUpdate()
  }

  onMainUpdate(): void {
    const seconds = ShopManager.Instance.getShopRefreshTimeByType(this.shopType) ?? 0
    this.time.text = seconds > 0 ? TimeUtils.cdTimeToString(seconds) : ''
  }

  OnBtnBuyGift(): void {
    buyFromGift(this.shopType, this.shopIndex, this.data)
  }
}
