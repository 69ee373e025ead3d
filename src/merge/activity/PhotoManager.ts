import { ActivityManager } from '../../activity/ActivityManager'
import { completeRecord } from '../../data/completeRecord'
import { SavedSection } from '../../data/SavedSection'
import { isRecord } from '../../framework/isRecord'
import { log } from '../../framework/log'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { RedManager } from '../../framework/registers/RedManager'
import { SectionStorage } from '../../framework/save/SectionStorage'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { instanceOf } from '../../host/instances'
import { byDropIdGetAward } from '../../rewards/awards'
import { ActivityMergeManager } from '../ActivityMergeManager'

interface PhotoOfGroup {
  groupId: RowId
  photoId: RowId
}

declare module '../../framework/windows/payloads' {
  interface EventPayloads {
    /** A photo has all its pieces. */
    [GameEvent.UnlockPhoto]: [PhotoOfGroup]
    /** A photo has one more piece. */
    [GameEvent.UnlockPhotoDebris]: [PhotoOfGroup]
    /** A photo was opened for the first time. */
    [GameEvent.RefreshPhotoRedPoint]: [PhotoOfGroup]
    [GameEvent.ReceivePhotoReward]: [PhotoOfGroup]
  }
}

export interface PhotoState {
  UnlockedNum: number
  isGetReward: boolean
  /** The player has opened it. */
  isPreview?: boolean
}

export interface PhotoGroupState {
  isGetReward: boolean
  /** A conversation that has begun and not ended; 0 for none. */
  talkId: number
  photoData: Record<string, PhotoState>
}

type PhotoData = Record<string, PhotoGroupState>

/** What a piece takes: how many items of which kind, on the board of the group's activity. */
export interface PieceCost {
  itemId: number
  count: number
}

/** The photo album: its photos are put together, one after the other, from what the boards of activities bring. */
export class PhotoManager extends SavedSection<PhotoData> {
  static get Instance(): PhotoManager {
    return instanceOf(PhotoManager)
  }

  protected readonly key = 'photoData'

  protected fresh(): PhotoData {
    const rows = Object.entries(ConfigManager.Instance.getDataList('photo') ?? {})
    return Object.fromEntries(
      rows.map(([id, { group, photoId }]) => {
        const photos = photoId.map(photo => [photo, { UnlockedNum: 0, isGetReward: false }])
        return [group ?? id, { isGetReward: false, talkId: 0, photoData: Object.fromEntries(photos) }]
      }),
    )
  }

  /** Adds the photos that have come into the tables since the save. */
  protected override completed(stored: Partial<PhotoData> | null | undefined): PhotoData {
    const albums = Object.entries(super.completed(stored)).filter(([, album]) => isRecord(album?.photoData))
    const data = { ...this.fresh(), ...Object.fromEntries(albums) }
    for (const [groupId, group] of Object.entries(this.fresh())) {
      const photos = completeRecord(data[groupId]!.photoData, group.photoData)
      data[groupId] = { ...completeRecord(data[groupId], group), photoData: photos }
    }
    return data
  }

  // What there is

  getDataByGroupId(groupId: RowId): PhotoGroupState | null {
    return this.data[groupId] ?? null
  }

  getPhotoDataByPhotoId(groupId: RowId, photoId: RowId): PhotoState | undefined {
    return this.getDataByGroupId(groupId)?.photoData[photoId]
  }

  /** The photos of a group in their order. */
  photosOf(groupId: RowId): readonly number[] {
    return ConfigManager.Instance.getDataByID('photo', groupId)?.photoId ?? []
  }

  /** What each piece of a photo takes. */
  piecesOf(photoId: RowId): PieceCost[] {
    const { unlockCost = [], propId = [] } = ConfigManager.Instance.getDataByID('photoDetails', photoId) ?? {}
    return unlockCost.map((count, piece) => ({ count, itemId: propId[piece] ?? 0 }))
  }

  isComplete(groupId: RowId, photoId: RowId): boolean {
    const photo = this.getPhotoDataByPhotoId(groupId, photoId)
    return !!photo && photo.UnlockedNum >= this.piecesOf(photoId).length
  }

  /** How many photos of a group are complete, and how many it has. */
  progressOf(groupId: RowId): [complete: number, all: number] {
    const photos = this.photosOf(groupId)
    return [photos.filter(photo => this.isComplete(groupId, photo)).length, photos.length]
  }

  /** Whether all photos before this one in the group are complete. */
  judgeIsCanEnter(groupId: RowId, photoId: RowId): boolean {
    const photos = this.photosOf(groupId)
    const index = photos.indexOf(photoId)
    return index >= 0 && photos.slice(0, index).every(photo => this.isComplete(groupId, photo))
  }

  /** The first photo of a group with pieces left; its first one when all are complete. */
  getNotUnlockPhotoId(groupId: RowId): number | undefined {
    if (!this.getDataByGroupId(groupId)) return undefined
    const photos = this.photosOf(groupId)
    return photos.find(photo => !this.isComplete(groupId, photo)) ?? photos[0]
  }

