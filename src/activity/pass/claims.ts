import { maxPointsPerReport } from '../../data/contract/limits'
import { log } from '../../framework/log'
import { RedManager } from '../../framework/registers/RedManager'
import { SectionStorage } from '../../framework/save/SectionStorage'
import type { RowId, RowOf } from '../../framework/tables/ConfigManager'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { DropTpye, MLAGear, MLAType } from '../../framework/tables/LevelUtils'
import { AnalyticsManager } from '../../platform/AnalyticsManager'
import { grantAndShowAwards } from '../../rewards/awards'
import { mlaGetRecord } from '../../rewards/currencyLog'
import { RankManager } from '../../social/RankManager'
import { MLAManager } from '../MLAManager'

/** Pays what a level gives. False when there is nothing to be had. */
export function claimLevel(row: RowOf<'passAward'>, gear: MLAGear): boolean {
  const { passId: MLAId, passLevel: level } = row
  const passes = MLAManager.Instance
  if (level > passes.getLevel(MLAId) || !passes.judgeIsUnlock(MLAId, gear)) return false
  const data = passes.rewardsOf(row, gear)
  if (data.length === 0) {
    log.error('通行证奖励有问题', MLAId, level, gear)
    return false
  }
  const isPaid = SectionStorage.Instance.inOneSave(() => {
    if (!passes.receiveRewards(MLAId, gear, level)) return false
    grantAndShowAwards({ msg: 'passCheck', MLAId, data, isHead: false })
    return true
  })
  if (!isPaid) return false
  for (const { itemType } of data) mlaGetRecord(itemType, gear, level)
  AnalyticsManager.Instance.sendEvent('passAward', { level, gearType: MLAGear[gear] })
  RedManager.Instance.RefreshCurRedShow('toggle_reward', { MLAId })
  return true
}

/** Reports points to the leaderboard of a pass. Their reward has to wait until it has taken them. */
export function reportPoints(passId: RowId, points: number, done: (isTaken: boolean) => void): void {
  if (points === 0) done(true)
  else RankManager.Instance.addRankScore(rankOf(passId), points, ({ code }) => done(code === 0))
}

/** Passes with a report under way. */
const reporting = new Set<RowId>()

/** Tells the leaderboard of a pass what was gathered since the last report. What is too much for one report waits. */
export function reportExperience(passId: RowId, done: () => void): void {
  const unreported = Math.min(MLAManager.Instance.getUnreportedExp(passId), maxPointsPerReport)
  if (unreported === 0 || reporting.has(passId)) {
    done()
    return
  }
  const points = RankManager.Instance.pointsOfNextReport(rankOf(passId), unreported)
  reporting.add(passId)
  const onAnswer = ({ code }: { code: number }) => {
    reporting.delete(passId)
    if (code === 0) MLAManager.Instance.markReported(passId, points)
    done()
  }
  RankManager.Instance.addRankScore(rankOf(passId), points, onAnswer, false)
}

/** The same for all passes that run, as the player leaves: the month may be over when they come back. */
export function reportAllExperience(): void {
  for (const passId of MLAManager.Instance.getActivity(MLAType.Open)) {
    if (RankManager.Instance.isPlayerChooseGroup(rankOf(passId))) reportExperience(passId, () => {})
  }
}

const rankOf = (passId: RowId) => RankManager.Instance.getRankIdByActiveId(passId)

/** Tasks whose claim waits for the leaderboard's answer. */
const claiming = new Set<RowId>()

/** Pays what a finished task of the day gives. `done` is told whether it did. */
export function claimTask(row: RowOf<'entrust'>, done: (isPaid: boolean) => void): void {
  const { id, actId: MLAId, dropId } = row
  if (claiming.has(id)) return
  const { tasks } = MLAManager.Instance
  const day = tasks.startOf(MLAId)
  // A new day, with the same task begun anew, may come before the answer.
  const isDue = () => tasks.startOf(MLAId) === day && tasks.isFinished(row)
  const data = ConfigUtils.getItemInfoByDropId(dropId, 'drop')
  if (!isDue() || data.length === 0) {
    done(false)
    return
  }
  const points = data
    .filter(({ itemType }) => itemType === DropTpye.MainLineActivityCoin)
    .reduce((sum, { Num }) => sum + Num, 0)
  if (points > 0 && !rankOf(MLAId)) {
    done(false)
    return
  }
  claiming.add(id)
  reportPoints(MLAId, points, isTaken => {
    claiming.delete(id)
    const isPaid = isTaken && isDue()
    if (isPaid) {
      SectionStorage.Instance.inOneSave(() => {
        tasks.markClaimed(MLAId, id)
        grantAndShowAwards({ msg: 'MLATask', MLAId, data })
      })
      AnalyticsManager.Instance.sendEvent('entrustfinish', { id })
      RedManager.Instance.RefreshCurRedShow('toggle_task', { MLAId })
    }
    done(isPaid)
  })
}

/** The leaderboard on the screen of a pass; 0 for none. Once over, it still has prizes for those who took part. */
export function shownRankOf(passId: RowId): RowId {
  const [ranks, rankId] = [RankManager.Instance, rankOf(passId)]
  const isShown = ranks.getCurrRankIdList().includes(rankId) || ranks.isPlayerChooseGroup(rankId)
  return isShown ? rankId : 0
}
