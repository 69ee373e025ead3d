import type { Node } from '../../engine/Node'
import { screen } from '../../engine/screen'
import { tellGuides } from '../../framework/registers/moments'
import { RedManager } from '../../framework/registers/RedManager'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { GuideManager } from '../../guide/GuideManager'
import { PlatAdaptorManager } from '../../platform/PlatAdaptorManager'
import { ShopType } from '../model/types'
import type { ShelfList } from './ShelfList'

/** The main board, from which the whole shop is opened. Places above the last one are activities. */
const [mainBoard, lastPlace] = [1, 100]
/** Where the shop scrolls to from the buttons of the wallets. */
const shelfOfPlace: Record<number, ShopType> = { 2: ShopType.GoldGift, 3: ShopType.DiamondGift }

/** The room that the shop leaves above and below itself on the screen. */
const [above, below, maxHeight] = [250, 44, 1330]

/** The shop. */
export class UINewShopPanelView extends UIBase<number> {
  /** What hangs down from the awning. */
  front!: Node
  list!: ShelfList
  btnClose!: Node
  /** What stands on the ground in front of the shop. */
  foot!: Node

  override onLoad(): void {
    this.UIType = UIType.Dialog
    this.fit()
  }

  override onDestroy(): void {
    this.raiseWallets(false)
  }

  private fit(): void {
    const height = Math.min(screen.height - above - below, maxHeight)
    this.front.y = below + height - screen.height / 2
    this.btnClose.y = this.front.y + 24
    this.front.child('paper')!.height = height
    this.list.node.height = height - 74
    this.foot.y = -height
  }

  override onOrientationChange(): void {
    this.fit()
    this.list.showVisible()
  }

  override Show(place?: number): void {
    PlatAdaptorManager.Instance.showbannerinter()
    super.Show(place)
    this.OnShow = () => {
      this.list.isSettled = true
    }
    this.raiseWallets(true)
    this.fill(place)
  }

  /** Shows the wallets above the shop, so that the player sees what is left. */
  private raiseWallets(isRaised: boolean): void {
    const bar = UIManager.Instance.FindWindow(WindowID.UITopView)
    if (bar) bar.node.zIndex = isRaised ? this.node.zIndex + 1 : bar.UIType
  }

  private fill(place = 0): void {
    const { list } = this
    list.fill(place)
    if (place === mainBoard || place > lastPlace) RedManager.Instance.markSeen('ShopRed')
    const target = shelfOfPlace[place]
    if (target) list.scrollToShelf(target, 0)
    // The shop's guide points at fixed places, so the list must not scroll.
    list.vertical = GuideManager.Instance.curGuideState !== 'shop'
  }

  onCloseClick(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UINewShopPanelView)
    tellGuides('shopLeft')
  }
}
