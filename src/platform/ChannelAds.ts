import type { Node } from '../engine/Node'
import { AudioManager } from '../framework/assets/AudioManager'
import { AdBannerType, type AdVideoType } from '../framework/channels'
import { log } from '../framework/log'
import { tell } from '../framework/registers/deeds'
import { phrase } from '../framework/text/phrases'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { host } from '../host/Host'
import type { HostAd, MiniGameRuntime } from '../host/MiniGameRuntime'
import { Channal_Base } from './Channal_Base'
import { drawNativeAd, drawNativeIcon } from './nativeAds'
import { TAManager } from './TAManager'

type Done<T> = (result: T) => void

/** Ads as a host runtime offers them: rewarded videos, banners, interstitials and those that the game draws itself. */
export class ChannelAds extends Channal_Base {
  /** The host runtime around the game; none in a browser. */
  m_api: MiniGameRuntime | null = null

  m_videoAd: HostAd | null = null
  m_videoUnitId = ''
  m_videoPlaying = false
  m_closeCb: Done<boolean> | null = null
  /** Where the video in progress was offered. */
  adType: AdVideoType | undefined
  /** The number of the latest request for a video, since older ones may be answered late. */
  private videoRequest = 0
  private isVideoShown = false

  m_enableBannerAd = true
  /** In the order of the slots. */
  m_bannerUnitIds: string[] = []
  readonly m_bannerAdMap = new Map<AdBannerType, HostAd>()
  m_bannerAd: HostAd | null = null

  m_enableInterstitialAd = true
  m_interstitialUnitId = ''
  m_interstitialAd: HostAd | null = null
  readonly m_interstitialMaxCnt = 99_999
  /** The shortest time between two interstitials, and before the first one, in ms. */
  readonly m_interstitialCd = 30_000
  m_interstitialCdTick = host.now()

  m_enableNativeAd = true
  m_enableGridAd = true

  // Rewarded videos

  override IsVideoPlaying(): boolean {
    return this.m_videoPlaying
  }

  initVideoAd(): void {
    const ad = this.m_api?.createRewardedVideoAd?.({ adUnitId: this.m_videoUnitId })
    if (!ad) return
    this.m_videoAd = ad
    ad.onLoad(() => log.info('VideoAd onLoad event emit'))
    ad.onError(error => {
      log.warn('VideoAd onError event emit', error)
      // Until the video is shown, `showVideoAd` handles errors, and may still succeed at its second attempt.
      if (this.isVideoShown) this.endVideo(false)
    })
    ad.onClose(result => {
      log.info('VideoAd onClose event emit')
      this.onVideoClose(Boolean(result?.isEnded))
    })
  }

  private onVideoClose(isEnded: boolean): void {
    if (!this.m_videoPlaying) return
    if (isEnded) tell('watchVideo')
    UIManager.Instance.ShowTips(phrase(isEnded ? 'common.adSucc' : 'common.adFail'))
    TAManager.Instance.track('ad_end', { ad_type: this.adType, is_complete: isEnded })
    this.endVideo(isEnded)
  }

  /** Shows a rewarded video and tells, exactly once, whether it was watched to its end. */
  showVideoAd(type: AdVideoType | undefined, done: Done<boolean> | null, fail?: Done<unknown>): void {
    // The previous request, if it is still open, would get no other answer.
    this.endVideo(false)
    const request = ++this.videoRequest
    this.m_closeCb = done
    this.adType = type
    log.info('开始显示激励视频。。。')
    this.m_videoPlaying = true
    AudioManager.Instance.pauseMusic()
    const refuse = (error?: unknown) => {
      if (request !== this.videoRequest || !this.m_videoPlaying) return
      fail?.(error)
      this.endVideo(false)
    }
    const { m_videoAd: ad } = this
    if (!ad) {
      refuse()
      return
    }
    TAManager.Instance.track('ad_start', { ad_type: type })
    const show = async () => ad.show()
    show()
      .catch(() => ad.load().then(show))
      .then(
        () => {
          log.info('激励视频 广告显示成功')
          if (request === this.videoRequest) this.isVideoShown = this.m_videoPlaying
        },
        error => {
          log.warn('激励视频 广告显示失败', error)
          refuse(error)
        },
      )
  }

  private endVideo(watched: boolean): void {
    if (!this.m_videoPlaying) return
    this.m_videoPlaying = false
    this.isVideoShown = false
    AudioManager.Instance.resumeMusic()
    this.m_closeCb?.(watched)
  }

  nextShowVideoAd(): void {
    log.info('开始再次显示激励视频。。。')
    this.showVideoAd(undefined, this.m_closeCb)
  }

