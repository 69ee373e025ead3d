import type { Node } from '../../engine/Node'
import type { Sprite } from '../../engine/widgets/Sprite'
import { isSpokenOver } from '../people/SpeechBubble'
import { MapMotion } from './MapMotion'

/** Four pictures make one wave of the hand. */
const [pictures, pictureSeconds] = [4, 0.18]
/** How long somebody waves and says hello, and how long it takes until the next time. */
const [greetingSeconds, roundSeconds] = [pictures * pictureSeconds * 6, 11]

/** Somebody who stays in one place and welcomes whoever comes by. */
export class Greeter extends MapMotion {
  figure!: Sprite
  bubble!: Node
  /** The pictures of the wave, without their number. */
  art = ''

  /** Starts late in the round, so that the pictures have a second to come. */
  private time = roundSeconds - 1

  override update(dt: number): void {
    this.time += dt
    const time = this.time % roundSeconds
    const isGreeting = time < greetingSeconds
    const step = isGreeting ? Math.floor(time / pictureSeconds) % pictures : 0
    const frame = `${this.art}${step}`
    if (this.figure.frame !== frame) this.figure.frame = frame
    this.bubble.active = isGreeting && !isSpokenOver(this.bubble.toWorld())
  }
}
