import { Wardrobe, type Worn } from '../data/Wardrobe'
import { SpriteFrame } from '../engine/assets/types'
import { ConfigManager } from '../framework/ConfigManager'
import { EventMonitor } from '../framework/EventMonitor'
import { GameEvent } from '../framework/GameEvent'
import { LoaderManager } from '../framework/LoaderManager'
import { instanceOf } from '../host/instances'

export type HeaderKind = 'headFrame' | 'card' | 'reputation'

/** The player's profile: name, avatar, and the frames, cards and titles around them. Its indexes count from 0. */
export class PlayerHeaderManager extends Wardrobe<HeaderKind> {
  static get Instance(): PlayerHeaderManager {
    return instanceOf(PlayerHeaderManager)
  }

  protected readonly key = 'headerSkinData'
  protected readonly report = 'headerSkinGet'
  nickName = '禾苒'
  avatarIconUrl = ''
  private avatar: SpriteFrame | null = null

  protected fresh(): Record<HeaderKind, Worn> {
    const plain = (): Worn => ({ currentId: 0, unlockId: [true], unlockTimes: [], redPoint: [false] })
    return {
      headFrame: plain(),
      card: plain(),
      reputation: { currentId: -1, unlockId: [], unlockTimes: [], redPoint: [false] },
    }
  }

  /** Takes name and avatar as the channel reports them. */
  setUserInfo(avatar: string, nickName: string): void {
    this.nickName = nickName
    if (!avatar || avatar === this.avatarIconUrl) return
    this.avatarIconUrl = avatar
    LoaderManager.Instance.loadRemoteAsset(avatar, picture => {
      if (!picture || this.avatarIconUrl !== avatar) return
      this.avatar = picture
      EventMonitor.Instance.Dispach(GameEvent.OnUpdateHead)
    })
  }

  /** The avatar once it has loaded. */
  getHeaderTexture(): SpriteFrame | null {
    return this.avatar
  }

  getHeaderSkinData(kind: HeaderKind): Worn {
    return this.data[kind]
  }

  /** The picture of a head frame; nothing comes for an index without a row. */
  getHeadFrameSFById(index: number, done: (picture: SpriteFrame | null) => void): void {
    const row = index >= 0 ? ConfigManager.Instance.getDataByID('headFrame', index + 1) : null
    if (!row) return
    LoaderManager.Instance.loadAsset('atlas', `headerSkin/${row.headFramePic}`, SpriteFrame, done)
  }

  isSkinUnlock(kind: HeaderKind, index: number): boolean {
    return this.owns(kind, index)
  }

  unlockSkinById(kind: HeaderKind, index: number): void {
    this.own(kind, index, index)
  }

  /** Whether something new waits to be looked at. */
  isHavePoint(): boolean {
    return this.hasNew(['headFrame', 'card', 'reputation'])
  }
}
