import { log } from '../framework/log'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { SectionStorage } from '../framework/save/SectionStorage'
import type { RowId } from '../framework/tables/ConfigManager'
import { type AwardItemInfo, ConfigUtils } from '../framework/tables/ConfigUtils'
import type { DropTpye } from '../framework/tables/LevelUtils'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { instanceOf } from '../host/instances'
import { recordAward } from './currencyLog'
import { type GrantParam, isOwned, rewardKind } from './kinds'

declare module '../framework/windows/payloads' {
  interface EventPayloads {
    /** The popup has begun to hold these gains back from the counters, or releases them. */
    [GameEvent.AwardsHeld]: [{ gains: Gains; isFlying: boolean }]
  }
}

/** By how much counters of the top bar have risen. */
type Gains = ReadonlyMap<DropTpye, number>

/** Rewards, and how they are given and shown. */
export interface GetAwardParam extends GrantParam {
  data: AwardItemInfo[]
  /** A line below the title. */
  titleDesc?: string
  /** Called right after the rewards were given, unless a window other than the popup shows them. */
  getAwardCb?: () => void
  /** Called when the player has collected. */
  getBtnCb?: () => void
  /** Called when the popup is gone. */
  hideCb?: () => void
}

/** Rewards that the player has, but may not have seen yet. */
export interface GrantedAwards {
  param: GetAwardParam
  /** What the popup shows. */
  items: AwardItemInfo[]
  /** The window that shows them in place of the popup. */
  ownWindow?: WindowID
  /** The player already had one of the rewards that can be owned only once. */
  hadOne: boolean
  gains: Gains
}

/**
 * Gives the player a list of rewards, which is saved when this returns. No window is needed. To show them, too, call
 * `grantAndShowAwards` instead.
 */
export function grantAwards(param: GetAwardParam): GrantedAwards {
  const hadOne = param.data.some(isOwned)
  const items = param.data.map(award => ({ ...((isOwned(award) && worthOf(award)) || award) }))
  const windows = new Set(items.map(({ itemType, itemId = 0 }) => rewardKind(itemType)?.ownWindow?.(itemId)))
  const [ownWindow] = windows.size === 1 ? windows : []
  const before = balancesOf(items)
  SectionStorage.Instance.inOneSave(() => {
    for (const award of items) grant(award, ownWindow ? { ...param, isWorn: true } : param)
    for (const award of items) recordAward(award, param)
  })
  const gains = new Map([...balancesOf(items)].map(([type, now]) => [type, now - before.get(type)!]))
  return { param, items, ownWindow, hadOne, gains }
}

const worthOf = ({ itemType, itemId = 0 }: AwardItemInfo) => rewardKind(itemType)?.worth?.(itemId)

function balancesOf(items: AwardItemInfo[]): Map<DropTpye, number> {
  return new Map(
    items.flatMap(({ itemType }) => {
      const balance = rewardKind(itemType)?.balance
      return balance ? [[Number(itemType), balance()]] : []
    }),
  )
}

/** One reward that can't be given must not keep the player from the others. */
function grant(award: AwardItemInfo, param: GrantParam): void {
  const kind = rewardKind(award.itemType)
  if (!kind) log.error('Nobody has defined this kind of reward', award)
  try {
    kind?.grant(award, param)
  } catch (error) {
    log.error('A reward could not be granted', award, error)
  }
}

// Showing

/** Rewards that no popup has shown yet, the oldest first. */
class Unseen extends Array<GrantedAwards> {
  /** What the popup shows now. */
  shown?: GrantedAwards
}

const unseen = () => instanceOf(Unseen)

/** Gives the player a list of rewards and shows them, after those that are shown already. */
export function grantAndShowAwards(param: GetAwardParam): void {
  const awards = grantAwards(param)
  unseen().push(awards)
  tellCounters(awards, false)
  if (!awards.ownWindow) param.getAwardCb?.()
  showAwards()
}

/** The same with the rewards of a row of `drop`. */
export function byDropIdGetAward(
  dropId: RowId,
  msg: string,
  getAwardCb?: () => void,
  getBtnCb?: () => void,
): void {
  grantAndShowAwards({ msg, data: ConfigUtils.getItemInfoByDropId(dropId, 'drop'), getAwardCb, getBtnCb })
}

export function nextAwards(): GrantedAwards | undefined {
  const list = unseen()
  list.shown = list.shift()
  return list.shown
}

/** The player has collected what the popup shows, which may now fly to where it is counted. */
export function collectShownAwards(isFlying: boolean): void {
  const { shown } = unseen()
  unseen().shown = undefined
  if (shown) tellCounters(shown, isFlying)
}

function tellCounters({ gains }: GrantedAwards, isFlying: boolean): void {
  if (gains.size > 0) EventMonitor.Instance.Dispach(GameEvent.AwardsHeld, { gains, isFlying })
}

/** What a counter shows: the player's balance without the gains that the popup still holds back. */
export function displayedBalance(type: DropTpye): number {
  const { shown } = unseen()
  const held = [...unseen(), ...(shown ? [shown] : [])]
  return held.reduce((rest, { gains }) => rest - (gains.get(type) ?? 0), rewardKind(type)?.balance?.() ?? 0)
}

/** Opens the popup if something waits for it. Between two scenes it comes with the next window. */
export function showAwards(): void {
  const ui = UIManager.Instance
  EventMonitor.Instance.ClearTarget(unseen())
  if (unseen().length === 0 || ui.FindWindow(WindowID.UINewGetAwardView)) return
  if (ui.CanvasNode) ui.ShowWindow(WindowID.UINewGetAwardView)
  else EventMonitor.Instance.on(GameEvent.ShowUI, showAwards, unseen())
}
