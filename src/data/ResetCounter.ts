import { AppUtils } from '../framework/AppUtils'
import { writeStorage } from '../framework/save/storage'
import { host } from '../host/Host'
import { instanceOf } from '../host/instances'

/** How often the player has cleared the save. Stored outside of it, so as not to count as one more write. */
export class ResetCounter {
  static get Instance(): ResetCounter {
    return instanceOf(ResetCounter)
  }

  count = 0

  private get key(): string {
    return `${AppUtils.gameID}_resetCount`
  }

  load(): number {
    this.count = Number(host.storage.get(this.key)) || 0
    return this.count
  }

  set(count: number): void {
    this.count = count
    writeStorage(this.key, String(count))
  }

  /** Called when the save that it belongs to is removed. */
  forget(): void {
    host.storage.remove(this.key)
  }
}
