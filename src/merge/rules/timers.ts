import { hourMs } from '../../framework/gameClock'
import { tell } from '../../framework/registers/deeds'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { MergeItemStatus, PropType } from '../../framework/tables/LevelUtils'
import type { Board } from '../Board'
import type { MergeBoard } from '../MergeBoard'
import type { MergeCellData } from '../types'
import { neighboursOf } from './cells'
import { BoosterChain, producerOf, propOf, refillOf } from './kinds'
import { type Arrival, arrivalsOf } from './produce'
import { chargesToWork, isCooling, stockOf, turnInto } from './tapProducer'

/**
 * Every countdown of the board is worked out from its record, which holds when it began. So time passes alike on the
 * screen, in the background and while the game is closed, and is never counted twice.
 */
export interface Timer {
  kind: PropType
  /** In seconds. */
  total: number
  elapsed: number
  /** What it costs to end the countdown now; 0 where that isn't offered. */
  diamonds: number
  videos: number
  /** A time machine beside it makes its time pass twice as fast. */
  isFast: boolean
}

interface Start {
  kind: PropType
  since: number
  total: number
  prices?: { diamondSpeed?: number | string; videoSpeed?: number | string }
}

const machineHours = [2, 2, 4, 8, 16]
/** How far an hourglass of each level moves the clocks forward. */
export const hourglassMs = [0, 1, 2, 4].map(hours => hours * hourMs)

/** The countdown of the item on a cell, if it has one. */
export function timerAt(board: Board, cell: number, now: number): Timer | undefined {
  const item = board.at(cell)
  const start = item && startOf(item, now)
  if (!start) return undefined
  const { kind, since, total, prices } = start
  if (kind === PropType.Bubble) {
    return { kind, total, elapsed: (now - since) / 1000, isFast: false, ...bubblePrices(item) }
  }
  const machines = machinesBeside(board, cell)
  const elapsed = (now - since + timeWon(item, machines, now)) / 1000
  return {
    kind,
    total,
    elapsed,
    diamonds: priceAt(elapsed / total, prices?.diamondSpeed),
    videos: priceAt(elapsed / total, prices?.videoSpeed),
    isFast: machines.some(machine => now < endOfTimeMachine(machine)),
  }
}

function startOf(item: MergeCellData, now: number): Start | undefined {
  const row = propOf(item.id)
  if (item.state === MergeItemStatus.Bubble) {
    return { kind: PropType.Bubble, since: item.bubbleTime ?? now, total: row?.bubbleTime || 0 }
  }
  const prices = producerOf(item.id)
  if (item.lockTime) {
    const total = 60 * (row?.boxUnlockTime || 0)
    return { kind: PropType.TreasureChest, since: item.lockTime, total, prices }
  }
  if (item.state) return undefined
  const refill = refillOf(prices)
  if (prices && refill) {
    // A resting producer has no charge in its record until the rest is over.
    if ((item.storgeCount ?? 0) > 0) return undefined
    const total = Math.ceil(chargesToWork(item.id) / refill.charges) * refill.seconds
    return { kind: PropType.UseDrop, since: item.storgeTime ?? now, total, prices }
  }
  const dropper = prices ? undefined : ConfigManager.Instance.getDataByID('selfDropProp', item.id)
  if (!dropper || item.autoStorgeCount) return undefined
  const total = dropper.selfDropCD || 0
  return { kind: PropType.SelfDrop, since: item.autoStorgeTime ?? now, total, prices: dropper }
}

/** The price to skip the rest of a countdown. It falls as time passes, but never below 1. */
function priceAt(share: number, full?: number | string): number {
  const price = Number(full) || 0
  return price > 0 ? Math.min(price, Math.max(1, price - Math.floor(share * price))) : 0
}

/** A bubble has one price for its whole life, or opens for a video. */
function bubblePrices({ id }: MergeCellData): { diamonds: number; videos: number } {
  const diamonds = Math.max(0, propOf(id)?.buyBubbleValue || 0)
  return { diamonds, videos: diamonds > 0 ? 0 : 1 }
}

// What ends

/**
 * Ends the countdown of an item whose time is up. A bubble bursts, and what is left of it arrives; a producer holds
 * its charges, a chest is open. A self-dropper drops by itself, see `dropOwedItems`.
 */
