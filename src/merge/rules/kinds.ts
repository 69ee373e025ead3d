import { ConfigManager, type RowId, type RowOf } from '../../framework/tables/ConfigManager'
import { ExtraType, MergeItemStatus, SuperpowerPropType } from '../../framework/tables/LevelUtils'
import type { Board } from '../Board'
import type { MergeCellData, MergeItemInfo } from '../types'

/** Chains with a power of their own. */
export enum BoosterChain {
  Charge = 209,
  Split = 210,
  Hourglass = 211,
  TimeMachine = 214,
}

// What the charge and the split card leave alone
// biome-ignore format: a plain list of ids
const dontChargeProp = [
  33505, 34102, 34103, 34802, 33802, 33803, 33804, 33805, 33806, 33807, 33901, 33902, 33903, 34601, 34301, 34302,
  34303, 34304, 34305, 34306, 35001, 36802, 36803, 36804, 38804, 38704, 38604, 40202, 41702, 42102, 42103, 42104,
  41201, 41202, 41203, 41301, 41302, 41303, 41401, 41402, 41403, 41505,
]
const dontSplitProp = [37902, 38902, 39102, 42102, 42103, 42104, 41701, 41702]

/** The item ids of a flowerpot that takes things, and of one that holds a product. */
export const [emptyPotId, fullPotId] = [39301, 39302]

/** The highest level that a split card of each level splits. */
const splitLevels = [0, 4, 6, 8]

export function propOf(id?: RowId | null): RowOf<'prop'> | undefined {
  return ConfigManager.Instance.getDataByID('prop', id)
}

/** How many charges come back, and in how many seconds. */
export interface Refill {
  charges: number
  seconds: number
}

/** How a producer is refilled. Nothing for one that is not. */
export function refillOf(row?: RowOf<'useDropProp'>): Refill | undefined {
  const [charges = 0, seconds = 0] = row?.refreshStorageTime ?? []
  return charges > 0 && seconds > 0 ? { charges, seconds } : undefined
}

/** The state of a new item, by its drop's code. The codes 5 to 7 are not the states with these numbers. */
export function stateOf({ id, state }: MergeItemInfo): MergeItemStatus {
  const kind = propOf(id)?.extraType
  const code = Number(state) || 0
  if (kind === ExtraType.Activity && (code === 0 || code === 5)) return MergeItemStatus.Activity
  if (kind === ExtraType.TrashCan && code === 0) return MergeItemStatus.TrashCan
  if (kind === ExtraType.Flowerpot && (code === 0 || code === 7)) return MergeItemStatus.Flowerpot
  if (code === 5 || code === 1) return MergeItemStatus.Trap
  if (code === 6 || code === 3) return MergeItemStatus.Bubble
  if (code === 7 || code === 4) return MergeItemStatus.Lock
  return MergeItemStatus.Normal
}

/** Which booster an item is. A time machine is one while it runs. */
export function boosterOf({ id, state, accelerateStartTime }: MergeCellData): SuperpowerPropType {
  if (state === MergeItemStatus.Bubble) return SuperpowerPropType.None
  const row = propOf(id)
  if (row?.extraType === ExtraType.CopyCard) return SuperpowerPropType.Copy
  switch (row?.itemGroup) {
    case BoosterChain.Charge:
      return SuperpowerPropType.Charge
    case BoosterChain.Split:
      return SuperpowerPropType.Split
    case BoosterChain.TimeMachine:
      return accelerateStartTime ? SuperpowerPropType.ContinueAccelerate : SuperpowerPropType.None
    case BoosterChain.Hourglass:
      return SuperpowerPropType.Accelerate
    default:
      return SuperpowerPropType.None
  }
}

type Test = (target: MergeCellData, row: RowOf<'prop'>) => boolean

/** The cells on which the card in a cell may act. */
export function boosterTargets(board: Board, cardCell: number): number[] {
  const card = board.at(cardCell)
  const test = card && targetTest(card)
  if (!test) return []
  const cells: number[] = []
  for (const [cell, item] of board.items()) {
    const row = propOf(item.id)
    // A chest that is being unlocked would open for free.
    const isFree = !item.state && !item.lockTime
    if (cell !== cardCell && row && isFree && test(item, row)) cells.push(cell)
  }
  return cells
}

function targetTest(card: MergeCellData): Test | undefined {
  const level = propOf(card.id)?.itemLv ?? 0
  switch (boosterOf(card)) {
    case SuperpowerPropType.Charge:
      return canCharge
    case SuperpowerPropType.Split:
      return (target, row) => row.itemLv <= (splitLevels[level] ?? 0) && canSplit(target, row)
    case SuperpowerPropType.Copy: {
      const maxLevel = ConfigManager.Instance.getDataByID('super', card.id)?.superNum || 0
      return (target, row) => row.itemLv <= maxLevel && !producerOf(target.id) && !boosterOf(target)
    }
    default:
      return undefined
  }
}

export const canCharge: Test = ({ id, storgeTime }) => {
  const producer = producerOf(id)
  return !!storgeTime && !!refillOf(producer) && !!producer?.useDropId && !dontChargeProp.includes(id)
}

export const canSplit: Test = (target, row) => {
  const producer = producerOf(target.id)
  const isOneShot = !!producer?.totalStorage && !refillOf(producer)
  return (
    row.extraType !== ExtraType.Flowerpot &&
    !boosterOf(target) &&
    !isOneShot &&
    !target.accelerateStartTime &&
    !dontSplitProp.includes(target.id) &&
    !!levelBelow(row)
  )
}

/** The item one level below in the same chain. */
export function levelBelow({ itemGroup, itemLv }: RowOf<'prop'>): RowId | undefined {
  const level = itemLv - 1
  return ConfigManager.Instance.getDataByField('prop', 'itemGroup', itemGroup).find(
    row => row.itemLv === level,
  )?.id
}

export function producerOf(id?: RowId | null): RowOf<'useDropProp'> | undefined {
  return ConfigManager.Instance.getDataByID('useDropProp', id)
}
