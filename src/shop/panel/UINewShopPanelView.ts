import type { Prefab } from '../../engine/assets/types'
import { ease } from '../../engine/ease'
import type { Node } from '../../engine/Node'
import { screen } from '../../engine/screen'
import type { ScrollView } from '../../engine/widgets/ScrollView'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { happened } from '../../framework/registers/moments'
import { RedManager } from '../../framework/registers/RedManager'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { GuideManager } from '../../guide/GuideManager'
import { PlatAdaptorManager } from '../../platform/PlatAdaptorManager'
import { type ShopRecord, ShopType } from '../model/types'
import { ShopManager } from '../ShopManager'
import { heightOf, UIShopBagItem } from './UIShopBagItem'

/** The main board, from which the whole shop is opened. Activities begin above the last one. */
const [mainBoard, lastPlace] = [1, 100]
/** To where the shop scrolls from the buttons of the wallets. */
const shelfOfPlace: Record<number, ShopType> = { 2: ShopType.GoldGift, 3: ShopType.DiamondGift }

/** Between the shelves, and before the first one. */
const [gap, top] = [20, 24]
/** Shelves are ready before they come in sight. */
const outside = 200
/** The room that the shop leaves above and below itself on the screen. */
const [above, below, highest] = [250, 44, 1330]

interface Place {
  record: ShopRecord
  /** Its upper edge, from that of the first. */
  y: number
  height: number
  node?: Node
}

/** The shop. */
export class UINewShopPanelView extends UIBase<number> {
  /** What hangs down from the awning. */
  front!: Node
  list!: ScrollView
  btnClose!: Node
  /** What sits on the ground before it. */
  foot!: Node
  bagItem!: Prefab
  private places: Place[] = []
  /** It has stopped moving. */
  private isSettled = false

  override onLoad(): void {
    this.UIType = UIType.Dialog
    const events = EventMonitor.Instance
    events.on(GameEvent.RefreshShopInfoIndx, this.onRefreshShopInfoIndx, this)
    events.on(GameEvent.RefreshShopInfo, this.arrange, this)
    events.on(GameEvent.StopAutoScroll, () => this.list.stop(), this)
    this.list.on('scrolling', this.showVisible, this)
    this.fit()
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
    this.raiseWallets(false)
  }

  private fit(): void {
    const height = Math.min(screen.height - above - below, highest)
    this.front.y = below + height - screen.height / 2
    this.btnClose.y = this.front.y + 24
    this.front.child('paper')!.height = height
    this.list.node.height = height - 74
    this.foot.y = -height
  }

  override onTurned(): void {
    this.fit()
    this.showVisible()
  }

  override Show(place?: number): void {
    PlatAdaptorManager.Instance.showbannerinter()
    super.Show(place)
    this.OnShow = () => {
      this.isSettled = true
    }
    this.raiseWallets(true)
    this.fill(place)
  }

  /** The player sees what is left while buying. */
  private raiseWallets(isRaised: boolean): void {
    const bar = UIManager.Instance.FindWindow(WindowID.UITopView)
    if (bar) bar.node.zIndex = isRaised ? this.node.zIndex + 1 : bar.UIType
  }

  private fill(place = 0): void {
    const shop = ShopManager.Instance
    const shelves = shop.shelvesAt(place)
    for (const { node } of this.places) node?.destroy()
    this.places = shelves.map(record => ({ record, y: 0, height: 0 }))
    this.arrange()
    if (place === mainBoard || place > lastPlace) RedManager.Instance.markSeen('ShopRed')
    this.list.scrollTo({ y: 0 })
    const target = shelfOfPlace[place]
    if (target) this.scrollToShelf(target, 0)
    // Its guide points at things where they stand first.
    this.list.vertical = GuideManager.Instance.curGuideState !== 'shop'
  }

  /** Puts the shelves below each other. How high they are changes with their goods. */
  private arrange(): void {
    let y = top
    for (const place of this.places) {
      Object.assign(place, { y, height: heightOf(place.record.shopType) })
      if (place.node) place.node.y = -y
      y += place.height + gap
    }
    this.list.content.height = y
  }

  /** All at once the shelves would take too long for a frame: one comes in each, first those in sight. */
  override update(): void {
    const missing = this.places.filter(({ node }) => !node)
    const next = missing.find(place => this.isNear(place)) ?? (this.isSettled && missing[0])
    if (!next) return
    this.onListRender(next)
    this.showVisible()
  }

  private isNear({ y, height }: Place): boolean {
    const from = this.list.offset.y - outside
    const to = from + this.list.node.height + 2 * outside
    return y + height > from && y < to
  }

  /** Shelves that are not near rest. */
  private showVisible(): void {
    for (const place of this.places) if (place.node) place.node.active = this.isNear(place)
  }

  private onListRender(place: Place): void {
    place.node = this.bagItem.create()
    place.node.y = -place.y
    this.list.content.addChild(place.node)
    place.node.getComponent(UIShopBagItem)!.SetData(place.record.shopType)
  }

  private onRefreshShopInfoIndx(_event: string, shopType?: number): void {
    if (shopType) this.scrollToShelf(shopType, 0.5)
  }

  private scrollToShelf(shopType: number, seconds: number): void {
    const place = this.places.find(({ record }) => record.shopType === shopType)
    if (place) this.list.scrollTo({ y: place.y - top }, seconds, ease.out(3))
  }

  onCloseClick(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UINewShopPanelView)
    happened('shopLeft')
  }
}
