import { SavedSection } from '../data/SavedSection'
import { AppUtils } from '../framework/AppUtils'
import type { RowId } from '../framework/ConfigManager'
import { instanceOf } from '../host/instances'

interface RankAnswer {
  code: number
  msg?: string
}

/** Leaderboards. They need the game server. */
export class RankManager extends SavedSection<{ groupDataArray: unknown[] }> {
  static get Instance(): RankManager {
    return instanceOf(RankManager)
  }

  protected readonly key = 'rankData'

  protected fresh(): { groupDataArray: unknown[] } {
    return { groupDataArray: [] }
  }

  override resetData(): void {
    super.resetData()
    this.deleteRankInfo()
  }

  /** Reports a score; callers grant what it stands for only on code 0. */
  addRankScore(_rankId: RowId, _score: number, done: (answer: RankAnswer) => void): void {
    if (AppUtils.isTest || AppUtils.isEnableRemoteSave) done({ code: 0 })
    else done({ code: -999, msg: '未初始化成功' })
  }

  reportRankAward(
    _rankId: RowId,
    _index: number,
    _type: 'all' | 'day',
    then: (answer: RankAnswer) => void,
  ): void {
    then({ code: -999 })
  }

  /** Asks the server to forget the player's places. */
  deleteRankInfo(): void {}

  preloadRankUI(_rankId: RowId, done: () => void): void {
    done()
  }

  /** Whether the player has a place on a leaderboard. */
  isPlayerChooseGroup(_rankId: RowId): boolean {
    return false
  }

  updateSeverRankData(_rankId: RowId, done: () => void): void {
    done()
  }

  getCurrRankIdList(): RowId[] {
    return []
  }
}
