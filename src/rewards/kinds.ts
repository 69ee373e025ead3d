import type { RowId, TableName } from '../framework/tables/ConfigManager'
import type { AwardItemInfo } from '../framework/tables/ConfigUtils'
import { type CurrencyChangeType, DropTpye } from '../framework/tables/LevelUtils'
import type { WindowID } from '../framework/windows/WindowID'

/** Options for a grant. Each kind reads those that concern it. */
export interface GrantParam {
  /** Where the rewards come from: the reason of a grant of diamonds, and the key to the currency log. */
  msg?: string
  /** Items go to the front of the holding queue. */
  isHead?: boolean
  /** Items go to the board of this activity. */
  activityId?: RowId
  /** The season pass that gets the experience and the draw coins. */
  MLAId?: RowId
  /** The counters wait until the rewards have flown to them. */
  inAni?: boolean
  /** Furniture gets its skin at once. */
  isWorn?: boolean
  /** More fields for the currency log. */
  exter?: Record<string, unknown>
}

/** All that is special about a kind of reward. Its owner defines it, and nobody else knows. */
export interface RewardKind {
  /** Gives it to the player, at once. */
  grant(award: AwardItemInfo, param: GrantParam): void
  /** What it is called: "金币". */
  name: string
  /** Its picture in the atlas. Things with a row of their own have theirs there. */
  picture?: string | ((id: RowId, passId?: RowId) => string)
  /** The picture depends on the id. With others an id names a row of the table `CoinPic`. */
  hasIds?: boolean
  /** The icon of its counter, where there is one: short lists show that. */
  icon?: string
  /** A smaller picture, for prices and lists. */
  smallPicture?: string
  /** For a kind with many things: each has a row in this table and a picture in this folder. */
  things?: { table: TableName; folder: string }
  /** The id where a list names only kind and amount. */
  defaultId?: RowId
  /** What its counter in the top bar says, where it has one there. */
  balance?(): number
  /** The effect that flies to its counter once it is collected. */
  flight?: string | ((id: RowId) => string | undefined)
  /** What the currency log calls it. */
  log?: CurrencyChangeType
  /** The window that shows it in place of the popup, if it has one now. A list only of such things goes there. */
  ownWindow?(id: RowId): WindowID | undefined
  /** Whether the player has it already, where nobody can have two. */
  isOwned?(id: RowId): boolean
  /** What the player gets instead in that case. */
  worth?(id: RowId): AwardItemInfo | undefined
  /** Opens the window in which the player sees more of it. */
  preview?(id: RowId, quality?: number): void
}

const kinds = new Map<number, RewardKind>()

/** Adds a kind of reward to the game. Parts do so in their `part.ts`. */
export function defineReward(type: DropTpye, kind: RewardKind): void {
  kinds.set(type, kind)
}

export function rewardKind(type: DropTpye | string): RewardKind | undefined {
  return kinds.get(Number(type))
}

/** Whether the player has it already, where nobody can have two. */
export function isOwned({ itemType, itemId }: AwardItemInfo): boolean {
  return !!itemId && (rewardKind(itemType)?.isOwned?.(itemId) ?? false)
}

/** How many of it the player gets: of a choice, as many as there are of the chosen thing. */
export function amountOf({ choices, Num, replacePropId, itemType }: AwardItemInfo): number {
  if (itemType !== DropTpye.choice) return Num
  return choices?.find(([id]) => id === Number(replacePropId))?.[1] ?? 0
}
