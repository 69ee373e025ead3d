import type { Prefab } from '../../engine/assets/types'
import { Component } from '../../engine/Component'
import type { Node } from '../../engine/Node'
import type { Label } from '../../engine/widgets/Label'
import { Sprite } from '../../engine/widgets/Sprite'
import { UIManager } from '../../framework/windows/UIManager'
import { buyGroup, isOpenChoice } from '../model/buying'
import { type Deal, groupDealFor } from '../model/deals'
import { BuyState, type ShopItemInfo, ShopType } from '../model/types'
import { buttonFaceOf, type PriceButton } from './PriceButton'
import { UIShopItem } from './UIShopItem'

/** A group of goods that is bought whole, as a page of its shelf. */
export class UIShopGroupItem extends Component {
  contentNode!: Node
  prefab!: Prefab
  btnBuy!: PriceButton
  /** What the player still has to do, or how often it can be bought. */
  labVedioNum!: Label
  /** One step for each video. */
  steps!: Node

  private shopType = 0
  private shopIndex = 0
  private data: ShopItemInfo[] = []

  SetShopType(shopType: number): void {
    this.shopType = shopType
  }

  SetData(group: ShopItemInfo[], index: number): void {
    this.data = group
    this.shopIndex = index
    fillCells(this.contentNode, this.prefab, group, (cell, goods) => cell.SetData1(goods))
    const deal = groupDealFor(this.shopType, index)
    this.showSteps(deal)
    this.btnBuy.paint(
      deal.isForSale ? buttonFaceOf(deal) : { text: deal.kind === BuyState.RMB ? '已售罄' : '已领取' },
    )
    // `SelectGift` has a gift for everybody, so its groups for money are hidden.
    this.node.active = this.shopType !== ShopType.SelectGift || deal.kind !== BuyState.RMB
  }

  private showSteps({ videos, watched, left, isForSale }: Deal): void {
    const isLong = isForSale && videos > 1
    this.labVedioNum.text = isLong ? `看${watched}/${videos}次可领取` : `限购${left}次`
    this.steps.active = isLong
    for (const [index, step] of this.steps.children.entries()) {
      step.active = index < videos
      step.getComponent(Sprite)!.frame = `prefabs:shop/${index < watched ? 'step_done' : 'step'}`
    }
  }

  OnBtnBuyGift(): void {
    if (this.data.some(isOpenChoice)) UIManager.Instance.ShowTips('请点击加号，自选稀有道具~')
    else buyGroup(this.shopType, this.shopIndex, this.data, 'shop')
  }
}

/** Shows a cell for each of the goods, and hides those that are left over. */
export function fillCells(
  row: Node,
  prefab: Prefab,
  goods: ShopItemInfo[],
  fill: (cell: UIShopItem, goods: ShopItemInfo) => void,
): void {
  while (row.children.length < goods.length) row.addChild(prefab.create())
  for (const [index, cell] of row.children.entries()) {
    const one = goods[index]
    cell.active = one !== undefined
    if (one) fill(cell.getComponent(UIShopItem)!, one)
  }
}
