import { Wardrobe, type Worn } from '../data/Wardrobe'
import { SpriteFrame } from '../engine/assets/types'
import { LoaderManager } from '../framework/assets/LoaderManager'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { ConfigManager } from '../framework/tables/ConfigManager'
import { instanceOf } from '../host/instances'

export type HeaderKind = 'headFrame' | 'card' | 'reputation'

/** In the order of the dressing room. */
export const headerKinds: readonly HeaderKind[] = ['headFrame', 'card', 'reputation']

type PictureDone = (picture: SpriteFrame | null) => void

/** The player's profile: name, avatar, and the frames, cards and titles around them. Its indexes count from 0. */
export class PlayerHeaderManager extends Wardrobe<HeaderKind> {
  static get Instance(): PlayerHeaderManager {
    return instanceOf(PlayerHeaderManager)
  }

  protected readonly key = 'headerSkinData'
  protected readonly report = 'headerSkin'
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

  isSkinUnlock(kind: HeaderKind, index: number): boolean {
    return this.owns(kind, index)
  }

  unlockSkinById(kind: HeaderKind, index: number): void {
    this.unlock(kind, index, index)
  }

  /** The top bar hears of another frame by `OnUpdateHeadFrame`, which the dressing room sends. */
  setCurrentHeaderSkinById(kind: HeaderKind, index: number): void {
    this.wear(kind, index, index)
  }

  clearRedPoint(kind: HeaderKind, index: number): void {
    this.markSeen(kind, index)
  }

  /** How many head frames (0), name cards (1) or titles (2) there are. */
  getMaxcount(page: number): number {
    const kind = headerKinds[page]
    return kind ? ConfigManager.Instance.getDataCount(kind) : 0
  }

  // Pictures. Nothing comes for an index without a row.

  getSFByTypeAndId(kind: HeaderKind, index: number, done: PictureDone): void {
    if (kind === 'headFrame') this.getHeadFrameSFById(index, done)
    else if (kind === 'card') this.getCardImgSFById(index, done)
    else this.getReputationSFById(index, done)
  }

  getHeadFrameSFById(index: number, done: PictureDone): void {
    load(headFramePath(index), done)
  }

  getCardImgSFById(index: number, done: PictureDone): void {
    load(cardPath(index), done)
  }

  getReputationSFById(index: number, done: PictureDone): void {
    load(titlePath(index), done)
  }
}

function load(path: string | null, done: PictureDone): void {
  if (path) LoaderManager.Instance.loadAsset('atlas', path, SpriteFrame, done)
}

// Where the pictures are in the atlas; null for an index without a row.

function headFramePath(index: number): string | null {
  const row = ConfigManager.Instance.getDataByID('headFrame', index + 1)
  return row ? `headerSkin/${row.headFramePic}` : null
}

function cardPath(index: number): string | null {
  const row = ConfigManager.Instance.getDataByID('card', index + 1)
  if (!row) return null
  // The first card, which everybody has, lies with the leaderboards.
  return index === 0 ? `ui/rank/${row.cardPic}` : `headerSkin/${row.cardPic}`
}

function titlePath(index: number): string | null {
  const row = ConfigManager.Instance.getDataByID('reputation', index + 1)
  return row ? `headerSkin/${row.reputationPic}` : null
}

const paths = { headFrame: headFramePath, card: cardPath, reputation: titlePath }

/** The address of a picture for layouts and sprites, which wait for it by themselves. */
export function ornamentPicture(kind: HeaderKind, index: number): string | null {
  const path = paths[kind](index)
  return path && `atlas:${path}`
}
