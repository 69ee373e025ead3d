import { log } from '../log'
import type { RowId } from '../tables/ConfigManager'

/** What the player does that somebody counts or waits for, each with what is told about it. */
export interface Deeds {
  spendEnergy: undefined
  buyEnergy: 'diamonds' | 'video'
  /** In the shop, with diamonds. */
  buyItem: undefined
  /** For videos. */
  earnDiamonds: undefined
  earnStars: undefined
  /** Wanted to spend more than there is; `inShop` when the shop is open already. */
  runShort: { of: 'energy' | 'coins' | 'diamonds'; inShop?: boolean }
  /** About the level. */
  reachLevel: number
  /** To its end. */
  watchVideo: undefined
  /** The main one. */
  finishGuide: undefined
  /** Shared the game for a reward. */
  share: undefined
  /** Watched what the channel's reward box shows. */
  finishRewardBox: undefined
  /** Put the game beside the other programs of the device. */
  putOnDesktop: undefined
  /** Turns to something else, for a moment or for good. */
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
  /** Has what was paid for. Counts in yuan. */
  payMoney: undefined
  /** About the order. */
  finishOrder: RowId

  /** About the building task. */
  finishBuilding: RowId
  /** About the activity. */
  openActivity: RowId
}

export type Deed = keyof Deeds
type Listener<D extends Deed> = (count: number, about: Deeds[D]) => void
/** How often, which is once if nothing is said, and what it was about if this deed tells that. */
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
