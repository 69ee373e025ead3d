import { defineWidget, type WidgetProps } from '../../engine/jsx/elements'
import { stopTweens, tween } from '../../engine/Tween'
import { Label } from '../../engine/widgets/Label'
import type { Run } from '../../engine/widgets/text/lines'
import { withCommas } from '../text/withCommas'

const rollSeconds = 0.4

/**
 * A whole number with commas between its thousands. `text` is the number itself, at once; what the player sees rolls
 * towards it.
 */
export class Counter extends Label {
  private shown = 0
  private goal: number | null = null

  protected override get runs(): Run[] {
    return [{ text: this.goal === null ? '' : withCommas(this.shown), color: null }]
  }

  override refresh(): void {
    const value = this.text === '' ? null : Number(this.text)
    if (value !== this.goal) {
      // The first number appears at once: there is none to roll from.
      const rolls = this.isRunning && this.goal !== null && value !== null
      this.goal = value
      stopTweens(this)
      if (rolls) this.roll(value)
      else this.shown = value ?? 0
    }
    super.refresh()
  }

  private roll(value: number): void {
    const from = this.shown
    tween(this)
      .run(rollSeconds, share => {
        this.shown = Math.round(from + (value - from) * share)
        this.refresh()
      })
      .start()
  }
}

defineWidget('counter', Counter)
declare module '../../engine/jsx/elements' {
  interface Elements {
    counter: WidgetProps<Counter>
  }
}
