import type { Prefab } from '../../engine/assets/types'
import { Component } from '../../engine/Component'
import type { Node } from '../../engine/Node'
import type { Label } from '../../engine/widgets/Label'
import type { RichText } from '../../engine/widgets/RichText'
import type { Sprite } from '../../engine/widgets/Sprite'
import { ActionUtils } from '../../framework/acts/ActionUtils'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { DropTpye } from '../../framework/tables/LevelUtils'
import { withCommas } from '../../framework/text/withCommas'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { FurnitureSkinManager } from '../../looks/FurnitureSkinManager'
import { isOwned, rewardKind } from '../../rewards/kinds'
import { byQualitySetPic, getName, judgeIsCanPreview, setImg1, showTipWindiow } from '../../rewards/pictures'
import { buyGoods, fliesToCounter, isOpenChoice, resolveChoice } from '../model/buying'
import { type Deal, dealFor, discountOf, isLockedSlot } from '../model/deals'
import { BuyState, type ShopItemInfo } from '../model/types'
import { ShopManager } from '../ShopManager'
import { type ButtonFace, buttonFaceOf, type PriceButton } from './PriceButton'

declare module '../../framework/windows/payloads' {
  interface EventPayloads {
    /** The item that the player has chosen; none if the window was closed without a choice. */
    [GameEvent.SelectItemFinish]: [choice?: [itemId: number, count: number]]
  }
}

const tones = ['gold', 'blue', 'pink', 'purple', 'green']
const toneOfKind: Partial<Record<DropTpye, string>> = {
  [DropTpye.Coin]: 'gold',
  [DropTpye.Diamonds]: 'blue',
  [DropTpye.Strength]: 'green',
  [DropTpye.choice]: 'gold',
}
const number = (text: string | number) => `<color=#d0521f>${text}</color>`

/** Goods on a shelf, or one of the things in a gift: it shows them and, on a shelf, sells them. */
export class UIShopItem extends Component {
  itemSprite!: Sprite
  itemNum!: Label
  /** Without it the goods have no name, as in a gift. */
  title: Label | null = null
  /** The tile below the picture. */
  normalBg: Sprite | null = null
  info: Node | null = null
  /** Shows that another item can be chosen. */
  qiehuanBtn: Node | null = null
  btnBuy: PriceButton | null = null
  left: RichText | null = null
  discountImg: Node | null = null
  discount: Label | null = null
  badge: Prefab | null = null
  /** The number on the badge. */
  surplusCount: Label | null = null

  private shopType = 0
  private shopIndex = 0
  private recordData!: ShopItemInfo
  private isOpenChoiceView = false