  // Banners

  initBannerAd(useRealSize = false, isStyled = true): void {
    if (!this.m_api?.createBannerAd) return
    this.m_bannerAdMap.clear()
    for (const [index, slot] of [AdBannerType.MAIN, AdBannerType.POP_VIEW].entries()) {
      const banner = this.createBannerAd(this.m_bannerUnitIds[index] ?? '', false, useRealSize, isStyled)
      if (banner) this.m_bannerAdMap.set(slot, banner)
    }
  }

  createBannerAd(adUnitId: string, atTop = false, useRealSize = false, isStyled = true): HostAd | null {
    if (!this.m_api?.createBannerAd) return null
    const { screenWidth, screenHeight } = this.screenSize
    const style = { left: (screenWidth - 320) / 2, top: 0, width: 320 }
    const banner = this.m_api.createBannerAd(isStyled ? { adUnitId, adIntervals: 30, style } : { adUnitId })
    logAd('BannerAd', banner)
    banner.onResize(size => {
      log.info('BannerAd onResize event emit')
      const width = useRealSize ? banner.style.realWidth! : size.width
      const height = useRealSize ? banner.style.realHeight! : size.height
      banner.style.top = atTop ? 0 : screenHeight - height
      banner.style.left = (screenWidth - width) / 2
    })
    return banner
  }

  protected get screenSize(): { screenWidth: number; screenHeight: number } {
    return this.m_api?.getSystemInfoSync?.() ?? { screenWidth: 0, screenHeight: 0 }
  }

  showBannerAd(window: WindowID, flag = false, isWide = false, fail?: () => void): void {
    if (!this.m_enableBannerAd) return
    log.info('调用showBannerAd：', WindowID[window], flag, isWide)
    const slot = window === WindowID.UIMenuView ? AdBannerType.MAIN : AdBannerType.POP_VIEW
    const banner = this.m_bannerAdMap.get(slot)
    if (!banner) {
      log.warn('创建Banner广告失败!')
      return
    }
    if (isWide) banner.style.width = this.screenSize.screenWidth - 50
    const show = async () => banner.show()
    show().then(
      () => log.info('Banner广告显示成功'),
      error => {
        log.warn('Banner广告显示失败', error)
        fail?.()
      },
    )
    this.m_bannerAd = banner
  }

  hideBannerAd(window: WindowID, done?: () => void): void {
    log.info('调用hideBannerAd：', WindowID[window])
    this.m_bannerAd?.hide()
    this.m_bannerAd = null
    done?.()
  }

  // Other ads

  createInterstitialAd(): HostAd | null {
    const ad = this.m_api?.createInterstitialAd?.({ adUnitId: this.m_interstitialUnitId }) ?? null
    if (ad) logAd('InterstitialAd', ad)
    return ad
  }

  /** Shows an interstitial, unless the last one was a moment ago. */
  showInterstitialAd(): void {
    log.info('showInterstitialAd。。。', this.m_enableInterstitialAd)
    if (!this.m_enableInterstitialAd) return
    if (this.m_interstitialCnt >= this.m_interstitialMaxCnt) {
      log.info('Interstitial广告次数已展示完毕。。。')
      return
    }
    if (host.now() - this.m_interstitialCdTick < this.m_interstitialCd) {
      log.info('Interstitial广告冷却中。。。')
      return
    }
    log.info('开始显示Interstitial广告。。。')
    this.m_interstitialAd = this.createInterstitialAd()
    if (!this.m_interstitialAd) {
      log.warn('创建Interstitial广告失败!')
      return
    }
    showQuietly(this.m_interstitialAd)
    this.m_interstitialCnt++
    this.m_interstitialCdTick = host.now()
    this.saveData()
  }

  /** Draws the ad that the host gives with its data. None does yet, so nothing is seen. */
  showNativeAd(node: Node | null, ad: unknown, data?: unknown, shown?: Done<boolean>): void {
    drawNativeAd(node, ad, data, shown, () => this.showNativeBtnSee())
  }

  showNativeIconAd(node: Node, ad: unknown, data?: unknown, shown?: Done<boolean>): void {
    drawNativeIcon(node, ad, data, shown)
  }

  showNativeBtnSee(): boolean {
    return false
  }
}

export function logAd(name: string, ad: HostAd): void {
  ad.onLoad(() => log.info(`${name} onLoad event emit`))
  ad.onError(error => log.warn(`${name} onError event emit`, JSON.stringify(error)))
}

/** Shows an ad. If that fails, the error is only logged. */
export function showQuietly(ad: HostAd): void {
  const show = async () => ad.show()
  show().catch(error => log.warn('An ad was not shown:', error))
}
