import { SpriteFrame } from '../../engine/assets/types'
import { Component } from '../../engine/Component'
import { ease } from '../../engine/ease'
import type { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import { Sprite } from '../../engine/widgets/Sprite'
import { LoaderManager } from '../../framework/assets/LoaderManager'
import { host } from '../../host/Host'

/** The light of a streak, by its colour. */
const colours = [0xffffb9, 0xedb9ff, 0xffffb9, 0xffb9b9]
const [frames, frameSeconds, risingSeconds] = [15, 0.05, 0.6]

/** Fireworks: from time to time a streak rises and bursts. */
export class Firework extends Component {
  /** The streak, and the burst. */
  fashe!: Node
  yanhua!: Node
  randomC = 0

  override onEnable(): void {
    this.node.scale = 2
    this.fashe.active = false
    this.yanhua.active = false
    const period = 5 + 5 * host.random()
    this.scheduleOnce(this.first, period - 5)
    this.schedule(this.doBoom, period)
  }

  override onDisable(): void {
    this.unschedule(this.doBoom)
  }

  /** A function of its own, since `doBoom` can have only one timer. */
  private readonly first = () => this.doBoom()

  readonly doBoom = () => {
    const { fashe, yanhua } = this
    if (!fashe.isValid) return
    const y = 400 + 200 * host.random()
    const x = 100 - 200 * host.random()
    const colour = Math.floor(4 * host.random())
    this.randomC = colour
    stopTweens(fashe)
    stopTweens(yanhua)
    for (const part of [fashe, yanhua]) Object.assign(part, { active: true, scale: 0 })
    const tilt = (Math.atan(Math.abs(x) / y) * 180) / Math.PI
    Object.assign(fashe, { color: colours[colour], angle: x > 0 ? -tilt : tilt, y: 0 })
    tween(fashe)
      .to(0.1, { x: x / 5, y: y / 5, scaleX: 1, scaleY: 2 })
      .to(0.5, { x, y }, ease.sineOut)
      .set({ active: false })
      .start()
    Object.assign(yanhua, { opacity: 255, x, y })
    this.showBurst(colour, 0)
    tween(yanhua).delay(risingSeconds).to(0.1, { scale: 2 }).delay(0.75).to(0.5, { opacity: 0 }).start()
    for (let frame = 1; frame <= frames; frame++) {
      this.scheduleOnce(() => this.showBurst(colour, frame), risingSeconds + frame * frameSeconds)
    }
  }

  /** Shows a frame of the burst. A missing one leaves the one before. */
  private showBurst(colour: number, frame: number): void {
    const path = `map/fireworks/firework${colour + 1}_${frame}`
    LoaderManager.Instance.loadAsset(
      'atlas',
      path,
      SpriteFrame,
      picture => {
        if (picture && this.isValid) this.yanhua.getComponent(Sprite)!.frame = picture
      },
      undefined,
      true,
    )
  }
}
