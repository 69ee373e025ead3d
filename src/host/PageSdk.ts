import type { ChannelSdk, SdkPhase } from './Host'

const videoSeconds = 3

/** Stands in for a channel's kit in a plain page: asks for nothing, advertises nothing, and plays a short "video". */
export class PageSdk implements ChannelSdk {
  readonly hasVideo = true
  readonly hasRewardBox = false
  readonly hasInterstitial = false

  initSDK(_options: object, onPhase: SdkPhase): void {
    // Never within the call: a real kit answers later, and callers count on it.
    window.setTimeout(() => onPhase('agreePrivacy'))
  }

  /** Covers the page for a moment. Whoever closes it early gets no reward. */
  showVideo(_options: object, onPhase: SdkPhase): void {
    const cover = document.createElement('div')
    cover.className = 'video'
    cover.innerHTML = '<p>精彩内容播放中</p><b></b><button type="button">关闭</button>'
    const [, countdown, close] = cover.children as unknown as [Element, Element, HTMLButtonElement]
    let left = videoSeconds
    const end = (phase: string) => {
      window.clearInterval(timer)
      cover.remove()
      onPhase(phase)
    }
    const count = () => {
      countdown.textContent = String(left)
      if (left-- === 0) end('videoPlayFinish')
    }
    const timer = window.setInterval(count, 1000)
    close.onclick = () => end('videoClosed')
    count()
    document.body.append(cover)
  }

  showRewardBox(): void {}
  showBanner(): void {}
  showInterstitial(): void {}
  showPrivacy(): void {}
}
