import { log } from '../../framework/log'
import type { SavedId } from '../../framework/tables/ConfigManager'
import { UIManager } from '../../framework/windows/UIManager'
import { definePrice, isBeingPaid } from '../../rewards/purchase'
import { PayManager, waitForPaymentText } from './PayManager'

declare module '../../rewards/purchase' {
  interface Prices {
    /** A row of the table `pay`. What it brings must be an order, since the payment may come after a restart. */
    money: { product: SavedId }
  }
}

definePrice('money', {
  /** Answers only when nothing was paid. Otherwise the order's sale delivers, and nothing is called here. */
  take({ product }, { gives }, answer) {
    if (typeof gives === 'object' && 'sale' in gives) {
      if (isBeingPaid(gives)) {
        UIManager.Instance.ShowTips(waitForPaymentText)
        answer('failed')
        return
      }
      PayManager.Instance.pay(product, gives.sale, gives.about as object, () => answer('failed'))
    } else {
      log.error('What is sold for money must be an order', product)
      answer('failed')
    }
  },
  countPendingPayments: order => PayManager.Instance.countPendingPayments(order),
})
