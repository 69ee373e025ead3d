import { StrengthManager } from '../../src/data/StrengthManager'
import { ExtraType, MergeItemStatus, SuperpowerPropType } from '../../src/framework/tables/LevelUtils'
import { isPlain } from '../../src/merge/Board'
import type { MergeBoard } from '../../src/merge/MergeBoard'
import { MergeManager } from '../../src/merge/MergeManager'
import { cellCount } from '../../src/merge/rules/cells'
import { canBeStored, dropOn } from '../../src/merge/rules/dropOn'
import { BoosterChain, boosterOf, boosterTargets, producerOf, propOf } from '../../src/merge/rules/kinds'
import {
  chargeItem,
  copyItem,
  feedContainer,
  feedTrashCan,
  mergeItems,
  splitItem,
} from '../../src/merge/rules/playDrop'
import { dropOwedItems } from '../../src/merge/rules/selfDrop'
import { sellItem } from '../../src/merge/rules/selling'
import { isCooling, tapProducer } from '../../src/merge/rules/tapProducer'
import { endTimer, timerAt, useHourglass } from '../../src/merge/rules/timers'
import type { MergeCellData } from '../../src/merge/types'
import {
  chainOf,
  goodsOf,
  isPartOf,
  laterGoodsOf,
  levelOf,
  missingFor,
  ordersNow,
  wantedNow,
  workOf,
} from './wishes'

/** What a player can do on the board, and how many seconds it takes to see it, to do it and to watch it happen. */
export const moves = { merge: 2, unpack: 2, use: 4, tap: 1, store: 3, sell: 3 }
export type Move = keyof typeof moves
type Found = [cell: number, item: MergeCellData]

/** With fewer free cells than these, purses are emptied, the trash can is fed, stored things stay stored. */
const [roomForPurses, roomForRubbish, roomForStored] = [12, 3, 10]

/** Finds moves on the main board and makes them, by the screen's own rules. Methods return the move. */
export class BoardMoves {
  /** How many of each item were sold because the board was full. */
  readonly sold = new Map<number, number>()

  protected get board(): MergeBoard {
    return MergeManager.Instance
  }

  /** What must not be merged away. */
  protected wanted(): Map<number, number> {
    return wantedNow()
  }

  /** The best thing to do now. */
  next(): Move | undefined {
    return (
      this.merge() ??
      this.unpack() ??
      this.takeBack() ??
      this.useThings() ??
      this.feed() ??
      this.produce() ??
      this.makeRoom()
    )
  }

  items(test: (item: MergeCellData) => boolean): Found[] {
    return [...this.board.board.items()].filter(([, item]) => test(item))
  }

  producers(): Found[] {
    return this.items(item => isPlain(item) && !!producerOf(item.id)?.refreshStorageTime.length)
  }

  freeCells(): number[] {
    return Array.from({ length: cellCount }, (_, cell) => cell).filter(this.board.board.isFree)
  }

  /** Ends timers that have run out, which the game does by itself. */
  endTimers(): void {
    for (const [cell] of this.items(item => !!(item.lockTime || item.bubbleTime || item.autoStorgeTime))) {
      if (dropOwedItems(this.board, cell)) continue
      const timer = timerAt(this.board.board, cell, this.board.now)
      if (timer && timer.elapsed >= timer.total) endTimer(this.board, cell)
    }
  }

  protected isWorthMerging(_id: number): boolean {
    return true
  }

  /** Merges what nobody asks for as it is. Cobwebs come first, since they free more. */
  protected merge(isPressed = false): Move | undefined {
    const wanted = this.wanted()
    const isFreeOrWeb = ({ state }: MergeCellData) => !state || state === MergeItemStatus.Trap
    const all = this.items(item => isFreeOrWeb(item) && Number(propOf(item.id)?.mergeDropId) > 0)
    const pairs = [...new Set(all.map(([, { id }]) => id))].flatMap(id => {
      const found = all.filter(([, item]) => item.id === id)
      const free = found.filter(([, item]) => isPlain(item))
      const web = found.find(([, { state }]) => state === MergeItemStatus.Trap)
      const spare = free.length - (isPressed ? 0 : (wanted.get(id) ?? 0))
      const target = web ?? (this.isWorthMerging(id) || isPressed ? free[1] : undefined)
      if (!free[0] || !target || spare < (web ? 1 : 2)) return []
      return [{ from: free[0][0], to: target[0], order: web ? 0 : levelOf(id) }]
    })
    for (const { from, to } of pairs.sort((a, b) => a.order - b.order)) {
      const outcome = dropOn(this.board.board, from, to)
      if (outcome.kind === 'merge' && mergeItems(this.board, from, to, outcome.dropId)) return 'merge'
    }
    return undefined
  }

  /** Takes out what waits for room. */
  protected unpack(): Move | undefined {
    const [waiting] = this.board.getMergeCache()
    const cell = waiting ? this.freeCells().find(each => this.board.hasRoomFor(waiting, each)) : undefined
    return cell !== undefined && this.board.pushItemToMainFromCache(cell) ? 'unpack' : undefined
  }

  /** Takes out what was stored, once there is much room. */
  private takeBack(): Move | undefined {
    const free = this.freeCells()
    const main = MergeManager.Instance
    if (free.length < roomForStored || main.getData().mergeDepot.length === 0) return undefined
    return main.pushItemToMainFromDepot(0, free[0]!) ? 'store' : undefined
  }

  // Chests, purses, cards and guests

