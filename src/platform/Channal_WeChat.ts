import { AppUtils } from '../framework/AppUtils'
import { EventMonitor } from '../framework/EventMonitor'
import { GameEvent } from '../framework/GameEvent'
import { log } from '../framework/log'
import { SettingUtils } from '../framework/SettingUtils'
import { StringUtils } from '../framework/StringUtils'
import { host } from '../host/Host'
import { Channal_Base } from './Channal_Base'
import { TAManager } from './TAManager'

const loginAttempts = 5
const loginPauseMs = 10_000
const timeAttempts = 4
/** Short, since the loading screen waits for all attempts. */
const timeTimeoutMs = 5000

/** The game inside the WeChat host, with a server behind it that keeps the time and knows the players. */
export class Channal_WeChat extends Channal_Base {
  /** The server's time less the device's. */
  private offestTime = 0

  override init(): void {
    this.m_api = host.runtime
    super.init()
    AppUtils.isLogin = false
    AppUtils.isBase64 = true
    AppUtils.isEnableRemoteLoad = true
    AppUtils.isEnableRemoteSave = true
    this.chooseVersion()
  }

  /** On iOS a setting decides whether anything is sold for money. */
  private chooseVersion(): void {
    if (this.systemInfo.platform !== 'ios') {
      AppUtils.isVideoVersion = false
      return
    }
    const choose = () => {
      AppUtils.isVideoVersion = Boolean(SettingUtils.iosNoRMB)
      log.info('初始判断ios isVideoVersion: ', AppUtils.isVideoVersion)
    }
    EventMonitor.Instance.on(GameEvent.LoadingConfigFinish, choose, this)
  }

  private get systemInfo(): Record<string, unknown> {
    const read = this.m_api?.getSystemInfoSync as (() => Record<string, unknown>) | undefined
    return read?.() ?? {}
  }

  getAppid(): string {
    return AppUtils.wxAppId
  }

  getModel(): string {
    return String(this.systemInfo.model ?? 'model')
  }

  getBrand(): string {
    return String(this.systemInfo.brand ?? 'brand')
  }

  /** The server's time. With a callback it is measured first; the answer counts from the moment of the question. */
  getDateNow(done?: (now: number) => void): number {
    if (done && AppUtils.dontUseServerTime) done(host.now())
    else if (done) this.updateDate().then(() => done(this.getDateNow()))
    return AppUtils.dontUseServerTime ? host.now() : host.now() + this.offestTime
  }

  /** After some failures the game goes on by the time it had. */
  private async updateDate(): Promise<void> {
    for (let attempt = 0; attempt < timeAttempts; attempt++) {
      const start = host.now()
      try {
        const time = await askTime()
        if (time === 0) log.error('服务器返回时间错误')
        this.offestTime = time === 0 ? 0 : time - start
        return
      } catch (error) {
        log.warn('The server does not tell the time:', error)
      }
    }
  }

  /** Logs in at the host, and with its one-time code at the game server, which knows the player's id. */
  getChannelOpenId(done: (id: string | null) => void, attempt = 1): void {
    const retry = (error: unknown) => {
      log.warn('login fail', error)
      if (attempt === loginAttempts) done(null)
      else host.after(loginPauseMs, () => this.getChannelOpenId(done, attempt + 1))
    }
    const success = (result: unknown) => {
      this.askOpenId(result).then(openid => {
        log.info('登录成功')
        TAManager.Instance.initTASDK(openid)
        TAManager.Instance.setIdSuperProperties()
        done(openid)
      }, retry)
    }
    if (!this.callHost('login', { success, fail: retry })) done(null)
  }

  private async askOpenId(login: unknown): Promise<string> {
    const url = `${StringUtils.getUrlHead()}${AppUtils.HttpServerUrl}/WX/login`
    const headers = { 'Content-Type': 'application/json' }
    const { text } = await host.request(url, { method: 'POST', headers, body: JSON.stringify(login) })
    const { openid } = JSON.parse(text)
    if (typeof openid !== 'string' || !openid) throw new Error('The game server has named no player')
    return openid
  }
}

/** The server's time in ms, or 0 when it knows none. */
async function askTime(): Promise<number> {
  const url = `${StringUtils.getUrlHead()}${AppUtils.TimeServerUrl}timestamp`
  const { status, text } = await host.request(url, { timeout: timeTimeoutMs })
  const time = Number.parseInt(JSON.parse(text), 10)
  if (status !== 200 || !(time >= 0)) throw new Error(`No time, but status ${status}`)
  return time
}
