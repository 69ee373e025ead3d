import { AppUtils } from '../framework/AppUtils'
import { ConfigManager } from '../framework/ConfigManager'
import { EventMonitor } from '../framework/EventMonitor'
import { GameEvent } from '../framework/GameEvent'
import { log } from '../framework/log'
import { host, type MiniGameRuntime } from '../host/Host'
import type { ChannelOperations } from './ChannelOperations'

interface AdData {
  interstitialAdCnt: number
  isFirstVideo: number
}

/** What all channels have in common. A channel with a host runtime sets `m_api`; without one some calls only warn. */
export class Channal_Base implements Partial<ChannelOperations> {
  m_api: MiniGameRuntime | null = null
  /** Interstitials shown today. */
  m_interstitialCnt = 0
  m_isFirstVideo = 1
  m_videoPlaying = false
  m_enableNativeAd = true

  init(): void {
    const data = ConfigManager.Instance.getLocalStorage<AdData | null>('adData', null)
    if (data) {
      this.m_interstitialCnt = data.interstitialAdCnt
      this.m_isFirstVideo = data.isFirstVideo
    }
    AppUtils.isEnableRemoteLoad = false
    this.registerAppEvents()
  }

  registerAppEvents(): void {
    host.onVisibility(visible => {
      log.info(visible ? 'onShow options-' : 'onHide options-')
      EventMonitor.Instance.Dispach(visible ? GameEvent.AppEnterForeground : GameEvent.AppEnterBackground)
    })
  }

  IsVideoPlaying(): boolean {
    return this.m_videoPlaying
  }

  serialize(): AdData {
    return { interstitialAdCnt: this.m_interstitialCnt, isFirstVideo: this.m_isFirstVideo }
  }

  /** Begins a new day. */
  resetData(): void {
    this.m_interstitialCnt = 0
    this.m_isFirstVideo = 1
    this.saveData()
  }

  saveData(): void {
    ConfigManager.Instance.setLocalStorage('adData', this.serialize())
  }

  setKeepScreenOn(on: boolean): void {
    if (this.m_api) this.callHost('setKeepScreenOn', { keepScreenOn: on })
    else log.warn('There is no host to keep the screen on')
  }

  request(url: string, done: (data: unknown) => void): void {
    log.info('请求服务器')
    this.callHost('request', {
      url,
      success: (answer: { data: unknown }) => {
        log.debug('服务器返回:', answer.data)
        done(answer.data)
      },
      fail: (error: unknown) => {
        log.error('服务器请求失败:', error)
        done(null)
      },
    })
  }

  showToast(text: string): void {
    this.callHost('showToast', { title: text, icon: 'none', duration: 2000 })
  }

  hasShare(): boolean {
    return false
  }

  hasRecorder(): boolean {
    return false
  }

  hasDeskTop(): boolean {
    return false
  }

  hasMoreGame(): boolean {
    return false
  }

  clickBtnShowAd(_value: unknown, done: () => void): void {
    done()
  }

  /** Calls a member of the host runtime. False when there is none. */
  protected callHost(name: string, options: object): boolean {
    const member = this.m_api?.[name]
    if (typeof member !== 'function') {
      log.error('The host has no', name)
      return false
    }
    member.call(this.m_api, options)
    return true
  }
}
