import { MLAManager } from '../../activity/MLAManager'
import { CurrencyNumChangeManager } from '../../data/CurrencyNumChangeManager'
import { UserManager } from '../../data/UserManager'
import type { RowId } from '../../framework/tables/ConfigManager'
import { CurrencyChangeChannel, CurrencyChangeType, MLAType } from '../../framework/tables/LevelUtils'
import { UIManager } from '../../framework/windows/UIManager'
import { AnalyticsManager } from '../../platform/AnalyticsManager'
import { ActivityMergeManager } from '../ActivityMergeManager'
import type { MergeBoard } from '../MergeBoard'
import { propOf } from './kinds'
import { rankOf, reportRankPoints } from './points'

/** A used piece: where it lay, what it was, and the season pass that it has helped, unless it was an activity's. */
export interface UsedPiece {
  cell: number
  itemId: number
  pass?: RowId
}

/**
 * Uses a piece that gives experience to an activity or a season pass. Returns false for a tap that does
 * nothing. The leaderboard is asked first, and only what it accepts is granted; so `done` may be called
 * later, or never.
 */
export function useExperiencePiece(
  board: MergeBoard,
  cell: number,
  done: (used: UsedPiece) => void,
): boolean {
  const item = board.board.at(cell)
  const row = propOf(item?.id)
  if (!item || !row) return false
  /** Removes the piece, wherever it lies by now, and grants what it is worth. */
  const use = (grant: () => void, pass?: RowId) => {
    const cellNow = board.board.data.mergeMain.indexOf(item)
    if (cellNow < 0) return
    board.removeMultipleItemInMain([cellNow])
    grant()
    done({ cell: cellNow, itemId: item.id, pass })
  }
  const activity = ActivityMergeManager.Instance
  if (activity.judgeIsActivityXp(row.itemGroup)) {
    const rank = board === activity && activity.actId ? rankOf(activity.actId) : undefined
    const grant = () => grantForActivity(item.id, row.itemLv)
    if (rank) reportRankPoints(rank, activity.checkActExp(row.itemLv), isTaken => isTaken && use(grant))
    else use(grant)
    return true
  }
  const passes = MLAManager.Instance
  const pass = passes.judgeIsPassExp(null, item.id)
  if (!pass) return true
  if (passes.judgePassOpen(pass) !== MLAType.Open) {
    UIManager.Instance.ShowTips('活动已结束，请出售此物品')
    return true
  }
  const rank = rankOf(pass)
  if (!rank) return false
  const grant = () => grantForPass(pass, item.id)
  reportRankPoints(rank, passes.checkActExp(pass, item.id), isTaken => isTaken && use(grant, pass))
  return true
}

function grantForActivity(itemId: number, level: number): void {
  const activity = ActivityMergeManager.Instance
  CurrencyNumChangeManager.Instance.recordChange({
    type: CurrencyChangeType.GetIndepLineXp,
    channal: CurrencyChangeChannel.MergeGet,
    actid: activity.actId,
    propid: itemId,
  })
  activity.addActExp(level)
  const user = UserManager.Instance
  if (level !== 5 || !user.isNewBehavior('firstUse5Exp')) return
  AnalyticsManager.Instance.sendEvent('act101_jingyan6', { actLevel: activity.getActLevel() ?? 0 })
  user.setNewBehavior('firstUse5Exp')
}

function grantForPass(pass: RowId, itemId: number): void {
  const passes = MLAManager.Instance
  CurrencyNumChangeManager.Instance.recordChange({
    type: CurrencyChangeType.GetMainLineXp,
    channal: CurrencyChangeChannel.MergeGet,
    mlaid: pass,
    count: passes.checkActExp(pass, itemId),
  })
  passes.byGradeAddPassExp(pass, itemId)
}
