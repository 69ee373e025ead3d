import type { Touch } from '../../engine/input/touches'
import { build } from '../../engine/jsx/build'
import { host } from '../../host/Host'
import { item, tapReach } from '../scene/item'
import { MapMotion } from '../scene/MapMotion'
import { Bubble, SpeechBubble } from './SpeechBubble'

/** Many live here: nobody says much unasked. */
const [speechSeconds, minSilence, maxSilence] = [3, 40, 140]

/** The resident who was tapped last. Tapping another one silences this one. */
let asked: Resident | null = null

/** Somebody who stays in one place and has something to say: now and then, and when tapped. */
export class Resident extends MapMotion {
  /** One sentence or several, with "|" between. */
  says = ''
  private words: SpeechBubble | null = null
  /** Seconds until this one speaks, or falls silent. */
  private secondsLeft = maxSilence * host.random()

  override onLoad(): void {
    super.onLoad()
    this.node.parent!.on('touchend', this.answer, this)
  }

  override onDestroy(): void {
    super.onDestroy()
    this.node.parent?.off('touchend', this.answer, this)
  }

  override update(dt: number): void {
    this.secondsLeft -= dt
    const speaks = this.words?.node.active
    if (this.secondsLeft > 0 && !(speaks && this.isHidden)) return
    if (speaks || this.isHidden) this.fallSilent()
    else this.speak()
  }

  /** Behind the closed front of a house. */
  private get isHidden(): boolean {
    return this.node.parent!.getComponent(item)?.isHidden ?? false
  }

  private answer({ distance }: Touch): void {
    if (distance > tapReach) return
    if (asked?.isValid) asked.fallSilent()
    asked = this
    this.speak(true)
  }

  private speak(isAsked = false): void {
    this.words ??= this.takeBreath()
    const sentences = this.says.split('|')
    this.words.say(sentences[Math.floor(host.random() * sentences.length)]!, false, isAsked)
    this.secondsLeft = speechSeconds
  }

  private fallSilent(): void {
    this.words?.hush()
    this.secondsLeft = minSilence + (maxSilence - minSilence) * host.random()
  }

  /** The bubble floats over the head, but doesn't breathe with the body. */
  private takeBreath(): SpeechBubble {
    const bubble = build(<Bubble y={this.node.height * 0.8} />)
    this.node.parent!.addChild(bubble)
    return bubble.getComponent(SpeechBubble)!
  }
}
