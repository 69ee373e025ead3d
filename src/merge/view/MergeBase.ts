import type { Touch } from '../../engine/input/touches'
import type { Node } from '../../engine/Node'
import type { Button } from '../../engine/widgets/Button'
import type { Sprite } from '../../engine/widgets/Sprite'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import type { EffectType } from '../../framework/tables/LevelUtils'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { GuideManager } from '../../guide/GuideManager'
import { ShopManager } from '../../shop/ShopManager'
import type { SpeedUpWay } from '../rules/speedUp'
import type { ConsumeInfo, PropDesData } from '../types'
import type { BoardPoint } from './boardPoints'
import type { Checkerboard } from './Checkerboard'
import type { BottomEffectView, TopEffectView } from './effects'

declare module '../../framework/windows/payloads' {
  interface EventPayloads {
    [GameEvent.ShowMergeMask]: [{ isShow: boolean }]
  }
}

/** The bar that tells about the selected item. */
export interface PropDes {
  show(cell: number, itemId: number, data: PropDesData): void
}

/**
 * A screen with a board: what the main one and those of activities share. The board's cells, the info bar, the
 * warehouse and the guide reach each other through it.
 */
export abstract class MergeBase extends UIBase {
  propDes!: PropDes
  checkerboardView!: Checkerboard
  /** Holds the cells. */
  tray!: Sprite
  backBtn!: Node
  shopBtn!: Button
  /** The holding area. */
  mergeCacheCtrl!: Node
  effectView!: TopEffectView
  bottomEffectView!: BottomEffectView
  /** Keeps touches off while a board is laid out. */
  mask: Node | null = null
  /** The place of the shop panel that belongs to this screen. */
  protected shopPlace = 1

  override onLoad(): void {
    this.UIType = UIType.Fixed
    this.backBtn.on('touchstart', this.onBack, this)
    const events = EventMonitor.Instance
    events.on(GameEvent.CousumeItem, this.onConsume, this)
    events.on(GameEvent.ChangeItem, this.onChangeItem, this)
    events.on(GameEvent.ShowMergeMask, this.onMask, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  override get isLaidOut(): boolean {
    return !this.mask?.active
  }

  override Show(data?: unknown): void {
    super.Show(data)
    this.specialInitSelf(data)
  }

  /** Lays out the board and what belongs to this screen. */
  protected abstract specialInitSelf(data?: unknown): void

  private onConsume(_event: string, cell: number, info?: ConsumeInfo): void {
    this.checkerboardView.flyToTask(cell, info?.wpos)
  }

  private onChangeItem(): void {
    this.checkerboardView.hints.setMergeTips(true)
  }

  private onMask(_event: string, state?: { isShow: boolean }): void {
    if (this.mask) this.mask.active = state?.isShow ?? false
  }

  protected onBack(): void {
    GuideManager.Instance.curGuideState = ''
    this.PlayClickAudio()
    UIManager.Instance.ShowWindow(WindowID.UICrossingView, {
      preWindows: [WindowID.UIMergeView],
      nextWindow: WindowID.UIMapView,
      mergeToMap: true,
    })
  }

  onShopClick(): void {
    this.PlayClickAudio()
    ShopManager.Instance.open(this.shopPlace)
  }

  // The selected item, for the info bar

  /** Sells it. False when it stays. */
  sellItemInMain(): boolean {
    return this.checkerboardView.plays.sellItem()
  }

  /** Takes the last sale back. `done` learns whether it was paid for, and whether the item lies on the board again. */
  withdrawSell(done: (isPaid: boolean, isBack: boolean) => void): void {
    this.checkerboardView.plays.withdrawSell(done)
  }

  unlockTreasureChest(): boolean {
    return this.checkerboardView.plays.unlockTreasureChest()
  }

  /** Cuts its waiting short. */
  acceleratedCooling(way: SpeedUpWay): void {
    this.checkerboardView.plays.speedUp(way)
  }

  getCoolSurplusTime(cell: number): number {
    return this.checkerboardView.getCoolSurplusTime(cell)
  }

  changePropDesView111(cell: number, itemId: number, data: PropDesData): void {
    this.propDes.show(cell, itemId, data)
  }

  // Effects over and under the cells

  showTopEffect(cell: number, type: EffectType): void {
    this.effectView.showEffect(cell, type)
  }

  hideTopEffect(cell: number): void {
    this.effectView.hideEffect(cell)
  }

  showBottomEffect(cell: number, type: EffectType): void {
    this.bottomEffectView.showEffect(cell, type)
  }

  // The warehouse and the holding area

  getAllEmptyIndex(centre: number, count: number, withCentre: boolean): number[] {
    return this.checkerboardView.getAllEmptyIndex(centre, count, withCentre)
  }

  getPotEmptyIndex(): number {
    return this.checkerboardView.getPotEmptyIndex()
  }

  /** Where items come out of the warehouse. */
  get depotDoor(): Node {
    return this.mergeCacheCtrl
  }

  judgePosInCheckerboard(point: BoardPoint): number {
    return this.checkerboardView.judgePosInCheckerboard(point)
  }

  createItemFromDepot(cell: number): void {
    this.checkerboardView.createItemFromDepot(cell)
  }

  cretorItemFromCacheCtrl(cell: number): void {
    this.checkerboardView.cretorItemFromCacheCtrl(cell)
  }

  /** Offers an item that was let go beside the board to the warehouse. True when it was taken. */
  pushPropEnterDepotCtrl(
    _id: number,
    _cell: number,
    _touch: Touch,
    _done: (isTaken: boolean) => void,
  ): boolean {
    return false
  }

  // What guides point at

  getAppointidGetPos(id: number, state?: number): BoardPoint {
    return this.checkerboardView.getAppointidPos(id, state)
  }

  getAppointidPosByIndex(cell: number): BoardPoint | undefined {
    return this.checkerboardView.getAppointidPosByIndex(cell)
  }

  forceSelect(id: number): void {
    this.checkerboardView.forceSelect(id)
  }
}
