import type { RowId } from '../../framework/tables/ConfigManager'
import type { MLAGear } from '../../framework/tables/LevelUtils'

export interface DrawnCard {
  /** Its place in the grid, row by row. */
  index: number
  dropId: number
}

interface Storey {
  /** Cards that were paid for with diamonds. */
  diamondDiamondCount: number
  award: DrawnCard[]
}

export interface TaskCount {
  count: number
  Received: boolean
}

/** What the player has done in one season pass. */
export interface PassRecord {
  /** When the day's tasks were last begun. */
  signData: number
  exp: number
  /** How much of it was reported to the leaderboard. */
  reportedExp: number
  raffleCoin: number
  /** Whether the silver and the gold card were bought. */
  gear30Recharge: boolean
  gear88Recharge: boolean
  /** Cards whose payment came when the pass was over for good. */
  lateCards?: MLAGear[]
  /** Levels whose reward was claimed. */
  freeReceived: number[]
  gear30Received: number[]
  gear88Received: number[]
  task: Record<string, TaskCount>
  luckDraw: { curStorey: number; allData: Record<string, Storey> }
  isFirstEnter: boolean
}

export function freshPass(): PassRecord {
  return {
    signData: 0,
    exp: 0,
    reportedExp: 0,
    raffleCoin: 0,
    gear30Recharge: false,
    gear88Recharge: false,
    freeReceived: [],
    gear30Received: [],
    gear88Received: [],
    task: {},
    luckDraw: { curStorey: 1, allData: {} },
    isFirstEnter: false,
  }
}

/** What the rules of a pass share: its record, if it has one, and a way to save it. */
export interface PassRecords {
  recordOf(passId: RowId): PassRecord | undefined
  /** All passes that were not over when the game started. */
  living(): RowId[]
  save(): void
}
