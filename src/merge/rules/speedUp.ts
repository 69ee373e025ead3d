import { UserManager } from '../../data/UserManager'
import { AdVideoType } from '../../framework/channels'
import { tell } from '../../framework/registers/deeds'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { CurrencyChangeChannel, CurrencyChangeType, PropType } from '../../framework/tables/LevelUtils'
import { AnalyticsManager } from '../../platform/AnalyticsManager'
import { type Outcome, type Price, purchase } from '../../rewards/purchase'
import type { MergeBoard } from '../MergeBoard'
import type { MergeCellData } from '../types'
import { producerOf, propOf } from './kinds'
import { shortenTimer, type Timer, timerAt } from './timers'

// Waiting can be cut short: free of charge a few times, for diamonds, or for videos.

export type SpeedUpWay = 'free' | 'diamond' | 'video'

/** Countdowns that are paused until their payment is settled, and since when. */
const paused = new WeakMap<MergeCellData, number>()

function cellOf(board: MergeBoard, item: MergeCellData): number {
  return board.board.data.mergeMain.indexOf(item)
}

/** The countdown of an item as the player sees it. */
export function waitOf(board: MergeBoard, item: MergeCellData): Timer | undefined {
  return timerAt(board.board, cellOf(board, item), paused.get(item) ?? board.now)
}

export function isPaused(item: MergeCellData): boolean {
  return paused.has(item)
}

/** Whether this wait can be ended for free: beginners a few times, and the first chests of each chain. */
export function isFree({ id, lockTime }: MergeCellData): boolean {
  const user = UserManager.Instance
  return lockTime ? user.getUnlockBoxFree(propOf(id)?.itemGroup ?? 0) : user.getUnlockFreeCount() > 0
}

/**
 * Pays to shorten or end the countdown of an item. It is paused until the payment is settled, and continues
 * if that failed. `done` gets the outcome, and the item's cell or -1 if the item has gone.
 */
export function speedUp(
  board: MergeBoard,
  item: MergeCellData,
  way: SpeedUpWay,
  done?: (outcome: Outcome, cell: number) => void,
): void {
  const timer = waitOf(board, item)
  if (!timer || isPaused(item) || (way === 'free' && !isFree(item))) {
    done?.('failed', cellOf(board, item))
    return
  }
  const { lockTime, storgeTime } = item
  const isBubble = timer.kind === PropType.Bubble
  const count = timer.diamonds
  const track = (eventType: 'click' | 'suc') => report(isBubble, item.id, way, eventType, count)
  if (isBubble || way !== 'diamond') track('click')
  paused.set(item, board.now)
  let cell = -1
  const gives = () => {
    cell = cellOf(board, item)
    if (cell < 0) return false
    if (way === 'free') useFreeTime(item)
    if (way === 'video') watch(board, item, timer)
    else end(board, item)
    return true
  }
  purchase({ price: priceOf(way, count), gives, ...reasonOf(isBubble, way, count) }, outcome => {
    if (outcome !== 'paid') {
      cell = cellOf(board, item)
      goOn(board, item)
    } else {
      if (way !== 'free') track('suc')
      if (lockTime) tell('speedUp', 1, 'chest')
      else if (storgeTime && !isBubble) tell('speedUp', 1, 'producer')
    }
    done?.(outcome, cell)
  })
}

function priceOf(way: SpeedUpWay, count: number): Price {
  if (way === 'diamond') return { kind: 'diamond', amount: count }
  return way === 'video' ? { kind: 'video', place: AdVideoType.Bubble } : { kind: 'free' }
}

function reasonOf(isBubble: boolean, way: SpeedUpWay, count: number) {
  const channnal = isBubble ? CurrencyChangeChannel.UnlockBubble : CurrencyChangeChannel.PropAcc
  return {
    reason: isBubble ? 'accBubbleClick' : 'accBtnClick',
    log: way === 'diamond' ? [{ type: CurrencyChangeType.UseDiamond, channnal, count }] : [],
  }
}

function useFreeTime({ id, lockTime }: MergeCellData): void {
  if (lockTime) UserManager.Instance.setUnlockBoxFree(propOf(id)?.itemGroup ?? 0)
  else UserManager.Instance.setUnlockFreeCount()
}

/** Frees an item from its bubble. Any other countdown is moved to its end, and then ends as usual. */
function end(board: MergeBoard, item: MergeCellData): void {
  const timer = waitOf(board, item)
  const cell = cellOf(board, item)
  paused.delete(item)
  if (timer?.kind === PropType.Bubble) board.unlockBubble(cell)
  else if (timer) shortenTimer(board, cell, Math.ceil(Math.max(0, timer.total - timer.elapsed)))
}

/** Shortens the wait by what one video is worth. */
function watch(board: MergeBoard, item: MergeCellData, { videos, total }: Timer): void {
  const prices = producerOf(item.id) ?? ConfigManager.Instance.getDataByID('selfDropProp', item.id)
  if (videos <= 1) end(board, item)
  else goOn(board, item, total / Number(prices?.videoSpeed))
}

/** Resumes a paused countdown, and moves it forward by this many seconds. */
function goOn(board: MergeBoard, item: MergeCellData, seconds = 0): void {
  const since = paused.get(item)
  paused.delete(item)
  const cell = cellOf(board, item)
  if (since !== undefined && cell >= 0) shortenTimer(board, cell, seconds - (board.now - since) / 1000)
}

function report(isBubble: boolean, itemId: number, way: SpeedUpWay, eventType: string, count: number): void {
  const more = { itemId, eventType, ...(way !== 'video' && { count }) }
  if (!isBubble) AnalyticsManager.Instance.sendEvent('boost', { type: way, ...more })
  else if (way === 'diamond' && eventType === 'suc')
    AnalyticsManager.Instance.sendEvent('bubble', { type: way, ...more })
  else AnalyticsManager.Instance.sendEvent('bubble', { btnType: way, ...more })
}
