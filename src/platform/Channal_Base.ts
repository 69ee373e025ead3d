import { AppUtils } from '../framework/AppUtils'
import { log } from '../framework/log'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { ConfigManager } from '../framework/tables/ConfigManager'
import { host } from '../host/Host'
import type { LaunchOptions } from '../host/MiniGameRuntime'

interface AdData {
  interstitialAdCnt: number
  isFirstVideo: number
}

/** What all channels have in common. `HostChannel` adds what only a mini-game host can do. */
export class Channal_Base {
  /** Interstitials shown today. */
  m_interstitialCnt = 0
  m_isFirstVideo = 1

  init(): void {
    this.readData()
    AppUtils.isEnableRemoteLoad = false
    this.registerAppEvents()
  }

  /** Listens for the player to leave the game and to come back. */
  registerAppEvents(): void {
    host.onVisibility(visible => (visible ? this.onShow({}) : this.onHide()))
  }

  protected onHide(options?: unknown): void {
    log.info('onHide options', options)
    EventMonitor.Instance.Dispach(GameEvent.AppEnterBackground)
  }

  protected onShow(_options: LaunchOptions): void {
    log.info('onShow options')
    EventMonitor.Instance.Dispach(GameEvent.AppEnterForeground)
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

  IsVideoPlaying(): boolean {
    return false
  }

  clickBtnShowAd(_value: unknown, done: () => void): void {
    done()
  }

  // The record of the day's ads

  private readData(): void {
    const data = ConfigManager.Instance.getLocalStorage<AdData | null>('adData', null)
    if (!data) return
    this.m_interstitialCnt = data.interstitialAdCnt
    this.m_isFirstVideo = data.isFirstVideo
  }

  serialize(): AdData {
    return { interstitialAdCnt: this.m_interstitialCnt, isFirstVideo: this.m_isFirstVideo }
  }

  /** Resets the record for a new day. */
  resetData(): void {
    this.m_interstitialCnt = 0
    this.m_isFirstVideo = 1
    this.saveData()
  }

  saveData(): void {
    ConfigManager.Instance.setLocalStorage('adData', this.serialize())
  }
}
