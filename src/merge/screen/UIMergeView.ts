import { UserManager } from '../../data/UserManager'
import type { Touch } from '../../engine/input/touches'
import type { Node } from '../../engine/Node'
import { Label } from '../../engine/widgets/Label'
import { Sprite } from '../../engine/widgets/Sprite'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { defineLanding, type Landing } from '../../framework/registers/landings'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { guideEnd, MergeType } from '../../framework/tables/LevelUtils'
import { TimeUtils } from '../../framework/text/TimeUtils'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { GuideManager } from '../../guide/GuideManager'
import { PlatAdaptorManager } from '../../platform/PlatAdaptorManager'
import { ShopManager } from '../../shop/ShopManager'
import { MergeManager } from '../MergeManager'
import { MergeBase } from '../view/MergeBase'
import { MergeCacheCtrl } from '../view/MergeCacheCtrl'
import type { MergeDepotCtrl } from './MergeDepotCtrl'
import type { MergePropDes } from './MergePropDes'
import type { mergeMainLineTask } from './mergeMainLineTask'

/** Room that the gift button takes from the warehouse. */
const giftWidth = 90

/** The screen of the main board. */
export class UIMergeView extends MergeBase {
  declare propDes: MergePropDes
  mergeTaskCtrl!: mergeMainLineTask
  mergeDepotCtrl!: MergeDepotCtrl
  /** The gift that is on offer now; its first child shows the time left. */
  giftBtn!: Node
  /** Where the experience of activities goes. */
  expPlace!: Node
  private screenId = 0

  override onLoad(): void {
    super.onLoad()
    // What is dragged out of the warehouse goes over the board.
    this.mergeDepotCtrl.fictitiousView.moveTo(this.node, 1)
    EventMonitor.Instance.on(GameEvent.OnMainUpdate, this.refreshGift, this)
    this.defineLandings()
  }

  private defineLandings(): void {
    const define = (name: string, landing: Landing) => defineLanding(name, landing, this)
    const { mergeTaskCtrl: strip, mergeCacheCtrl, expPlace } = this
    define('prop', { point: () => mergeCacheCtrl.toWorld(), way: 'drop', isFixed: true })
    define('ticket', { point: () => strip.ticketBtn.toWorld(0, 25), isFixed: true })
    define('actExp', { point: () => expPlace.toWorld(), way: 'drop', isFixed: true })
    define('passAct', { point: ({ MLAId = 0 }) => strip.getMLABtn(MLAId)?.children[0]?.toWorld(0, -20) })
  }

  override onDestroy(): void {
    super.onDestroy()
    PlatAdaptorManager.Instance.showbox()
  }

  protected specialInitSelf(): void {
    const manager = MergeManager.Instance
    UserManager.Instance.setEnterMergeType(MergeType.Common)
    this.shopBtn.node.active = opens('shop')
    this.mergeDepotCtrl.node.active = manager.getData().mergeDepot.length > 0 || opens('depot')
    this.offerGift()
    manager.initItemMap()
    this.propDes.init(this)
    // Building everything at once would take too long for one frame.
    this.scheduleOnce(() => this.mergeTaskCtrl.mergeMainLineInit())
    this.mergeDepotCtrl.init(false, this)
    this.mergeCacheCtrl.getComponent(MergeCacheCtrl)!.init(this)
    this.checkerboardView.init({ merge: this, mergeType: MergeType.Common })
  }

  override get depotDoor(): Node {
    return this.mergeDepotCtrl.depotBtn
  }

  override pushPropEnterDepotCtrl(
    id: number,
    cell: number,
    touch: Touch,
    done: (isTaken: boolean) => void,
  ): boolean {
    return this.mergeDepotCtrl.checkPush(id, cell, touch, done) ?? false
  }

  // The gift on offer

  private offerGift(): void {
    const id =
      UserManager.Instance.getGuidStepID() >= guideEnd ? ShopManager.Instance.getCurScreenShopType(1) : 0
    this.showGift(id)
    const icon = ConfigManager.Instance.getDataByID('showLB', id)?.mapIcon
    if (icon) this.giftBtn.getComponent(Sprite)!.frame = `atlas:showLB/icon/${icon}`
    this.refreshGift()
  }

  private showGift(id: number): void {
    const room = giftWidth * ((id ? 1 : 0) - (this.screenId ? 1 : 0))
    this.screenId = id
    this.giftBtn.active = !!id
    this.shopBtn.node.x += room
    const { node, depotBtn, mScrollView } = this.mergeDepotCtrl
    for (const one of [node, node.children[0]!, mScrollView.node, mScrollView.view]) one.width -= room
    // The strip keeps its right end, and the button stays at its left one.
    node.x += room / 2
    depotBtn.x += room / 2
    mScrollView.scrollTo({ x: 0 })
  }

  private refreshGift(): void {
    if (!this.screenId) return
    const seconds = ShopManager.Instance.getShopRefreshTimeByType(this.screenId) ?? 0
    if (seconds <= 0) this.showGift(0)
    else this.giftBtn.getComponentInChildren(Label)!.text = TimeUtils.cdTimeToString2(seconds)
  }

  onGiftClick(): void {
    this.PlayClickAudio()
    UIManager.Instance.ShowWindow(WindowID.UIOpenScreenGiftView, { shopType: this.screenId })
  }
}

/** Whether the shop or the warehouse is shown. Once shown, it stays. It first appears when no guide runs. */
function opens(system: 'shop' | 'depot'): boolean {
  const user = UserManager.Instance
  if (user.checkSystemHasGuide(system)) return true
  if (!user.checkSystemIsOpen(system) || GuideManager.Instance.isRunning) return false
  user.setSystemGuide(system)
  return true
}