  private useThings(): Move | undefined {
    const things = this.items(({ state }) => !state || state === MergeItemStatus.Lock)
    return things.some(([cell, item]) => this.useThing(cell, item)) ? 'use' : undefined
  }

  private useThing(cell: number, item: MergeCellData): boolean {
    const { board } = this
    if (item.state === MergeItemStatus.Lock) {
      if (this.items(({ lockTime }) => !!lockTime).length > 0) return false
      board.unlockTreasureChest(cell)
      return true
    }
    if (Number(propOf(item.id)!.extraType) === ExtraType.Consume) return this.empty(cell, item)
    return this.useBooster(cell, item)
  }

  /** Hourglasses, time machines and cards. */
  protected useBooster(cell: number, item: MergeCellData): boolean {
    const { board } = this
    const itemGroup = Number(propOf(item.id)!.itemGroup)
    if (itemGroup === BoosterChain.Hourglass) {
      const isHelpful = this.producers().some(([, producer]) => isCooling(producer, board.now))
      return isHelpful && useHourglass(board, cell).length > 0
    }
    if (itemGroup === BoosterChain.TimeMachine && !item.accelerateStartTime) {
      board.recordAccelerateStartTime(cell)
      return true
    }
    return this.useCard(cell, item)
  }

  /** Empties a chest, or a purse. While there is room, purses wait: two of them make a bigger one. */
  private empty(cell: number, { id }: MergeCellData): boolean {
    const { boxUnlockTime, mergeDropId } = propOf(id)!
    const hasTime = this.freeCells().length > roomForPurses && StrengthManager.Instance.getStrength() > 0
    if (!boxUnlockTime && Number(mergeDropId) && hasTime) return false
    const tap = tapProducer(this.board, cell, () => true)
    return tap.kind === 'currency' || tap.kind === 'produced'
  }

  /** Plays a card on the best thing that it can help. */
  private useCard(cell: number, card: MergeCellData): boolean {
    const { board } = this
    const [best] = boosterTargets(board.board, cell).sort(
      (a, b) => levelOf(board.board.at(b)!.id) - levelOf(board.board.at(a)!.id),
    )
    if (best === undefined) return false
    const power = boosterOf(card)
    if (power === SuperpowerPropType.Charge) return !!chargeItem(board, cell, best)
    if (this.freeCells().length === 0) return false
    if (power === SuperpowerPropType.Copy) return !!copyItem(board, cell, best)
    return power === SuperpowerPropType.Split && !!splitItem(board, cell, best)
  }

  /** Gives guests what they ask for, and on a full board the trash can what nobody wants. */
  private feed(): Move | undefined {
    const wanted = wantedNow()
    const spare = this.items(item => isPlain(item) && !producerOf(item.id) && !wanted.has(item.id))
    const hosts = [MergeItemStatus.Activity, MergeItemStatus.TrashCan]
    const isFull = this.freeCells().length < roomForRubbish
    for (const [to] of this.items(({ state }) => hosts.includes(state ?? 0))) {
      for (const [from, { id }] of spare) {
        const outcome = dropOn(this.board.board, from, to)
        if (outcome.kind === 'intoContainer' && feedContainer(this.board, from, to, outcome.entry))
          return 'use'
        if (outcome.kind !== 'intoTrashCan' || !isFull || isPartOf(id, wanted)) continue
        if (feedTrashCan(this.board, from, to, outcome.amount)) return 'use'
      }
    }
    return undefined
  }

  // Producing

  /** Taps the producer that helps the easiest order, directly or by parts for a better producer. */
  private produce(): Move | undefined {
    const isPossible = StrengthManager.Instance.getStrength() > 0 && this.freeCells().length > 0
    if (!isPossible) return undefined
    const ready = this.producers()
      .filter(([, item]) => !isCooling(item, this.board.now))
      .sort(([, a], [, b]) => levelOf(b.id) - levelOf(a.id))
    const work = (missing: Map<number, number>) =>
      [...missing.values()].reduce((sum, count) => sum + count, 0)
    const helpful = ordersNow()
      .map(missingFor)
      .sort((a, b) => work(a) - work(b))
      .flatMap(missing =>
        ready.filter(([, { id }]) => [...goodsOf(id), ...laterGoodsOf(id)].some(chain => missing.has(chain))),
      )
    const pay = () => StrengthManager.Instance.useStrength(1)
    return helpful.some(([cell]) => tapProducer(this.board, cell, pay).kind === 'produced')
      ? 'tap'
      : undefined
  }

  /** On a full board: stores what may be wanted later, merges what was kept, and sells rubbish last. */
  private makeRoom(): Move | undefined {
    if (this.freeCells().length > 0) return undefined
    const board = MergeManager.Instance
    const wanted = wantedNow()
    const goods = this.items(
      item => isPlain(item) && Number(propOf(item.id)?.sellCoin) > 0 && !producerOf(item.id),
    ).sort(([, a], [, b]) => workOf(a.id) - workOf(b.id))
    const idle = goods.filter(([, { id }]) => !isPartOf(id, wanted))
    const stored = idle.findLast(([, item]) => canBeStored(item))
    if (stored && board.checkDepotIsFilled()) board.buyDepotSlot()
    if (stored && board.pushItemToDepot(stored[0], 0)) return 'store'
    const merged = this.merge(true)
    const rubbish = idle[0] ?? goods[0]
    if (merged || !rubbish) return merged
    const [cell, { id }] = rubbish
    if (!sellItem(board, cell)) return undefined
    this.sold.set(chainOf(id), (this.sold.get(chainOf(id)) ?? 0) + 1)
    return 'sell'
  }
}