export function endTimer(board: MergeBoard, cell: number): Arrival[] {
  const item = board.board.at(cell)
  const timer = timerAt(board.board, cell, board.now)
  if (!item || !timer) return []
  return board.inOneSave(() => {
    recordTimeSaved(board, cell)
    if (timer.kind === PropType.Bubble) {
      const rest = turnInto(board, cell, propOf(item.id)?.bubbleBurst)
      if (!rest) board.removeMultipleItemInMain([cell])
      return arrivalsOf(rest)
    }
    if (timer.kind === PropType.TreasureChest) board.unlockTreasureChest(cell)
    if (timer.kind === PropType.UseDrop) fill(board, cell)
    return []
  })
}

/** Saves the charges that have come back to a producer. */
function fill(board: MergeBoard, cell: number): void {
  const item = board.board.at(cell)!
  if (isCooling(item, board.now)) return
  const { count, since } = stockOf(item, board.now)
  const total = producerOf(item.id)?.totalStorage || 0
  const isOver = count > total
  const change = (isOver ? total : count) - (item.storgeCount ?? 0)
  board.updateUseItemData(cell, isOver ? board.now : since, change, true)
}

/** Moves a countdown forward by this many seconds. */
export function shortenTimer(board: MergeBoard, cell: number, seconds: number): void {
  board.inOneSave(() => {
    recordTimeSaved(board, cell)
    board.updateitemTime(cell, seconds)
  })
}

/** Uses an hourglass: time passes for all producers, self-droppers and chests. Returns their cells. */
export function useHourglass(board: MergeBoard, cell: number): number[] {
  const level = propOf(board.board.at(cell)?.id)?.itemLv ?? 0
  return board.inOneSave(() => {
    tell('useCard', 1, 'accelerate')
    board.removeMultipleItemInMain([cell])
    const hit = [...board.board.items()].filter(([, item]) => runsByClock(item)).map(([each]) => each)
    for (const each of hit) shortenTimer(board, each, (hourglassMs[level] ?? 0) / 1000)
    return hit
  })
}

function runsByClock({ id, state, lockTime, autoStorgeTime }: MergeCellData): boolean {
  if (lockTime) return state !== MergeItemStatus.Bubble
  return !state && !!(autoStorgeTime || refillOf(producerOf(id)))
}

// Time machines

export function isTimeMachine({ id }: MergeCellData): boolean {
  return propOf(id)?.itemGroup === BoosterChain.TimeMachine
}

/** When a running time machine stops, in ms. */
export function endOfTimeMachine({ id, accelerateStartTime = 0 }: MergeCellData): number {
  return accelerateStartTime + (machineHours[propOf(id)?.itemLv ?? 0] ?? 2) * hourMs
}

/** Time machines that touch this cell and have been started. */
function machinesBeside(board: Board, cell: number): MergeCellData[] {
  return neighboursOf(cell).flatMap(neighbour => {
    const item = board.at(neighbour)
    return item?.accelerateStartTime ? [item] : []
  })
}

/**
 * The ms that machines have added to an item's time since its record last changed. Several at once help no more than
 * one.
 */
function timeWon(item: MergeCellData, machines: MergeCellData[], now: number): number {
  const runs = machines
    .map((machine): [from: number, to: number] => [
      Math.max(item.timeStamp, machine.timeStamp, machine.accelerateStartTime!),
      Math.min(now, endOfTimeMachine(machine)),
    ])
    .sort(([a], [b]) => a - b)
  let won = 0
  let counted = 0
  for (const [from, to] of runs) {
    won += Math.max(0, to - Math.max(from, counted))
    counted = Math.max(counted, to)
  }
  return won
}

/**
 * Saves the time that an item has won from time machines, or that a machine has won for the items around it.
 * The board does so before either moves or goes, since it can't be worked out afterwards.
 */
export function recordTimeSaved(board: MergeBoard, cell: number): void {
  const winners = board.board.at(cell)?.accelerateStartTime ? neighboursOf(cell) : [cell]
  for (const winner of winners) {
    const timer = timerAt(board.board, winner, board.now)
    if (!timer || timer.kind === PropType.Bubble) continue
    const won = timeWon(board.board.at(winner)!, machinesBeside(board.board, winner), board.now)
    if (won > 0) board.updateitemTime(winner, won / 1000)
  }
}
