import { log } from '../../framework/log'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { DropTpye, MergeItemStatus, PackMode, SuperpowerPropType } from '../../framework/tables/LevelUtils'
import type { PropComboRow } from '../../framework/tables/Tables'
import type { Board } from '../Board'
import type { MergeCellData } from '../types'
import { blockAt, columnOf, rowOf } from './cells'
import { boosterOf, boosterTargets, propOf } from './kinds'

/** What happens to an item that was dragged and dropped. */
export type DropOutcome =
  /** Back to its cell. */
  | { kind: 'home' }
  /** The same, because the guide wants another merge. */
  | { kind: 'refused' }
  /** To the empty cell. */
  | { kind: 'move' }
  /** The two change places. */
  | { kind: 'swap' }
  /** A flowerpot goes with all its cells: what to move, in this order. */
  | { kind: 'movePot'; steps: [from: number, to: number][] }
  /** The two become what a row of `drop` says. */
  | { kind: 'merge'; dropId: number }
  /** Into a container, where it counts for this entry of its needs. */
  | { kind: 'intoContainer'; entry: number }
  | { kind: 'intoTrashCan'; amount: number }
  | { kind: 'intoPot' }
  /** The card acts on what lies there. */
  | { kind: 'charge' | 'split' | 'copy' }

/** What the rules need to know of the guide. */
export interface GuideState {
  /** A guide is on the screen. Items don't move to free cells then, and cards don't act: none goes astray. */
  isRunning: boolean
  /** Merges bring no bubbles, which would get in the guide's way. */
  isCalm: boolean
  /** Merges to this cell would leave it without the items of its next steps. */
  refuses(cell: number): boolean
}

/** A board whose guide is over. */
export const noGuide: GuideState = { isRunning: false, isCalm: false, refuses: () => false }

const home = { kind: 'home' } as const
const swap = { kind: 'swap' } as const

/**
 * Decides what a dragged item does where it is let go; this changes nothing. `to` is -1 beside the grid. For a
 * flowerpot it is the cell below its own head, not below the finger.
 */
export function dropOn(board: Board, from: number, to: number, guide: GuideState = noGuide): DropOutcome {
  const item = board.at(from)
  if (!item || item.state === MergeItemStatus.Trap || item.state === MergeItemStatus.Cover) return home
  if (item.state === MergeItemStatus.Flowerpot) return movePot(board, board.headOf(from), to)
  const cell = board.headOf(to)
  if (to < 0 || cell === from) return home
  const target = board.at(cell)
  if (!target) return guide.isRunning ? home : { kind: 'move' }
  if (target.state === MergeItemStatus.Cover) return home

  if (canMergeEqual(item, target)) {
    if (guide.refuses(cell)) return { kind: 'refused' }
    return merge(propOf(item.id)?.mergeDropId ?? 0, item.id)
  }
  // A pot only takes things: merged or moved cell by cell, it would lose what it holds or be torn.
  if (target.state === MergeItemStatus.Flowerpot) {
    return canEnterPot(item, target) ? { kind: 'intoPot' } : home
  }
  const partners = partnersOf(item.id)
  const isBubble = target.state === MergeItemStatus.Bubble
  const comboDrop = isBubble ? undefined : partners?.get(target.id)
  if (comboDrop) return merge(comboDrop, item.id)
  if (target.state === MergeItemStatus.Trap) return home
  if (partners && !isBubble) return swap

  const booster = boosterOf(item)
  const isOrdinary =
    !booster || booster === SuperpowerPropType.ContinueAccelerate || !!boosterOf(target) || guide.isRunning
  if (isOrdinary) return feed(item, target) ?? (guide.isRunning ? home : swap)
  const action = cardActions[booster]
  return action && boosterTargets(board, from).includes(cell) ? { kind: action } : swap
}

const cardActions: Partial<Record<SuperpowerPropType, 'charge' | 'split' | 'copy'>> = {
  [SuperpowerPropType.Charge]: 'charge',
  [SuperpowerPropType.Split]: 'split',
  [SuperpowerPropType.Copy]: 'copy',
}

/** Whether an item may lie in the warehouse. What runs on by the clock must stay outside. */
export function canBeStored({ state = 0, lockTime }: MergeCellData): boolean {
  return !lockTime && !stayOutside.includes(state)
}
const stayOutside = [
  MergeItemStatus.Trap,
  MergeItemStatus.Cover,
  MergeItemStatus.Bubble,
  MergeItemStatus.Flowerpot,
]

// Merging

