import { log } from '../log'
import type { RowId } from '../tables/ConfigManager'

/** What the player does that other parts count or wait for. Each type is that of the deed's `about`. */
export interface Deeds {
  spendEnergy: undefined
  buyEnergy: 'diamonds' | 'video'
  /** In the shop, with diamonds. */
  buyItem: undefined
  /** For videos. */
  earnDiamonds: undefined
  earnStars: undefined
  /** The player wanted to spend more than there is; `inShop` when the shop is already open. */
  runShort: { of: 'energy' | 'coins' | 'diamonds'; inShop?: boolean }
  /** The new level. */
  reachLevel: number
  /** To its end. */
  watchVideo: undefined
  /** The main one. */
  finishGuide: undefined
  /** Shared the game for a reward. */
  share: undefined
  /** Watched what the channel's reward box shows. */
  finishRewardBox: undefined
  /** Added the game to the device's home screen. */
  putOnDesktop: undefined
  /** The game goes into the background. */
  leaveGame: undefined

  /** Two items of the board became one. */
  merge: undefined
  /** A merge has made a chest of the second level. */
  mergeSecondChest: undefined
  openChest: undefined
  openBubble: undefined
  /** Paid, to have it sooner. */
  speedUp: 'chest' | 'producer'
  useCard: 'charge' | 'split' | 'accelerate' | 'copy'
  buyDepotSlot: undefined
  /** Friends have come to help with the warehouse. `about` is how many there are by now. */
  helpWithWarehouse: number
  /** Goes to pay real money, perhaps outside of the game. */
  startPayment: undefined
  /** Has received what was paid for. The count is the amount in yuan. */
  payMoney: undefined
  /** The id of the order. */
  finishOrder: RowId

  /** The id of the building task. */
  finishBuilding: RowId
  /** The id of the activity. */
  openActivity: RowId
}

export type Deed = keyof Deeds
type Listener<D extends Deed> = (count: number, about: Deeds[D]) => void
/** How often, 1 by default, and `about` for the deeds that have one. */
type Told<D extends Deed> = undefined extends Deeds[D] ? [count?: number] : [count: number, about: Deeds[D]]

const listeners = new Map<Deed, Listener<never>[]>()

/** Tells that the player has done something. Rules call it once it is done; they needn't know who counts. */
export function tell<D extends Deed>(deed: D, ...[count = 1, about]: Told<D>): void {
  for (const listener of listeners.get(deed) ?? []) {
    try {
      listener(count, about as never)
    } catch (error) {
      // A listener that fails must not undo what the player has done.
      log.error('A deed was not counted:', deed, error)
    }
  }
}

/**
 * Listens to a deed for as long as the program runs. Parts do so in their `part.ts`, and reach managers by their
 * `Instance` only when they are called.
 */
export function onDeed<D extends Deed>(deed: D, listener: Listener<D>): void {
  listeners.set(deed, [...(listeners.get(deed) ?? []), listener as Listener<never>])
}
