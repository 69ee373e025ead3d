import { log } from '../../framework/log'
import { tell } from '../../framework/registers/deeds'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { DropTpye, MergeItemStatus, PackMode } from '../../framework/tables/LevelUtils'
import { host } from '../../host/Host'
import type { MergeBoard } from '../MergeBoard'
import type { MergeItemInfo } from '../types'
import { cellBeside, findFreeCells } from './cells'
import { type GuideState, noGuide } from './dropOn'
import { levelBelow, producerOf, propOf, refillOf, stateOf } from './kinds'
import { type Arrival, arrivalsOf, entriesOf, type Production, placeItem, productionDrop } from './produce'
import { chargesToWork, isCooling, stockOf } from './tapProducer'
import { recordTimeSaved } from './timers'

// Applies what `dropOn` decides to the record. Each function either does all of it, in one save, or changes
// nothing and returns undefined; the item then goes back to its cell. The view shows what they return.

/** The drop code of a bubble. */
const bubbleCode = 6

export interface MergePlay {
  /** What has come of the merge, the main thing first. */
  arrivals: Arrival[]
  /** The boxes beside it that have opened. */
  opened: number[]
}

/** Merges two items into what a row of `drop` yields. Each of its entries is drawn by its own chance. */
export function mergeItems(
  board: MergeBoard,
  from: number,
  to: number,
  dropId: RowId,
  guide: GuideState = noGuide,
): MergePlay | undefined {
  const target = board.board.at(to)
  const drawn = drawAll(board, dropId)
  if (!target || drawn.length === 0) return undefined

  return board.inOneSave(() => {
    const wasTrap = target.state === MergeItemStatus.Trap
    board.removeMultipleItemInMain([from, to])
    const arrivals: Arrival[] = []
    for (const [n, info] of drawn.entries()) {
      if (n > 0 && info.state === bubbleCode && guide.isCalm) continue
      const [cell] = findFreeCells(each => board.hasRoomFor(info.id, each), to, 1, true, true)
      if (cell !== undefined) arrivals.push(...arrivalsOf(placeItem(board, info, cell, to)))
      else if (stateOf(info) === MergeItemStatus.Flowerpot) board.createItemToCache(info.id)
    }
    tell('merge')
    const chests = arrivals.filter(({ item }) => isSecondChest(item.id, item.state))
    if (chests.length > 0) tell('mergeSecondChest', chests.length)
    return { arrivals, opened: wasTrap ? unlockBoxesAround(board, to) : [] }
  })
}

/** Draws each entry of a drop row by its own chance. */
function drawAll(board: MergeBoard, dropId: RowId): MergeItemInfo[] {
  const row = ConfigManager.Instance.getDataByID('drop', dropId)
  const infos: MergeItemInfo[] = []
  for (const [type, id, , weight, state] of row ? entriesOf(row) : []) {
    if (host.random() * 10_000 > weight) continue
    if (type !== DropTpye.Prop) log.error('暂时不支持', type)
    else if (id && board.canMake(id)) infos.push({ id, state, type })
  }
  return infos
}

function isSecondChest(id: number, state?: MergeItemStatus): boolean {
  return state === MergeItemStatus.Lock && propOf(id)?.itemLv === 2
}

/** Opens the boxes beside a cell, not those at its corners. */
function unlockBoxesAround(board: MergeBoard, cell: number): number[] {
  const boxes = [
    cellBeside(cell, -1, 0),
    cellBeside(cell, 0, 1),
    cellBeside(cell, 0, -1),
    cellBeside(cell, 1, 0),
  ].filter(each => board.board.at(each)?.state === MergeItemStatus.Cover)
  for (const box of boxes) board.unlockMultipleCoverItem([box])
  return boxes
}

// Cards

/** Charges that a card of each level gives. */
const cardCharges = [0, 5, 10, 20]

/** Charges a producer with a card. */
export function chargeItem(board: MergeBoard, card: number, target: number): true | undefined {
  const level = propOf(board.board.at(card)?.id)?.itemLv ?? 0
  if (!refillOf(producerOf(board.board.at(target)?.id))) return undefined
  return board.inOneSave(() => {
    tell('useCard', 1, 'charge')
    board.removeMultipleItemInMain([card])
    charge(board, target, level)
    return true
  })
}

