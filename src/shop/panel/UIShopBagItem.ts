import type { Prefab } from '../../engine/assets/types'
import { Component } from '../../engine/Component'
import { ease } from '../../engine/ease'
import type { Node } from '../../engine/Node'
import type { Label } from '../../engine/widgets/Label'
import type { RichText } from '../../engine/widgets/RichText'
import type { ScrollView } from '../../engine/widgets/ScrollView'
import { Sprite } from '../../engine/widgets/Sprite'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { TimeUtils } from '../../framework/text/TimeUtils'
import { edges } from '../../framework/widgets/look'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { buyRefresh, canRefresh, Refresh, refreshPrice } from '../model/refreshes'
import type { ShopItemInfo } from '../model/types'
import { ShopManager } from '../ShopManager'
import { UIShopGroupItem } from './UIShopGroupItem'
import { UIShopItem } from './UIShopItem'

declare module '../../framework/windows/payloads' {
  interface EventPayloads {
    [GameEvent.PaySkinSuc]: [shopType: number]
  }
}

/** Where goods stand on a shelf, from its upper edge. */
const [columns, cellWidth, cellHeight, firstRow] = [3, 186, 270, 189]
/** The height of a shelf with one row, and of the bar that draws other goods. */
const [oneRowHeight, barHeight] = [349, 67]
export const pageWidth = 560

const titleSignCount = 8
/** The colours of the titles, by their signs. */
const plates = ['red', 'blue', 'orange'] as const
/** The shelf goes on to its next group after this many seconds without a touch. */
const pageSeconds = 5
/** A page that was moved less than this comes back. */
const smallMove = 20

/** How high a shelf is with all its goods. */
export function shelfHeight(shopType: number): number {
  const shop = ShopManager.Instance
  const rows = Math.ceil(shop.singlesOf(shopType).length / columns)
  const bar = rows > 0 && shop.getShopInfo(shopType)?.refPrice ? barHeight : 0
  return oneRowHeight + Math.max(rows - 1, 0) * cellHeight + bar
}

/** A shelf of the shop: its goods one by one, or groups on pages. Its upper edge stands where it is placed. */
export class UIShopBagItem extends Component {
  dikuang!: Node
  title!: Label
  titleSign!: Sprite
  titlePlate!: Node
  refTime!: RichText
  clock!: Node
  content1!: Node
  shopItem!: Prefab
  pages!: ScrollView
  groupItem!: Prefab
  dots!: Node
  btnRef!: Node
  freeBtn!: Node
  diamondBtn!: Node

  private shopType = 0
  /** The page that is shown, counted from 0. */
  private page = 0
  private sinceTouch = 0
  private sinceTick = 0

  override onEnable(): void {
    const events = EventMonitor.Instance
    events.on(GameEvent.RefreshShopInfo, this.refreshShopInfo, this)
    events.on(GameEvent.PaySkinSuc, this.refreshShopInfo, this)
    events.on(GameEvent.PaymentsChanged, this.refreshShopInfo, this)
    // A shelf out of sight gets no events.
    if (this.shopType) this.SetData(this.shopType)
  }