/** Whether the item can merge with an equal one at all. */
function isCanSynthesis({ id, state, accelerateStartTime }: MergeCellData): boolean {
  const isOwnKind = state === MergeItemStatus.Bubble || state === MergeItemStatus.Activity
  return !!propOf(id)?.mergeDropId && !isOwnKind && !accelerateStartTime
}

function canMergeEqual(item: MergeCellData, target: MergeCellData): boolean {
  const isHidden = target.state === MergeItemStatus.Bubble || target.state === MergeItemStatus.Cover
  return item.id === target.id && !isHidden && !target.accelerateStartTime && isCanSynthesis(item)
}

/** Without anything to make, the two stay as they are. */
function merge(dropId: number, id: number): DropOutcome {
  const row = ConfigManager.Instance.getDataByID('drop', dropId)
  if (!row) log.error(`drop表的id为${dropId}的数据不存在`, id)
  const yieldsItem = ConfigUtils.calcDropList(row).some(
    ([type, item]) => type === DropTpye.Prop && !!item && !!propOf(item),
  )
  return yieldsItem ? { kind: 'merge', dropId } : home
}

type ComboGroups = Map<number, Map<number, number>>
const comboSynthesisGroup = new WeakMap<object, ComboGroups>()

/** The items with which this one merges though they differ, and the drops that they make. */
function partnersOf(id: RowId): Map<number, number> | undefined {
  const table = ConfigManager.Instance.getDataList('propCombo')
  if (!table) return undefined
  if (!comboSynthesisGroup.has(table)) comboSynthesisGroup.set(table, groupCombos(Object.values(table)))
  return comboSynthesisGroup.get(table)!.get(id)
}

/** All pairs, under both items. Of several rows for a pair the first one counts. */
function groupCombos(rows: PropComboRow[]): ComboGroups {
  const groups: ComboGroups = new Map()
  const add = (item: number, partner: number, dropId: number) => {
    const partners = groups.get(item) ?? new Map<number, number>()
    if (!partners.has(partner)) partners.set(partner, dropId)
    groups.set(item, partners)
  }
  for (const { prop1, prop2, mergeDropId } of rows) {
    if (!prop1 || !prop2 || !mergeDropId) continue
    add(prop1, prop2, mergeDropId)
    add(prop2, prop1, mergeDropId)
  }
  return groups
}

// Things that take items

function feed(item: MergeCellData, target: MergeCellData): DropOutcome | undefined {
  if (item.state === MergeItemStatus.Bubble) return undefined
  const pack = target.extra?.pack
  if (pack) {
    if (pack[0] !== PackMode.Single) return home
    const entry = pack[1].findIndex(([id, need, have]) => Number(id) === item.id && have < Number(need))
    return entry < 0 ? undefined : { kind: 'intoContainer', entry }
  }
  if (target.state !== MergeItemStatus.TrashCan) return undefined
  const row = propOf(item.id)
  const coef = ConfigManager.Instance.getDataByID('propGroup', row?.itemGroup)?.coef || 0
  return coef === 0 ? swap : { kind: 'intoTrashCan', amount: coef * 2 ** ((row?.itemLv ?? 0) - 1) }
}

function canEnterPot(item: MergeCellData, { extra }: MergeCellData): boolean {
  const isFull = !!extra?.dropPropId || (extra?.inputProp?.length ?? 0) >= 2
  return !isFull && item.state !== MergeItemStatus.Bubble && !item.accelerateStartTime
}

/** A flowerpot takes the place of what is in its way, which goes where the pot was. */
function movePot(board: Board, from: number, to: number): DropOutcome {
  const cells = board.cellsOf(from)
  const width = Math.max(...cells.map(columnOf)) - columnOf(from) + 1
  const height = Math.max(...cells.map(rowOf)) - rowOf(from) + 1
  const block = to < 0 || to === from ? undefined : blockAt(to, width, height)
  if (!block) return home
  const shift = to - from
  const other = board.headOf(to)
  const isOtherPot = board.at(to)?.state === MergeItemStatus.Flowerpot && other !== from
  // Another pot changes places with this one only when it lies exactly there.
  if (isOtherPot && (other !== to || board.cellsOf(to).join() !== block.join())) return home
  for (const cell of block) {
    const { state } = board.at(cell) ?? {}
    if (state === MergeItemStatus.Trap || state === MergeItemStatus.Cover) return home
    if (state !== MergeItemStatus.Flowerpot) continue
    const head = board.headOf(cell)
    if (head !== from && head !== other) return home
  }
  const steps = block.map((cell): [number, number] => [cell - shift, cell])
  return { kind: 'movePot', steps: shift > 0 ? steps.reverse() : steps }
}
