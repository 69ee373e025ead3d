import { ease } from '../ease'
import type { Touch } from '../input/touches'
import { defineWidget, type WidgetProps } from '../jsx/elements'
import { stopTweens, tween } from '../Tween'
import { setGrey } from './grey'
import { Sprite } from './Sprite'
import { addSettings } from './settings'

const pressedZoom = 0.94
const springSeconds = 0.25
/** However small its picture, a button answers in a square with sides of this length. */
const minTouchSize = 80

/**
 * A picture, or just a place, that can be tapped. It shrinks under the finger and springs back. Where buttons overlap,
 * only the upper one acts.
 */
export class Button extends Sprite {
  static override copied = [...Sprite.copied, 'onClick', 'onTouchStart', 'data', 'guard']
  /** Called with every button that acts, before it does. */
  static onAnyClick: ((button: Button) => void) | null = null

  /** A finger came down on the button and was lifted there. */
  onClick: ((button: this) => void) | null = null
  /** For a button that acts as soon as it is touched. */
  onTouchStart: ((button: this) => void) | null = null
  /** Whatever tells this button from others with the same handler. */
  data: unknown = null
  /** For how many seconds after a click further ones are ignored. */
  guard = 0
  /** False turns the button and all on it grey, and it does nothing. */
  declare interactable: boolean

  /** The touch that may become a click. */
  private finger: Touch | null = null
  private isGuarded = false

  override onLoad(): void {
    this.node.touchTest ??= (x, y) => this.isNear(x, y)
    this.node.on('touchstart', this.onStart, this)
    this.node.on('touchmove', this.onMove, this)
    this.node.on('touchend', this.onEnd, this)
    this.node.on('touchcancel', this.onCancel, this)
  }

  override onDisable(): void {
    this.finger = null
    this.isGuarded = false
    this.press(false)
  }

  override refresh(): void {
    super.refresh()
    setGrey(this.node.view, !this.interactable)
  }

  private isNear(x: number, y: number): boolean {
    const { scaleX, scaleY, rect } = this.node
    if (scaleX === 0 || scaleY === 0) return false
    const marginX = Math.max(minTouchSize / Math.abs(scaleX) - rect.width, 0) / 2
    const marginY = Math.max(minTouchSize / Math.abs(scaleY) - rect.height, 0) / 2
    return (
      Math.abs(x - rect.x - rect.width / 2) <= rect.width / 2 + marginX &&
      Math.abs(y - rect.y - rect.height / 2) <= rect.height / 2 + marginY
    )
  }

  private onStart(touch: Touch): void {
    touch.stop()
    if (!this.isRunning || !this.interactable || this.finger) return
    this.finger = touch
    this.press(true)
    this.act(this.onTouchStart)
  }

  private onMove(touch: Touch): void {
    if (touch === this.finger) this.press(this.node.contains(touch.x, touch.y))
  }

  private onCancel(touch: Touch): void {
    if (touch !== this.finger) return
    this.finger = null
    this.press(false)
  }

  private onEnd(touch: Touch): void {
    if (touch !== this.finger) return
    this.onCancel(touch)
    if (this.interactable && !this.isGuarded) this.click()
  }

  /** What a tap does. */
  protected click(): void {
    if (this.guard > 0) {
      this.isGuarded = true
      this.scheduleOnce(() => (this.isGuarded = false), this.guard)
    }
    this.act(this.onClick)
  }

  protected act(handler: ((button: this) => void) | null): void {
    if (!handler) return
    Button.onAnyClick?.(this)
    handler(this)
  }

  private press(isPressed: boolean): void {
    const { node } = this
    stopTweens(this)
    if (isPressed) node.zoom = pressedZoom
    else if (!this.isRunning) node.zoom = 1
    else if (node.zoom !== 1) {
      tween(this)
        .run(springSeconds, share => (node.zoom = pressedZoom + (1 - pressedZoom) * share), ease.backOut)
        .start()
    }
  }
}

addSettings(Button, { interactable: true })

defineWidget('tap', Button)
declare module '../jsx/elements' {
  interface Elements {
    tap: WidgetProps<Button>
  }
}