  override onDisable(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  override onLoad(): void {
    this.pages.node.on('touchmove', () => (this.sinceTouch = 0), this, true)
    this.pages.node.on('touchend', this.snap, this)
    this.pages.node.on('touchcancel', this.snap, this)
  }

  private refreshShopInfo(_event: string, shopType = 0): void {
    if (shopType === 0 || shopType === this.shopType) this.SetData(this.shopType)
  }

  SetData(shopType: number): void {
    this.shopType = shopType
    const shop = ShopManager.Instance
    // Refills the shelf if its time is over.
    this.updateRefreshTime()
    const { shopTitle, shopBag = 1, refPrice } = shop.getShopInfo(shopType)!
    const look = shopBag >= 1 && shopBag <= titleSignCount ? shopBag : 1
    this.title.text = shopTitle.join('|')
    this.titleSign.frame = `prefabs:shop/sign_${look}`
    const colour = plates[(look - 1) % plates.length]!
    this.titlePlate.getComponent(Sprite)!.frame = `ui/common/label_${colour}`
    this.title.shadow = edges[colour]
    const groups = shop.groupsOf(shopType)
    const hasGroups = groups.length > 0
    this.pages.node.active = hasGroups
    this.dots.active = groups.length > 1
    this.content1.active = !hasGroups
    const height = shelfHeight(shopType)
    this.dikuang.height = height
    this.btnRef.active = !hasGroups && !!refPrice
    this.btnRef.y = 54 - height
    if (hasGroups) this.showGroups(groups)
    else this.showGoods(shop.singlesOf(shopType))
    this.freeBtn.active = canRefresh(shopType, Refresh.Video)
    this.diamondBtn.active = canRefresh(shopType, Refresh.Diamonds)
  }

  // Goods one by one

  private showGoods(goods: ShopItemInfo[]): void {
    const { content1, shopItem, shopType } = this
    while (content1.children.length < goods.length) {
      const index = content1.children.length
      const node = shopItem.create()
      const perRow = Math.min(goods.length, columns)
      node.setPosition(
        ((index % columns) - (perRow - 1) / 2) * cellWidth,
        -firstRow - Math.floor(index / columns) * cellHeight,
      )
      content1.addChild(node)
    }
    for (const [index, node] of content1.children.entries()) {
      node.active = index < goods.length
      if (!node.active) continue
      const cell = node.getComponent(UIShopItem)!
      cell.SetShopType(shopType)
      cell.SetData(goods[index]!, index)
    }
  }

  // Groups

  /** What can still be bought comes first. */
  private showGroups(groups: ShopItemInfo[][]): void {
    const { pages, groupItem, dots, shopType } = this
    const content = pages.content
    const isBought = (index: number) => ShopManager.Instance.getCurShopItemBuyTime(shopType, index) > 0
    const order = [...groups.keys()].sort((a, b) => Number(isBought(a)) - Number(isBought(b)))
    while (content.children.length < groups.length) {
      const node = groupItem.create()
      node.x = (content.children.length + 0.5) * pageWidth
      content.addChild(node)
    }
    content.width = groups.length * pageWidth
    for (const [page, node] of content.children.entries()) {
      const index = order[page]
      node.active = index !== undefined
      if (index === undefined) continue
      const cell = node.getComponent(UIShopGroupItem)!
      cell.SetShopType(shopType)
      cell.SetData(groups[index]!, index)
    }
    for (const [page, dot] of dots.children.entries()) dot.active = page < groups.length
    this.showPage(this.page < groups.length ? this.page : 0, 0)
  }

  private get pageCount(): number {
    return Math.round(this.pages.content.width / pageWidth)
  }

  private showPage(page: number, seconds: number): void {
    this.page = page
    this.pages.scrollTo({ x: page * pageWidth }, seconds, ease.out(3))
    for (const [index, dot] of this.dots.children.entries()) {
      dot.getComponent(Sprite)!.frame = `prefabs:shop/${index === page ? 'dot_on' : 'dot'}`
    }
  }

  /** Goes on to the page towards which the finger has moved this one. */
  private snap(): void {
    this.sinceTouch = 0
    const moved = this.pages.offset.x - this.page * pageWidth
    const next = Math.abs(moved) < smallMove ? this.page : this.page + Math.sign(moved)
    this.showPage(Math.min(Math.max(next, 0), this.pageCount - 1), 0.3)
  }

  // Time

  override update(dt: number): void {
    this.sinceTick += dt
    if (this.sinceTick > 1) {
      this.sinceTick = 0
      this.updateRefreshTime()
    }
    if (!this.dots.active) return
    this.sinceTouch += dt
    if (this.sinceTouch <= pageSeconds) return
    this.sinceTouch = 0
    this.showPage((this.page + 1) % this.pageCount, 0.3)
  }

  private updateRefreshTime(): void {
    const seconds = ShopManager.Instance.getShopRefreshTimeByType(this.shopType) ?? 0
    this.clock.active = seconds > 0
    const time = TimeUtils.cdTimeToString(seconds)
    this.refTime.text = seconds > 0 ? `即将刷新: <color=#d0521f>${time}</color>` : ''
  }

  // Drawing other goods

  OnBtnRefFree(): void {
    buyRefresh(this.shopType, Refresh.Video)
  }

  OnBtnRefDiamond(): void {
    UIManager.Instance.ShowWindow(WindowID.UIComTipsView2, {
      desc: `是否花费${refreshPrice}钻石\n刷新商店`,
      okCb: () => buyRefresh(this.shopType, Refresh.Diamonds),
      isLockType: 10,
      sureDes: '确定',
    })
  }
}
