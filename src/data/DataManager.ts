import { AppUtils } from '../framework/AppUtils'
import { ConfigManager } from '../framework/ConfigManager'
import { UIManager } from '../framework/UIManager'
import { instanceOf } from '../host/instances'
import { ActivityMergeManager } from '../merge/ActivityMergeManager'
import { MergeManager } from '../merge/MergeManager'
import { PlatAdaptorManager } from '../platform/PlatAdaptorManager'
import { AccountManager } from './AccountManager'
import { CousumeManager } from './CousumeManager'
import { StrengthManager } from './StrengthManager'
import { UserManager } from './UserManager'

/** Loads the save and hands each section to its manager. */
export class DataManager {
  static get Instance(): DataManager {
    return instanceOf(DataManager)
  }

  init(done: () => void): void {
    const storage = ConfigManager.Instance
    const account = storage.getLocalStorage('accountData', null)
    const user = storage.getLocalStorage('userData', null)
    const consumed = storage.getLocalStorage('cousumeData', null)
    const strength = storage.getLocalStorage('strengthData', null)
    const merge = storage.getLocalStorage('mergeData', null)
    const activityMerge = storage.getLocalStorage('actMergeData', null)
    storage.init(storage.getLocalStorage('saveCount', 0))
    AccountManager.Instance.init(account)
    this.login(() => {
      CousumeManager.Instance.init(consumed)
      UserManager.Instance.init(user)
      StrengthManager.Instance.init(strength)
      MergeManager.Instance.init(merge)
      ActivityMergeManager.Instance.init(activityMerge)
      done()
    })
  }

  /** Where a game server knows the players, the game needs to know who plays. */
  private login(done: () => void): void {
    if (!AppUtils.isEnableRemoteSave) {
      done()
      return
    }
    PlatAdaptorManager.Instance.getChannelOpenId(id => {
      if (!id) {
        UIManager.Instance.ShowTips('用户id获取错误,请重启试试！', 10)
        return
      }
      if (id !== AccountManager.Instance.OpenId) AccountManager.Instance.resetData({ openid: id })
      done()
    })
  }

  /** Sends the save to the game server after a level-up. Nothing is sent yet. */
  uploadLevelData(): void {}

  /** Lets the player begin anew. */
  resetGame(): void {
    this.clearGame()
  }

  /** Brings every section but the account's back to its beginning. */
  clearGame(): void {
    CousumeManager.Instance.resetData()
    UserManager.Instance.resetData()
    StrengthManager.Instance.resetData()
  }

  /** Sends the save to the game server, at most every 5 s unless `noCoolDown` is set. Nothing is sent yet. */
  uploadRemoteData(_noCoolDown = false): void {}

  /** Whether the game server has shut this player out. */
  checkIsBan(): boolean {
    return false
  }
}
