import { MLAManager } from '../../activity/MLAManager'
import { CurrencyNumChangeManager } from '../../data/CurrencyNumChangeManager'
import { StrengthManager } from '../../data/StrengthManager'
import { UserManager } from '../../data/UserManager'
import type { Node } from '../../engine/Node'
import { ConfigManager, type RowId } from '../../framework/ConfigManager'
import { EventMonitor } from '../../framework/EventMonitor'
import { GameEvent } from '../../framework/GameEvent'
import {
  ActivitGuidType,
  CurrencyChangeChannel,
  CurrencyChangeType,
  DropTpye,
  MergeType,
  MLAType,
} from '../../framework/LevelUtils'
import { UIManager } from '../../framework/UIManager'
import { GuideManager } from '../../guide/GuideManager'
import { AnalyticsManager } from '../../platform/AnalyticsManager'
import { RankManager } from '../../social/RankManager'
import { ActivityMergeManager } from '../boards'
import type { MergeCommonItem } from './MergeCommonItem'

interface Currency {
  add(count: number): void
  /** What flies to its counter. */
  effect?: string
  type: CurrencyChangeType
}

const currencies: Partial<Record<DropTpye, Currency>> = {
  [DropTpye.Xp]: { add: count => UserManager.Instance.addExperience(count), type: CurrencyChangeType.GetXp },
  [DropTpye.Coin]: {
    add: count => UserManager.Instance.addCoin(count, true),
    effect: 'coin',
    type: CurrencyChangeType.GetGoldCoin,
  },
  [DropTpye.Diamonds]: {
    add: count => UserManager.Instance.addDiamond(count, true, 'merge', true),
    effect: 'diamond',
    type: CurrencyChangeType.GetDiamond,
  },
  [DropTpye.Strength]: {
    add: count => StrengthManager.Instance.addStrength(count, true),
    effect: 'strength',
    type: CurrencyChangeType.GetHp,
  },
}

/** Hands out what a purse on the board held, and lets it fly to its counter. */
export function grantCurrency(kind: DropTpye, count: number, node: Node): void {
  const currency = currencies[kind]
  if (!currency) return
  currency.add(count)
  if (currency.effect) fly(currency.effect, node)
  // The player record notes experience by itself.
  if (kind === DropTpye.Xp) return
  const channnal = CurrencyChangeChannel.MergeGet
  CurrencyNumChangeManager.Instance.recordChange({ type: currency.type, channnal, count })
}

function fly(effectName: string, node: Node, more?: object): void {
  EventMonitor.Instance.Dispach(GameEvent.OnShowEffect, { effectName, node, ...more })
}

/**
 * Uses a piece that gives experience to an activity or a season pass. False for a tap that does nothing. The
 * leaderboard hears of it first, and only what it accepts is granted.
 */
export function usePiece(item: MergeCommonItem, remove: () => void): boolean {
  if (ActivityMergeManager.Instance.judgeIsActivityXp(item.row?.itemGroup ?? 0)) {
    useActivityPiece(item, remove)
    return true
  }
  const pass = MLAManager.Instance.judgeIsPassExp(null, item.itemId)
  return !pass || usePassPiece(pass, item, remove)
}

function useActivityPiece({ row, index, icon, itemId, board }: MergeCommonItem, remove: () => void): void {
  const activity = ActivityMergeManager.Instance
  const level = Number(row?.itemLv)
  const grant = () => {
    const actid = activity.actId
    const type = CurrencyChangeType.GetIndepLineXp
    CurrencyNumChangeManager.Instance.recordChange({
      type,
      channal: CurrencyChangeChannel.MergeGet,
      actid,
      propid: itemId,
    })
    activity.addActExp(level)
    fly('actExp', icon.node)
    const user = UserManager.Instance
    if (!user.getActivityOtherGuidStepID(ActivitGuidType.Xp)) {
      user.setActivityOtherGuidStepID(ActivitGuidType.Xp, 1)
      GuideManager.Instance.show({ step: 1, index, system: 'activityXp' })
    }
    if (level === 5 && user.isNewBehavior('firstUse5Exp')) {
      AnalyticsManager.Instance.sendEvent('act101_jingyan6', { actLevel: activity.getActLevel() ?? 0 })
      user.setNewBehavior('firstUse5Exp')
    }
    remove()
  }
  const rank = board.mergeType === MergeType.Activity && rankOf(board.activityId)
  if (rank) report(rank, activity.checkActExp(level), grant)
  else grant()
}

function usePassPiece(pass: RowId, { itemId, icon }: MergeCommonItem, remove: () => void): boolean {
  const passes = MLAManager.Instance
  if (passes.judgePassOpen(pass) !== MLAType.Open) {
    UIManager.Instance.ShowTips('活动已结束，请出售此物品')
    return true
  }
  const rank = rankOf(pass)
  if (!rank) return false
  const count = passes.checkActExp(pass, itemId)
  report(rank, count, () => {
    CurrencyNumChangeManager.Instance.recordChange({
      type: CurrencyChangeType.GetMainLineXp,
      channal: CurrencyChangeChannel.MergeGet,
      mlaid: pass,
      count,
    })
    passes.byGradeAddPassExp(pass, itemId)
    fly('passAct', icon.node, { MLAId: pass })
    remove()
  })
  return true
}

/** The leaderboard of an activity or a pass. */
function rankOf(id: RowId): RowId | undefined {
  return ConfigManager.Instance.getDataByField('rank', 'List', id)[0]?.id
}

function report(rank: RowId, score: number, grant: () => void): void {
  RankManager.Instance.addRankScore(rank, score, ({ code }) => {
    if (code === 0) grant()
  })
}
