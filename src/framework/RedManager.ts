import { instanceOf } from '../host/instances'

/** The red dots, which tell players where something waits for them. Nothing has one yet. */
export class RedManager {
  static get Instance(): RedManager {
    return instanceOf(RedManager)
  }

  /** Looks again whether a dot is due, and tells those who show it. */
  RefreshCurRedShow(_tag: string, _argument?: unknown): void {}
}
