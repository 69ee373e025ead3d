import { purchase } from '../../rewards/purchase'
import { ShopManager } from '../ShopManager'
import { dealFor } from './deals'
import { BuyState, type ShopItemInfo, ShopType } from './types'

const shelf = ShopType.LimitTimeSkinGift

/** Opens a slot for a look. The tickets are spent only when there is a look to put into it. */
export function openSlot(index: number, price: number): boolean {
  return payTickets(price, () => ShopManager.Instance.selectSkinSuc(index))
}

/** Buys a look for tickets. */
export function buyLook(index: number, look: ShopItemInfo, price: number): boolean {
  return payTickets(price, () => {
    const shop = ShopManager.Instance
    if (!dealFor(shelf, index, look).isForSale) return false
    shop.deliverGoods('shop', look, shelf, index, BuyState.GetByAd, price)
    shop.subDataToSrever(shelf, true, BuyState.SkinTicket)
    return true
  })
}

function payTickets(amount: number, gives: () => boolean): boolean {
  let isPaid = false
  purchase({ price: { kind: 'skinTicket', amount }, gives, reason: 'shop' }, outcome => {
    isPaid = outcome === 'paid'
  })
  return isPaid
}
