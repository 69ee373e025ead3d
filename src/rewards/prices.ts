import { UserManager } from '../data/UserManager'
import { PlatAdaptorManager } from '../platform/PlatAdaptorManager'
import { definePrice, type PriceKind } from './purchase'

const user = () => UserManager.Instance

definePrice('free', { take: (_price, _purchase, answer) => answer('paid') })

/** A wallet that says at once whether it holds enough. */
function defineWallet(
  kind: Extract<PriceKind, 'coin' | 'star' | 'skinTicket'>,
  use: (amount: number, inShop?: boolean) => boolean,
  add: (amount: number) => void,
): void {
  definePrice(kind, {
    take: ({ amount }, { inShop }, answer) => {
      // A missing price doesn't mean that something is free.
      if (!(amount > 0)) answer('failed')
      else answer(use(amount, inShop) ? 'paid' : 'short')
    },
    refund: ({ amount }) => add(amount),
  })
}

defineWallet(
  'coin',
  (amount, inShop) => user().useCoin(amount, inShop),
  amount => user().addCoin(amount),
)
defineWallet(
  'star',
  amount => user().useTicket(amount),
  amount => user().addTicket(amount),
)
defineWallet(
  'skinTicket',
  amount => user().useSkinTicket(amount),
  amount => user().addSkinTicket(amount),
)

definePrice('diamond', {
  take: ({ amount }, { inShop, reason }, answer) =>
    user().useDiamond(amount, inShop, reason, isPaid => {
      if (isPaid) answer('paid')
      else answer(user().getDiamond() < amount ? 'short' : 'failed')
    }),
  refund: ({ amount }, { reason }) => user().addDiamond(amount, false, reason, true),
})

definePrice('video', {
  take: ({ place }, _purchase, answer) =>
    PlatAdaptorManager.Instance.showVideoAd(place, isWatched => answer(isWatched ? 'paid' : 'failed')),
})
