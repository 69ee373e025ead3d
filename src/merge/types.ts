import type { RowId, SavedId } from '../framework/tables/ConfigManager'
import type { DropTpye, MergeItemStatus, PackMode } from '../framework/tables/LevelUtils'

// The records of the boards, as they are saved. Times are in ms; a clock holds the START of what runs, so moving
// it back ends that sooner.

/** One board. */
export interface MergeData {
  /** By cell. Cells beyond the end of the list are empty. */
  mergeMain: (MergeCellData | null)[]
  /** The warehouse, slot by slot. Only the main board has one. */
  mergeDepot: MergeCellData[]
  /** Ids of granted items that wait for a free cell, the next one first. */
  mergeCache: number[]
  /** The collection book: 1 for an item that was obtained, 2 once its reward is claimed. */
  mergeCartography: Record<string, number>
  /** How many of its scripted outputs each producer has given here. */
  mergeFixed: Record<string, number>
  /** Slots of the warehouse that belong to the player for good. */
  depotNum: number
  /** Slots that were given as rewards, by their row of `house`. */
  freeDepotNum: Record<string, FreeDepotData>
  /** Level and total experience: activity boards only. */
  actLevel?: number
  actExp?: number
  /** In a save, where `actExp` may be less: see `rules/olderLevels.ts`. */
  actExpToday?: number
}

/** One item, wherever it lies: on a cell, in the warehouse or in a flowerpot. */
export interface MergeCellData {
  id: number
  /** The last change. */
  timeStamp: number
  /** Absent for an item that is free to use. */
  state?: MergeItemStatus
  /** Charges of a producer at `storgeTime`, from which its refill counts. */
  storgeCount?: number
  storgeTime?: number
  /** Drops that a self-dropper owes since `autoStorgeTime`, from which the next one counts. */
  autoStorgeCount?: number
  autoStorgeTime?: number
  bubbleTime?: number
  /** Set while a chest is being unlocked. */
  lockTime?: number
  /** Set once a time machine runs. */
  accelerateStartTime?: number
  /** When it came into the warehouse, where its producer clocks stand still. */
  depotTime?: number
  extra?: MergeCellExtra
}

export interface MergeCellExtra {
  /** What a container wants. */
  pack?: MergePackData
  /** What has gone into a trash can. */
  putProgress?: number
  /** What lies in an empty flowerpot, at most two. */
  inputProp?: PotInputData[]
  /** What a full flowerpot gives. */
  dropPropId?: number
  /** The top left cell of a flowerpot, on each of its cells. */
  headIndex?: number
  /** Batches that a self-dropper has made. */
  selfDropNum?: number
  /** How often a producer has run empty. */
  useDropPropEnterCdCount?: number
  /** Set on a box that holds a free item instead of a cobweb. */
  itemStatus?: number | string
}

/** An item that a container wants, how many of it, and how many are in. */
export type PackNeed = [id: SavedId, need: SavedId, have: number]

/** Mode, what it wants, and the item that it becomes. */
export type MergePackData =
  | [mode: PackMode.Single, needs: PackNeed[], changeItemId: RowId]
  | [mode: PackMode.Group, ids: string[], changeItemId: RowId]

export interface PotInputData {
  inputPotTime: number
  data: MergeCellData
}

/** Slots of the warehouse from one source. */
export interface FreeDepotData {
  id: number
  /** 0 for slots that stay. */
  startTime: number
  /** Minutes; -1 for good. */
  depotTime: number
  depotNum: number
}

/** An item to be made. */
export interface MergeItemInfo {
  id: RowId
  /** A state code of the table `drop`, see `stateOf`. Absent for the item's natural state. */
  state?: number | string
  /** The kind of drop that it came from. */
  type?: DropTpye
  /** It becomes the selected item. */
  isSelect?: boolean
  /** What a full flowerpot will give. */
  fullPotDropPropId?: RowId
}

/** What the info bar shows of an item. */
export interface PropDesData {
  Type?: MergeItemStatus
  /** A countdown runs. */
  IsCool?: boolean
  SellCount?: number
  /** What finishes the countdown now; 0 for no such offer. */
  CoolFinishNeedDiamondCount?: number
  CoolFinishNeedVideoCount?: number
  /** Asks before it sells. */
  sellTip?: boolean
  pack?: PackNeed[] | string[]
  /** A time machine speeds the countdown up. */
  isContinueAccelerateCoolDown?: boolean
}

export interface ConsumeInfo {
  /** Where the items fly, as a point of the screen. */
  wpos?: { x: number; y: number }
}
