import type { Node } from '../engine/Node'
import type { AdVideoType } from './channels'
import type { HostButtonArea } from './windows/hostArea'
import type { WindowID } from './windows/WindowID'

/** What the framework asks of the channel that the game runs in. */
export interface ChannelDoor {
  request(url: string, done: (answer: unknown) => void): void
  /** Asks for something that only one channel knows. */
  channelExtraFunc(name: string, ...args: unknown[]): unknown
  showGetUserInfo(area: HostButtonArea): void
  shareAppMessage(withReward: boolean, done: (ok: boolean) => void): void

  IsVideoPlaying(): boolean
  showVideoAd(type: AdVideoType, done: (watched: boolean) => void): void
  showBannerAd(window: WindowID, flag?: boolean): void
  hideBannerAd(window: WindowID): void
  showNativeAd(node: Node | null, window: WindowID, isIcon?: boolean, shown?: (shown: boolean) => void): void
  hideNativeAd(window: WindowID): void
}

const noChannel: ChannelDoor = {
  request: (_url, done) => done(null),
  channelExtraFunc: () => undefined,
  showGetUserInfo: () => {},
  shareAppMessage: (_withReward, done) => done(false),
  IsVideoPlaying: () => false,
  showVideoAd: (_type, done) => done(false),
  showBannerAd: () => {},
  hideBannerAd: () => {},
  showNativeAd: () => {},
  hideNativeAd: () => {},
}

let door = () => noChannel

export function channel(): ChannelDoor {
  return door()
}

/** Sets how the framework reaches the channel. `current` is called each time, as the channel may change. */
export function provideChannel(current: () => ChannelDoor): void {
  door = current
}
