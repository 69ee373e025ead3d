import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { ExtraType } from '../../framework/tables/LevelUtils'
import type { MergeBoard } from '../MergeBoard'
import type { MergeItemInfo } from '../types'
import { findFreeCells } from './cells'
import { producerOf, propOf } from './kinds'
import { type Arrival, arrivalsOf, entriesOf, placeItem } from './produce'
import { turnInto } from './tapProducer'
import { recordTimeSaved } from './timers'

export interface SelfDropPlay {
  /** What has fallen, and what the dropper has turned into. */
  arrivals: Arrival[]
  /** It has dropped for the last time. */
  isGone: boolean
}

/**
 * Lets a self-dropper drop what it owes into free cells that touch it. What finds no room stays owed. Returns
 * nothing for items of other kinds, and for one that owes nothing yet.
 */
export function dropOwedItems(board: MergeBoard, cell: number): SelfDropPlay | undefined {
  const item = board.board.at(cell)
  const row = ConfigManager.Instance.getDataByID('selfDropProp', item?.id)
  if (!item || !row || item.state || producerOf(item.id)) return undefined
  const { now } = board
  return board.inOneSave(() => {
    recordTimeSaved(board, cell)

    const periodMs = row.selfDropCD * 1000
    const stored = item.autoStorgeCount ?? 0
    const start = item.autoStorgeTime ?? now
    // With this flag, no new drops accrue while some are still owed.
    const stands = !!row.notAutoEnterCool && stored > 0
    const periods = stands || periodMs <= 0 ? 0 : Math.max(0, Math.floor((now - start) / periodMs))
    const owed = stored + periods
    const since = stands ? now : start + periods * periodMs
    if (owed <= 0) return undefined

    const maxOwed = row.selfDropMax || 1
    const life = row.SelfDropNum || Infinity
    const lived = board.getBeforeSelfDropNum(cell)
    const dropped = selfProductionDrop(board, cell, row.selfDropId, Math.min(owed, maxOwed, life - lived))
    if (dropped.length === 0) {
      board.updateSelfItemData(cell, since, owed)
      return { arrivals: [], isGone: false }
    }
    if (lived + dropped.length >= life) {
      board.removeMultipleItemInMain([cell])
      return { arrivals: dropped, isGone: true }
    }
    // A self-dropper that was full starts its next drop now.
    const left = Math.min(owed, maxOwed) - dropped.length
    board.updateSelfItemData(cell, owed >= maxOwed ? now : since, left, true)
    const { extraType, extraValue } = propOf(item.id)!
    const isOver = left <= 0 && extraType === ExtraType.Transforming
    const next = isOver ? arrivalsOf(turnInto(board, cell, extraValue[0])) : []
    return { arrivals: [...dropped, ...next], isGone: false }
  })
}

function selfProductionDrop(board: MergeBoard, cell: number, dropId: RowId, count: number): Arrival[] {
  const row = ConfigManager.Instance.getDataByID('drop', dropId)
  const [type, id, , , state] = (row && entriesOf(row)[0]) ?? []
  if (!id || !board.canMake(id)) return []
  const info: MergeItemInfo = { id, state, type }
  const hasRoom = (each: number) => board.hasRoomFor(id, each)
  return findFreeCells(hasRoom, cell, count, false).flatMap(each =>
    hasRoom(each) ? arrivalsOf(placeItem(board, info, each, cell)) : [],
  )
}
