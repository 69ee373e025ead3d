import { defineWidget, type WidgetProps } from '../../engine/jsx/elements'
import { Button } from '../../engine/widgets/Button'
import { UIBase } from '../windows/UIBase'

/** A button that ignores taps that were meant for what was there before its window. */
export class DeliberateButton extends Button {
  protected override click(): void {
    if (this.node.getComponentInParents(UIBase)?.takesTaps !== false) super.click()
  }
}
defineWidget('deliberateTap', DeliberateButton)

declare module '../../engine/jsx/elements' {
  interface Elements {
    deliberateTap: WidgetProps<DeliberateButton>
  }
}