/** Gives a producer the charges of a card of this level. Enough of them end its rest at once. */
export function charge(board: MergeBoard, cell: number, cardLevel: number): void {
  const item = board.board.at(cell)
  const refill = refillOf(producerOf(item?.id))
  if (!item || !refill) return
  recordTimeSaved(board, cell)
  const charges = cardCharges[cardLevel] ?? 0
  const { now } = board
  if (!isCooling(item, now)) {
    board.updateUseItemData(cell, undefined, charges, true)
    return
  }
  // The refill under way counts in proportion to the time that has passed.
  const waited = (now - (item.storgeTime ?? now)) / 1000
  const all = Math.floor((waited * refill.charges) / refill.seconds) + charges
  const isEnough = (item.storgeCount ?? 0) + all >= chargesToWork(item.id)
  // Otherwise completed refills are lost, and only the one under way goes on.
  if (isEnough) board.updateUseItemData(cell, now, all, true)
  else board.updateUseItemData(cell, stockOf(item, now).since, charges, true)
}

/** Splits an item into two of the level below: one in its place, one in the nearest free cell. */
export function splitItem(board: MergeBoard, card: number, target: number): Arrival[] | undefined {
  const row = propOf(board.board.at(target)?.id ?? 0)
  const id = row && levelBelow(row)
  if (!id || !board.canMake(id)) return undefined
  return board.inOneSave(() => {
    tell('useCard', 1, 'split')
    board.removeMultipleItemInMain([card, target])
    const cells = findFreeCells(board.board.isFree, target, 2, true, true)
    return cells.flatMap(cell => arrivalsOf(placeItem(board, { id }, cell, target)))
  })
}

/** Adds another of an item, in the free cell nearest to it. */
export function copyItem(board: MergeBoard, card: number, target: number): Production | undefined {
  const item = board.board.at(target)
  if (!item || !board.canMake(item.id)) return undefined
  return board.inOneSave(() => {
    tell('useCard', 1, 'copy')
    board.removeMultipleItemInMain([card])
    return productionDrop(board, { id: item.id, state: item.state }, target)
  })
}

// Things that take items

export interface ContainerPlay {
  isFull: boolean
  /** What the full container has become. */
  prize?: Production
}

/** Puts an item into a container. With the last one the container turns into its prize. */
export function feedContainer(
  board: MergeBoard,
  from: number,
  to: number,
  entry: number,
): ContainerPlay | undefined {
  const pack = board.board.at(to)?.extra?.pack
  if (pack?.[0] !== PackMode.Single) return undefined
  const [, needs, prize] = pack
  const isFull = needs.every(([, need, have], n) => have + (n === entry ? 1 : 0) >= Number(need))
  if (isFull && !board.canMake(prize)) return undefined
  return board.inOneSave(() => {
    board.capacityAdd(to, entry)
    board.removeMultipleItemInMain([from])
    if (!isFull) return { isFull }
    board.removeMultipleItemInMain([to])
    return { isFull, prize: placeItem(board, { id: prize }, to) }
  })
}

export interface TrashCanPlay {
  progress: number
  need: number
  /** The prize of a full trash can, which is gone then. */
  prize?: Production
}

/** Throws an item away. A full trash can leaves a prize beside it. */
export function feedTrashCan(
  board: MergeBoard,
  from: number,
  to: number,
  amount: number,
): TrashCanPlay | undefined {
  const can = board.board.at(to)
  const [need = 0, prize = 0] = propOf(can?.id)?.extraValue ?? []
  const progress = (can?.extra?.putProgress ?? 0) + amount
  const isFull = progress >= need
  if (can?.state !== MergeItemStatus.TrashCan || (isFull && !board.canMake(prize))) return undefined
  return board.inOneSave(() => {
    board.trashCanAddPutProgress(to, amount)
    board.removeMultipleItemInMain([from])
    if (!isFull) return { progress, need }
    board.removeMultipleItemInMain([to])
    // The can's own cell stays free for a moment, so that the prize is seen to fly out.
    const isFree = (cell: number) => cell !== to && board.board.isFree(cell)
    return { progress, need, prize: productionDrop(board, { id: prize }, to, undefined, isFree) }
  })
}