  override onLoad(): void {
    EventMonitor.Instance.on(GameEvent.SelectItemFinish, this.OnEventSelectItemFinish, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  SetShopType(shopType: number): void {
    this.shopType = shopType
  }

  /** Shows goods on a shelf, with their price. */
  SetData(goods: ShopItemInfo, index: number): void {
    this.shopIndex = index
    this.draw(goods, `x${goods.Num}`)
    const deal = dealFor(this.shopType, index, goods)
    this.showLimit(deal, goods)
    const face: ButtonFace = deal.isForSale ? buttonFaceOf(deal) : { text: reasonOf(goods) }
    const hasBadge = this.showSurplus(deal, face)
    this.btnBuy?.paint(hasBadge ? { ...face, isHot: false } : face)
    this.itemSprite.grey = !deal.isForSale && !isLockedSlot(goods)
    this.itemSprite.node.opacity = this.itemSprite.grey ? 150 : 255
  }

  /** Shows goods in a group, which is sold whole. */
  SetData1(goods: ShopItemInfo): void {
    this.draw(goods, `x${goods.Num}`)
  }

  /** Shows goods in a gift. */
  SetData2(goods: ShopItemInfo): void {
    this.draw(goods, `+${goods.Num}`)
  }

  private draw(goods: ShopItemInfo, count: string): void {
    this.recordData = goods
    const { itemSprite, itemNum, info, qiehuanBtn, title } = this
    const shown = isOpenChoice(goods) ? goods : resolveChoice(goods)
    const isSlot = isLockedSlot(goods)
    const quality = setImg1(
      isSlot ? DropTpye.choice : shown.itemType,
      isSlot ? undefined : shown.itemId,
      itemSprite.node,
      { MLAid: goods.MLAId },
    )
    this.showGround(shown, quality)
    // A name such as "100金币" says it already.
    const isNamed = title && !rewardKind(shown.itemType)?.things
    itemNum.text = shown.Num > 1 && !isNamed ? count.replace(`${goods.Num}`, `${shown.Num}`) : ''
    if (title) title.text = nameOf(shown)
    const isChoice = goods.itemType === DropTpye.choice
    if (info) info.active = isChoice || (!isSlot && judgeIsCanPreview(goods.itemType))
    if (qiehuanBtn) qiehuanBtn.active = isChoice && !isOpenChoice(goods)
  }

  private showGround({ itemType, itemId }: ShopItemInfo, quality: number): void {
    if (!this.normalBg) return
    if (quality > 0) byQualitySetPic(quality, this.normalBg.node)
    else {
      const tone = toneOfKind[itemType] ?? tones[Math.floor(Number(itemId) / 100) % tones.length]
      this.normalBg.frame = `prefabs:shop/tile_${tone}`
    }
  }

  private showLimit({ left, maxPurchases, isForSale }: Deal, goods: ShopItemInfo): void {
    const limit = Number.isFinite(maxPurchases) ? `剩余${number(left)}次` : ''
    // The button already says why these goods aren't sold.
    const isSaid = !isForSale && (isLockedSlot(goods) || isOwned(goods))
    if (this.left) this.left.text = isSaid ? '' : isPlaceless(goods) ? '建好后可更换' : limit
    const percent = discountOf(this.shopType, this.shopIndex)
    if (this.discountImg) this.discountImg.active = percent !== 100
    if (this.discount) this.discount.text = `${percent}%`
  }

  /** For gifts of the day, a badge takes the place of the red dot and of the line with the number left. */
  private showSurplus({ left, maxPurchases, isForSale }: Deal, { isHot }: ButtonFace): boolean {
    const isBadged = isForToday(this.shopType) && Number.isFinite(maxPurchases)
    if (!isBadged) return false
    if (!this.surplusCount) this.node.addChild(this.badge!.create())
    const badge = this.surplusCount!.node.parent!
    badge.active = isForSale
    this.surplusCount!.text = `${left}`
    this.left!.text = ''
    if (isHot) ActionUtils.redPointAction(badge)
    return true
  }

  // Taps

  /** Lets the player choose, or opens a slot for a look. Other goods show more of themselves. */
  onItemClick(): void {
    const { recordData: goods, itemSprite, shopIndex: index } = this
    const ui = UIManager.Instance
    if (goods.itemType === DropTpye.choice) {
      EventMonitor.Instance.Dispach(GameEvent.StopAutoScroll)
      this.isOpenChoiceView = true
      const { choices = [] } = goods
      ui.ShowWindow(WindowID.UIChoiceItemView, { wordPos: itemSprite.node.toWorld(), choices })
    } else if (isLockedSlot(goods)) {
      EventMonitor.Instance.Dispach(GameEvent.StopAutoScroll)
      ui.ShowWindow(WindowID.UISkinSelectView, { type: 0, prices: goods.prices ?? 0, index })
    } else {
      this.onBtnShowItemDetail()
    }
  }

  private OnEventSelectItemFinish(_event: string, choice?: [number, number]): void {
    if (!this.isOpenChoiceView) return
    this.isOpenChoiceView = false
    if (!choice) return
    this.recordData.replacePropId = String(choice[0])
    this.draw(this.recordData, `x${this.recordData.Num}`)
  }

  onBtnShowItemDetail(): void {
    const { itemType, itemId = 0 } = this.recordData
    if (UIManager.Instance.FindWindow(WindowID.UINewGuideView)) return
    if (itemType === DropTpye.choice) {
      const desc = '点击加号进行选择，可在礼包中放入任意一种道具选中道具后自动关闭弹窗~'
      UIManager.Instance.ShowWindow(WindowID.UIComTipsView, { desc, isSingleBtn: true })
    } else {
      showTipWindiow(itemType, itemId, 1)
    }
  }

  onBtnBuyClick(): void {
    const { recordData: goods, shopType, shopIndex: index } = this
    const deal = dealFor(shopType, index, goods)
    if (!deal.isForSale) {
      if (isLockedSlot(goods)) this.onItemClick()
      return
    }
    if (isOpenChoice(goods)) {
      UIManager.Instance.ShowTips('请点击加号，自选稀有道具~')
      return
    }
    if (deal.kind === BuyState.SkinTicket) {
      const look = { type: 1, prices: deal.price, recordData: goods, index } as const
      UIManager.Instance.ShowWindow(WindowID.UISkinSelectView, look)
      return
    }
    buyGoods(shopType, index, goods, outcome => {
      if (outcome !== 'paid' || !this.isValid || !fliesToCounter(resolveChoice(goods))) return
      if (deal.kind === BuyState.GetByAd || deal.kind === BuyState.RMB) return
      const flight = rewardKind(resolveChoice(goods).itemType)?.flight
      const effect = { effectName: String(flight ?? ''), node: this.itemSprite.node }
      EventMonitor.Instance.Dispach(GameEvent.OnShowEffect, effect)
    })
  }
}

/** Whether a shelf stands where the gifts of the day are, and nowhere else. */
const isForToday = (shopType: number) => ShopManager.Instance.getShopInfo(shopType)?.placeType.join() === '4'

/** Why something can't be bought. */
function reasonOf(goods: ShopItemInfo): string {
  if (isLockedSlot(goods)) return '未解锁'
  return isOwned(goods) ? '已获得' : '已售罄'
}

/** A look of furniture that hasn't been built: it has to wait for its place. */
function isPlaceless({ itemType, itemId }: ShopItemInfo): boolean {
  const furniture = FurnitureSkinManager.Instance
  const group = itemType === DropTpye.Skin ? furniture.getGroupByFntId(itemId ?? 0) : undefined
  return group !== undefined && furniture.getGroupState2(group) === -1
}

function nameOf(goods: ShopItemInfo): string {
  const { itemType, itemId, Num } = goods
  if (isLockedSlot(goods)) return '神秘格子'
  if (isOpenChoice(goods)) return '任选一件'
  const kind = rewardKind(itemType)
  if (kind?.things) return getName(itemId ?? 0, itemType)
  return `${withCommas(Num)}${kind?.name ?? ''}`
}
