import { Component } from '../../engine/Component'
import type { Node } from '../../engine/Node'
import { type Tween, tween } from '../../engine/Tween'
import { Sprite } from '../../engine/widgets/Sprite'

const blurSeconds = 0.02

/** The rotor of a helicopter: at rest, slow, or fast behind a flickering blur. */
export class Helicopter extends Component {
  body!: Sprite
  helicopter_wins1!: Node
  helicopter_wins2!: Node
  helicopter_wins3!: Node
  helicopter_wins_Ani!: Node
  /** The two pictures of the blur. */
  winsA = ''
  winsB = ''
  /** The body without anybody in it, and with the crew. */
  empty = ''
  manned = ''
  winsTween: Tween<Node> | null = null

  /** Shows the crew inside, or the empty body. */
  showCrew(isManned: boolean): void {
    this.body.frame = isManned ? this.manned : this.empty
  }

  stopWins(): void {
    this.show(this.helicopter_wins1)
    this.helicopter_wins_Ani.active = false
    this.winsTween?.stop()
    this.winsTween = null
  }

  showSlowRotate(): void {
    this.show(this.helicopter_wins2)
    this.showWinsAnimation()
  }

  showFastRotate(): void {
    this.show(this.helicopter_wins3)
    this.showWinsAnimation()
  }

  private show(rotor: Node): void {
    const { helicopter_wins1, helicopter_wins2, helicopter_wins3 } = this
    for (const one of [helicopter_wins1, helicopter_wins2, helicopter_wins3]) one.active = one === rotor
  }

  showWinsAnimation(): void {
    const blur = this.helicopter_wins_Ani
    if (this.winsTween) return
    blur.active = true
    const sprite = blur.getComponent(Sprite)!
    const turn = (frame: string) => () => {
      sprite.frame = frame
    }
    this.winsTween = tween(blur)
      .delay(blurSeconds)
      .call(turn(this.winsB))
      .delay(blurSeconds)
      .call(turn(this.winsA))
      .repeat()
      .start()
  }
}
