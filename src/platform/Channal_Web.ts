import type { Node } from '../engine/Node'
import { AppUtils } from '../framework/AppUtils'
import type { AdInterstitialType, AdVideoType } from '../framework/channels'
import { ChannalID } from '../framework/channels'
import { log } from '../framework/log'
import { tell } from '../framework/registers/deeds'
import { writeStorage } from '../framework/save/storage'
import { ConfigManager } from '../framework/tables/ConfigManager'
import { TimeUtils } from '../framework/text/TimeUtils'
import { UIManager } from '../framework/windows/UIManager'
import type { WindowID } from '../framework/windows/WindowID'
import { host } from '../host/Host'
import { Channal_Base } from './Channal_Base'
import { defineChannel } from './PlatAdaptorManager'

/** The game in a browser: no host around it, no server behind it. */
export class Channal_Web extends Channal_Base {
  /** Moves the game's clock, for testing. */
  offsetTime = 0
  m_enableNativeAd = true
  private nativeShowing = false

  override init(): void {
    super.init()
    AppUtils.isEnableRemoteSave = false
    AppUtils.isEnableRemoteLoad = false
    if (AppUtils.hasDevHooks)
      Object.assign(globalThis, { tttt: (date: string | number) => this.travelTo(date) })
    const offset = ConfigManager.Instance.getLocalStorage('testTime', 0)
    this.offsetTime = Number.isFinite(offset) ? offset : 0
  }

  /** Moves the game's clock to another time, even after a restart. A date that can't be read resets it. */
  private travelTo(date: string | number): void {
    const time = TimeUtils.getMillTime(typeof date === 'string' ? date : new Date(date))
    this.offsetTime = Number.isNaN(time) ? 0 : time - host.now()
    ConfigManager.Instance.setLocalStorage('testTime', this.offsetTime)
  }

  getDateNow(done?: (now: number) => void): number {
    const now = host.now() + this.offsetTime
    done?.(now)
    return now
  }

  /** Generated on the first visit and stored in this browser. */
  getChannelOpenId(done: (id: string) => void): void {
    let id = host.storage.get('openId1')
    if (!id) {
      id = String(host.now())
      writeStorage('openId1', id)
    }
    done(id)
  }

  getUserInfo(done: (() => void) | null): void {
    done?.()
  }

  getPlayerClubPic(): null {
    return null
  }

  isUseAgreement(): boolean {
    return true
  }

  /** There is nobody to share with, so every share counts. */
  shareAppMessage(_withReward: boolean, done: (ok: boolean) => void): void {
    tell('share')
    done(true)
  }

  showVideoAd(_type: AdVideoType | undefined, done: (watched: boolean) => void): void {
    const say = (text: string) => UIManager.Instance.ShowTips(text)
    if (!host.sdk.hasVideo) {
      done(false)
      say('加载视频失败！')
      return
    }
    let isAnswered = false
    host.sdk.showVideo({}, (phase, result) => {
      log.info('showVideo', phase, result)
      if (isAnswered) return
      isAnswered = true
      const watched = phase === 'videoPlayFinish'
      if (watched) tell('watchVideo')
      done(watched)
      say(watched ? '看视频成功，获得奖励' : '视频未播放完！')
    })
  }

  showNativeAd(_node: Node | null, window: WindowID, _isIcon = false): void {
    if (!this.m_enableNativeAd) return
    log.info('开始显示Native广告。。。')
    if (this.nativeShowing) this.hideNativeAd(window)
    this.nativeShowing = true
  }

  hideNativeAd(_window: WindowID): void {
    this.nativeShowing = false
  }

  showInterstitialAd(type?: AdInterstitialType): void {
    log.info('showInterstitialAd', type)
  }

  showFullAd(): void {
    log.info('showFullAd')
  }
}

defineChannel(ChannalID.Web, () => new Channal_Web())
