import type { Step } from '../../framework/acts/Script'
import type { RowId } from '../../framework/tables/ConfigManager'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { instanceOf } from '../../host/instances'

/** Lets conversations that are due at the same time follow each other. */
class Talks {
  static get Instance(): Talks {
    return instanceOf(Talks)
  }

  /** The first one is on the screen. */
  private readonly due: { id: RowId; go: () => void }[] = []

  begin(id: RowId, go: () => void): void {
    this.due.push({ id, go })
    if (this.due.length === 1) go()
  }

  end(): void {
    this.due.shift()
    this.due[0]?.go()
  }

  has(id: RowId): boolean {
    return this.due.some(one => one.id === id)
  }
}

/** Whether a conversation is on the screen, or comes after the one that is. */
export const isTalkQueued = (id: RowId) => Talks.Instance.has(id)

/** A conversation as a step of a script. It waits until the player has closed whatever else is open. */
export function talk(id: RowId): Step {
  const ui = UIManager.Instance
  return [
    { run: (done: () => void) => Talks.Instance.begin(id, done), free: true },
    // Once preloaded, the window opens at once, and no other can come between.
    { run: (done: () => void) => ui.PreloadWindows([WindowID.UINewDialogPanel], done), limit: 5 },
    { until: () => !ui.isCovered },
    { window: WindowID.UINewDialogPanel, data: id },
    () => Talks.Instance.end(),
  ]
}
