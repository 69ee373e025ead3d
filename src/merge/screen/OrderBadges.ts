import { instanceOf } from '../../host/instances'

/** Knows which orders need a badge. One that was tapped needs none until it is ready anew. */
export class OrderBadges {
  static get Instance(): OrderBadges {
    return instanceOf(OrderBadges)
  }

  private readonly tapped = new Set<number>()

  isDue(orderId: number, isReady: boolean): boolean {
    if (!isReady) this.tapped.delete(orderId)
    return isReady && !this.tapped.has(orderId)
  }

  tap(orderId: number): void {
    this.tapped.add(orderId)
  }
}
