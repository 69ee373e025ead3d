import { instanceOf } from '../host/instances'

/** Real-money orders. Nothing is sold for money yet. */
export class PayManager {
  static get Instance(): PayManager {
    return instanceOf(PayManager)
  }

  /** What the player has paid in all, in yuan. */
  getTotalPayAmount(): number {
    return 0
  }
}
