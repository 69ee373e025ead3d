import { log } from '../../framework/log'
import type { SavedId } from '../../framework/tables/ConfigManager'
import { UIManager } from '../../framework/windows/UIManager'
import { definePrice } from '../../rewards/purchase'
import { PayManager } from '../PayManager'

declare module '../../rewards/purchase' {
  interface Prices {
    /** A row of the table `pay`. What it brings must be an order, since the payment may come after a restart. */
    money: { product: SavedId }
  }
}

definePrice('money', {
  /** Whoever paid hears it from the sale that delivers the order, and not from here. */
  take({ product }, { gives, isUnique }, answer) {
    if (typeof gives === 'object' && 'sale' in gives) {
      if (isUnique && PayManager.Instance.isBeingPaid(gives)) {
        UIManager.Instance.ShowTips('支付确认中，到账后会自动发放')
        answer('failed')
        return
      }
      PayManager.Instance.pay(product, gives.sale, gives.about as object, () => answer('failed'))
    } else {
      log.error('What is sold for money must be an order', product)
      answer('failed')
    }
  },
  isBeingPaid: order => PayManager.Instance.isBeingPaid(order),
})