  /** Whether a photo has a first look to offer, a next piece that the board can pay for, or a reward to claim. */
  needsAttention(groupId: RowId, photoId: RowId): boolean {
    const photo = this.getPhotoDataByPhotoId(groupId, photoId)
    if (!photo || !this.judgeIsCanEnter(groupId, photoId)) return false
    const next = this.piecesOf(photoId)[photo.UnlockedNum]
    if (!next) return !photo.isGetReward
    return !photo.isPreview || this.countOf(groupId, next) >= next.count
  }

  private countOf(groupId: RowId, { itemId }: PieceCost): number {
    const actId = ConfigManager.Instance.getDataByID('photo', groupId)?.actId ?? 0
    return ActivityMergeManager.Instance.getSpecifyPropById(actId, itemId)
  }

  // What the player does

  /** Hands in what the next piece takes. False while the activity is closed or its board has too little. */
  unlockNewPhoto(groupId: RowId, photoId: RowId): boolean | undefined {
    const photo = this.getPhotoDataByPhotoId(groupId, photoId)
    if (!photo) {
      log.error('解锁有问题', groupId, photoId)
      return undefined
    }
    const actId = ConfigManager.Instance.getDataByID('photo', groupId)?.actId ?? 0
    const next = this.piecesOf(photoId)[photo.UnlockedNum]
    if (!next || !ActivityManager.Instance.checkActIsOpen(actId)) return false
    if (this.countOf(groupId, next) < next.count) return false
    SectionStorage.Instance.inOneSave(() => {
      const items = Array<RowId>(next.count).fill(next.itemId)
      ActivityMergeManager.Instance.photoUnlockConsumeItems(items, {}, actId)
      photo.UnlockedNum++
      this.saveData()
    })
    const about = { groupId, photoId }
    const events = EventMonitor.Instance
    if (this.isComplete(groupId, photoId)) events.Dispach(GameEvent.UnlockPhoto, about)
    events.Dispach(GameEvent.UnlockPhotoDebris, about)
    this.refreshDots()
    return true
  }

  /** Gives the reward for a complete photo, once. `collected` is called when the player has seen it. */
  claimPhoto(groupId: RowId, photoId: RowId, collected: () => void): void {
    const dropId = ConfigManager.Instance.getDataByID('photoDetails', photoId)?.dropId
    const isClaimed = this.getPhotoDataByPhotoId(groupId, photoId)?.isGetReward
    if (!dropId || isClaimed || !this.isComplete(groupId, photoId)) return
    SectionStorage.Instance.inOneSave(() => {
      this.receivePhotoReward(groupId, photoId)
      byDropIdGetAward(dropId, 'photoPuzzle', undefined, collected)
    })
  }

  /** Gives the gift for a whole group, once. */
  claimGroup(groupId: RowId): void {
    const dropId = ConfigManager.Instance.getDataByID('photo', groupId)?.dropId
    const [complete, all] = this.progressOf(groupId)
    if (!dropId || complete < all || this.getDataByGroupId(groupId)?.isGetReward !== false) return
    SectionStorage.Instance.inOneSave(() => {
      this.photoGroupGetReward(groupId)
      byDropIdGetAward(dropId, 'photoGroup')
    })
  }

  receivePhotoReward(groupId: RowId, photoId: RowId): void {
    const photo = this.getPhotoDataByPhotoId(groupId, photoId)
    if (!photo) {
      log.error('解锁有问题', groupId, photoId)
      return
    }
    photo.isGetReward = true
    this.saveData()
    EventMonitor.Instance.Dispach(GameEvent.ReceivePhotoReward, { groupId, photoId })
    this.refreshDots()
  }

  photoGroupGetReward(groupId: RowId): void {
    const group = this.getDataByGroupId(groupId)
    if (!group) return
    group.isGetReward = true
    this.saveData()
    RedManager.Instance.RefreshCurRedShow('photoEnter')
  }

  /** The player has opened a photo. */
  changePreviewStatus(groupId: RowId, photoId: RowId): void {
    const photo = this.getPhotoDataByPhotoId(groupId, photoId)
    if (!photo || photo.isPreview) return
    photo.isPreview = true
    this.saveData()
    EventMonitor.Instance.Dispach(GameEvent.RefreshPhotoRedPoint, { groupId, photoId })
    this.refreshDots()
  }

  private refreshDots(): void {
    for (const tag of ['photoEnter', 'mergePhotoRed']) RedManager.Instance.RefreshCurRedShow(tag)
  }

  // Conversations that pieces bring

  setTalkId(groupId: RowId, talkId: RowId): void {
    const group = this.getDataByGroupId(groupId)
    if (!group) return
    group.talkId = talkId
    this.saveData()
  }

  removeTalkId(groupId: RowId): void {
    this.setTalkId(groupId, 0)
  }

  getCurTalkId(groupId: RowId): number | undefined {
    return this.getDataByGroupId(groupId)?.talkId
  }
}
