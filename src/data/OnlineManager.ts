import { instanceOf } from '../host/instances'

/** Whether the player goes on with another device. Nobody asks the game server yet. */
export class OnlineManager {
  static get Instance(): OnlineManager {
    return instanceOf(OnlineManager)
  }

  checkState(done?: (isKicked: boolean) => void): void {
    done?.(false)
  }
}
