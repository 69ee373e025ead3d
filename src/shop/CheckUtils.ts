import type { Asked } from '../data/contract/contract'
import { DataManager } from '../data/DataManager'
import { askServer, type ServerAnswer, switchedOff, unreachable } from '../data/gameServer'
import { AppUtils } from '../framework/AppUtils'
import { gameNow } from '../framework/gameClock'
import { log } from '../framework/log'
import { ConfigManager } from '../framework/tables/ConfigManager'
import { TimeUtils } from '../framework/text/TimeUtils'
import { host } from '../host/Host'
import { instanceOf } from '../host/instances'
import { TaskManager } from '../tasks/TaskManager'
import { PayManager } from './payment/PayManager'
import { PayOrderState } from './payment/PayOrder'

type Ban = Asked<'/executeBan'>['data']

const maxRetries = 5
const retryMs = 2000
/** What an order without a price counts as, and the sum when such an order is among the latest. */
const defaultPrice = 6
const unknownSum = 999_999
/** The default length of a ban: days, hours and minutes. */
const defaultBan = '2|0|0'

/** Reports a player who cheats, whom the game server then shuts out. Nothing calls this yet. */
export class CheckUtils {
  static get Instance(): CheckUtils {
    return instanceOf(CheckUtils)
  }

  private config: object | undefined
  private readonly checkData: unknown = null
  private executeCount = 0

  constructor() {
    if (AppUtils.hasDevHooks) Object.assign(globalThis, { checkUtils: this })
  }

  checkLogic(): void {
    this.initConfig()
    this.checkIntervalLogic()
    this.checkAmountLogic()
  }

  private initConfig(): void {
    this.config ??= ConfigManager.Instance.getDataList('condition')
  }

  private checkIntervalLogic(): void {}

  private checkAmountLogic(): void {}

  /** The money of all delivered orders in yuan, or of those after a time. */
  calcRecharge(since?: number): number {
    const orders = Object.values(PayManager.Instance.getData()).filter(
      ({ state, ts }) => state === PayOrderState.Delivered && (since === undefined || ts > since),
    )
    if (since !== undefined && orders.some(order => !order.price)) return unknownSum
    return orders.reduce((sum, { price }) => sum + (price || defaultPrice), 0)
  }

  /** Has the player shut out, each time for longer. `done` is only called if that failed. */
  executeBan(banArr: unknown, done?: (error: ServerAnswer) => void): void {
    const banNumber = (Number.parseInt(String(TaskManager.Instance.getExtra()), 10) || 0) + 1
    const [days = 0, hours = 0, minutes = 0] = lengthOfBan(banNumber).split('|').map(Number)
    const end = gameNow() + ((days * 24 + hours) * 60 + minutes) * 60_000
    const banData: Ban['banData'] = [7, TimeUtils.moment(new Date(end)), lengthOfBan(banNumber + 1)]
    if (!AppUtils.isEnableRemoteSave) {
      done?.(switchedOff)
      return
    }
    const banReason = JSON.stringify(this.checkData)
    this.requestBan({ banData, banArr, banNumber, banReason }, done)
  }

  private requestBan(data: Ban, done?: (error: ServerAnswer) => void): void {
    askServer('/executeBan', { data }, answer => {
      if (answer) {
        log.info('=====>>>executeBan回调：', answer.code)
        const ban = answer.code === 0 ? answer.data.isBanDate : null
        if (ban?.length) DataManager.Instance.showBanView(ban)
      } else if (this.executeCount < maxRetries) {
        this.executeCount++
        host.after(retryMs, () => this.requestBan(data, done))
      } else {
        done?.(unreachable)
      }
    })
  }
}

function lengthOfBan(ordinal: number): string {
  const find = (number: number | string) =>
    ConfigManager.Instance.getDataByField('number', 'number', number)[0]
  return String((find(ordinal) ?? find('n'))?.time ?? defaultBan)
}
