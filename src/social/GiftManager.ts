import { EventMonitor } from '../framework/EventMonitor'
import { GameEvent } from '../framework/GameEvent'
import { instanceOf } from '../host/instances'

/** The gift board that friends share. It does not open yet. */
export class GiftManager {
  static get Instance(): GiftManager {
    return instanceOf(GiftManager)
  }

  constructor() {
    EventMonitor.Instance.on(GameEvent.EnterMain, this.initGetdata, this)
  }

  /** Address of the player's avatar as the channel last told it. */
  recordIconUrl = ''
  /** The board as the save has it. */
  private saved: unknown

  init(saved: unknown): void {
    this.saved = saved
  }

  getData(): unknown {
    return this.saved
  }

  /** Brings the board up to date when the main screen opens. */
  initGetdata(): void {}

  /** Follows a friend's link to a gift. */
  dealShareClick(_query: Record<string, unknown>, _isDeferred = false): void {}

  isCanShowBtn(): boolean {
    return false
  }

  refreshShareBtn(): boolean {
    return false
  }

  dealHasRed(): boolean {
    return false
  }

  refreshPanelShow(): void {}
}
