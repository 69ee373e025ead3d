import { Component } from '../Component'
import { defineWidget, type WidgetProps } from '../jsx/elements'
import { Button } from './Button'
import { addSettings } from './settings'

/**
 * A button that stays on or off; `onClick` finds the new state. Its children named "checked" and "unchecked"
 * show in that state only. In a group, one that goes on turns the others off.
 */
export class Toggle extends Button {
  declare isChecked: boolean

  override onLoad(): void {
    super.onLoad()
    this.refresh()
  }

  override refresh(): void {
    super.refresh()
    for (const child of this.node.children) {
      if (child.name === 'checked') child.active = this.isChecked
      if (child.name === 'unchecked') child.active = !this.isChecked
    }
    if (this.isChecked) this.group?.choose(this)
  }

  private get group(): ToggleGroup | null {
    return this.node.parent?.getComponent(ToggleGroup) ?? null
  }

  protected override click(): void {
    // In a group the way to turn one off is to turn another on.
    if (this.isChecked && this.group) return
    this.isChecked = !this.isChecked
    super.click()
  }
}

addSettings(Toggle, { isChecked: false })

/** Lets only one of the toggles among its children be on. */
export class ToggleGroup extends Component {
  /** The one that is on. */
  get chosen(): Toggle | null {
    return this.toggles.find(one => one.isChecked) ?? null
  }

  private get toggles(): Toggle[] {
    return this.node.children.flatMap(child => child.getComponent(Toggle) ?? [])
  }

  choose(toggle: Toggle): void {
    for (const one of this.toggles) one.isChecked = one === toggle
  }
}

defineWidget('toggle', Toggle)
defineWidget('toggles', ToggleGroup)
declare module '../jsx/elements' {
  interface Elements {
    toggle: WidgetProps<Toggle>
    toggles: WidgetProps<ToggleGroup>
  }
}
