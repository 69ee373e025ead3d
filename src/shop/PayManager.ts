import { SavedSection } from '../data/SavedSection'
import { instanceOf } from '../host/instances'

export enum PayOrderState {
  Unpaid = 1,
  Delivered = 2,
  Abandoned = 3,
}

interface PayOrder {
  goodid: number
  state: PayOrderState
  /** In yuan. */
  price: number
  ts: number
}

/** Real-money orders. Nothing is sold for money yet. */
export class PayManager extends SavedSection<Record<string, PayOrder>> {
  static get Instance(): PayManager {
    return instanceOf(PayManager)
  }

  protected readonly key = 'payData'

  protected fresh(): Record<string, PayOrder> {
    return {}
  }

  /** What the player has paid in all, in yuan. */
  getTotalPayAmount(): number {
    return Object.values(this.data)
      .filter(order => order.state === PayOrderState.Delivered)
      .reduce((sum, order) => sum + order.price, 0)
  }
}
