import { ease } from '../../engine/ease'
import type { Touch } from '../../engine/input/touches'
import type { Node } from '../../engine/Node'
import { screen } from '../../engine/screen'
import { stopTweens, tween } from '../../engine/Tween'
import type { Label } from '../../engine/widgets/Label'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { groupDealFor } from '../model/deals'
import { balloonGift } from '../model/types'
import { ShopManager } from '../ShopManager'
import { leftText } from './leftText'

const flightSeconds = 8
/** A finger that has moved less than this has tapped. */
const tapDistance = 10
const held = 150
/** From the lower edge of the screen: above the button that leads to the board. */
const restsAt = 400

/**
 * Once a day a balloon with a gift comes down over the town, and waits there. It can be opened, pushed aside and sent
 * away.
 */
export class UIBalloonGiftView extends UIBase {
  /** The whole balloon, where it flies or is pushed to; its parts sway within it. */
  flyNodeRoot!: Node
  flyNodeX!: Node
  flyNodeX2!: Node
  balloon!: Node
  touchNode!: Node
  timeLabel!: Label

  private finger: Touch | null = null
  private moveDistance = 0
  private isPlayingEnterAction = false
  /** Hidden until the player comes back to the town. */
  private isWaiting = false

  override onLoad(): void {
    this.UIType = UIType.Window
    const events = EventMonitor.Instance
    events.on(GameEvent.RefreshShopInfo, this.onRefreshShopInfo, this)
    events.on(GameEvent.ShowUI, this.onTown, this)
    events.on(GameEvent.HideUI, this.onTown, this)
    events.on(GameEvent.CloseUI, this.onTown, this)
    this.touchNode.on('touchstart', this.onTouchStart, this)
    this.touchNode.on('touchmove', this.onTouchMove, this)
    this.touchNode.on('touchend', this.onTouchEnd, this)
    this.touchNode.on('touchcancel', this.onTouchEnd, this)
  }

  override Show(): void {
    super.Show()
    if (this.isWaiting) {
      this.isWaiting = false
      return
    }
    this.updateTime()
    this.schedule(() => this.updateTime(), 1)
    this.enter()
    this.sway()
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  /** Hides the balloon while the player decorates, since the town has no buttons then. */
  private onTown(_event: string, window: UIBase): void {
    const { UIMapView, UIFurnitureSkinView } = WindowID
    if (window.WindowID !== UIMapView && window.WindowID !== UIFurnitureSkinView) return
    const isOpen = (id: WindowID) =>
      (window.WindowID === id ? window : UIManager.Instance.FindWindow(id))?.isOpen
    if (isOpen(UIMapView) && !isOpen(UIFurnitureSkinView)) {
      if (this.isWaiting) UIManager.Instance.ShowWindow(WindowID.UIBalloonGiftView)
    } else if (this.isOpen) {
      this.isWaiting = true
      UIManager.Instance.HideWindow(WindowID.UIBalloonGiftView)
    }
  }

  /** Once its gift is sold, the balloon leaves. */
  private onRefreshShopInfo(_event: string, shopType?: number): void {
    if (shopType === balloonGift && !groupDealFor(balloonGift, 0).isForSale) this.goAway()
  }

  private updateTime(): void {
    this.timeLabel.text = leftText(balloonGift)
  }

  // Flying

  private enter(): void {
    const { flyNodeRoot, flyNodeX } = this
    this.isPlayingEnterAction = true
    flyNodeRoot.setPosition(-150, screen.height / 2 + 150)
    tween(flyNodeRoot)
      .to(flightSeconds, { x: 156, y: restsAt - screen.height / 2 })
      .call(() => {
        this.isPlayingEnterAction = false
        this.drift()
      })
      .start()
    const gusts = tween(flyNodeX).by(1, { x: 50 }, ease.sineOut)
    for (const x of [-100, 100, -100]) gusts.by(2, { x }, ease.sineInOut)
    gusts.by(1, { x: 50 }, ease.sineInOut).start()
  }

  /** Drifts from side to side, once it hangs over the town. */
  private drift(): void {
    const { flyNodeX2 } = this
    stopTweens(flyNodeX2)
    flyNodeX2.x = 0
    tween(flyNodeX2)
      .by(1, { x: 10 }, ease.sineOut)
      .by(2, { x: -20 }, ease.sineInOut)
      .by(1, { x: 10 }, ease.sineIn)
      .repeat()
      .start()
  }

  private sway(): void {
    const { balloon } = this
    stopTweens(balloon)
    balloon.angle = 0
    tween(balloon)
      .to(1, { angle: 5 }, ease.sineOut)
      .to(2, { angle: -5 }, ease.sineInOut)
      .to(1, { angle: 0 }, ease.sineIn)
      .repeat()
      .start()
  }

  /** Stops the balloon where the player has touched it. */
  private halt(): void {
    const { flyNodeRoot, flyNodeX } = this
    if (!this.isPlayingEnterAction) return
    this.isPlayingEnterAction = false
    stopTweens(flyNodeRoot)
    stopTweens(flyNodeX)
    flyNodeRoot.x += flyNodeX.x
    flyNodeX.x = 0
    this.drift()
    this.sway()
  }

  // Fingers

  private onTouchStart(touch: Touch): void {
    touch.stop()
    if (this.finger) return
    this.finger = touch
    this.moveDistance = 0
    this.flyNodeRoot.opacity = held
    this.halt()
  }

  private onTouchMove(touch: Touch): void {
    if (touch !== this.finger) return
    const from = this.node.toLocal(touch.previousX, touch.previousY)
    const to = this.node.toLocal(touch.x, touch.y)
    this.moveDistance += Math.hypot(to.x - from.x, to.y - from.y)
    const { flyNodeRoot } = this
    const [side, top] = [screen.width / 2 - 50, screen.height / 2 - 80]
    const y = flyNodeRoot.y + to.y - from.y
    flyNodeRoot.x = Math.min(Math.max(flyNodeRoot.x + to.x - from.x, -side), side)
    // From the upper edge it springs back a little.
    flyNodeRoot.y = y > top ? top - 20 : Math.max(y, -top)
  }

  private onTouchEnd(touch: Touch): void {
    if (touch !== this.finger) return
    this.finger = null
    this.flyNodeRoot.opacity = 255
    if (this.moveDistance >= tapDistance) return
    this.PlayClickAudio()
    UIManager.Instance.ShowWindow(WindowID.UIOpenScreenGiftView, { shopType: balloonGift, uiType: 1 })
  }

  closeBtnClick(): void {
    this.PlayClickAudio()
    this.goAway()
  }

  /** Sends the balloon away for today. */
  private goAway(): void {
    UIManager.Instance.DestroyWindow(WindowID.UIBalloonGiftView)
    ShopManager.Instance.setBalloonLastShowTime(balloonGift)
    EventMonitor.Instance.Dispach(GameEvent.RefreshBalloonBtn)
  }
}
