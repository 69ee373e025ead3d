import type { ChannelSdk, SdkPhase } from './Host'
import { playVideo } from './playVideo'

/** Stands in for a channel's SDK in a plain page: asks for nothing, has no ads, and plays a short "video". */
export class PageSdk implements ChannelSdk {
  readonly hasVideo = true
  readonly hasRewardBox = false
  readonly hasInterstitial = false
  readonly hasPrivacyPage = false

  initSDK(_options: object, onPhase: SdkPhase): void {
    // Never within the call: a real SDK answers later, and callers rely on that.
    window.setTimeout(() => onPhase('agreePrivacy'))
  }

  /** A player who closes the video early gets no reward. */
  showVideo(_options: object, onPhase: SdkPhase): void {
    playVideo(isWhole => onPhase(isWhole ? 'videoPlayFinish' : 'videoClosed'))
  }

  showRewardBox(): void {}
  showBanner(): void {}
  showInterstitial(): void {}
  showPrivacy(): void {}
}
