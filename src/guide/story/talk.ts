import type { Step } from '../../framework/acts/Script'
import type { RowId } from '../../framework/tables/ConfigManager'
import { WindowID } from '../../framework/windows/WindowID'
import { instanceOf } from '../../host/instances'

/** Lets conversations that are due at the same time follow each other. */
class Talks {
  static get Instance(): Talks {
    return instanceOf(Talks)
  }

  private isBusy = false
  private readonly waiting: (() => void)[] = []

  begin(go: () => void): void {
    if (this.isBusy) this.waiting.push(go)
    else {
      this.isBusy = true
      go()
    }
  }

  end(): void {
    this.isBusy = false
    const next = this.waiting.shift()
    if (next) this.begin(next)
  }
}

/** A conversation as a step of a script. */
export function talk(id: RowId): Step {
  return [
    { run: (done: () => void) => Talks.Instance.begin(done), free: true },
    { window: WindowID.UINewDialogPanel, data: id },
    () => Talks.Instance.end(),
  ]
}
