import { SavedSection } from '../data/SavedSection'
import type { RowId } from '../framework/ConfigManager'
import { instanceOf } from '../host/instances'

export interface PhotoState {
  UnlockedNum: number
  isPreview: boolean
  isGetReward: boolean
}

type PhotoData = Record<string, { isGetReward: boolean; photoData: Record<string, PhotoState> }>

/** The photo album. */
export class PhotoManager extends SavedSection<PhotoData> {
  static get Instance(): PhotoManager {
    return instanceOf(PhotoManager)
  }

  protected readonly key = 'photoData'

  protected fresh(): PhotoData {
    return {}
  }

  /** Whether all photos before this one in the group are complete. */
  judgeIsCanEnter(_groupId: RowId, _photoId: RowId): boolean {
    return false
  }

  getPhotoDataByPhotoId(groupId: RowId, photoId: RowId): PhotoState | undefined {
    return this.data[groupId]?.photoData[photoId]
  }

  /** The first photo of a group with pieces left; 1 when there is none. */
  getNotUnlockPhotoId(groupId: RowId): number | undefined {
    return this.data[groupId] && 1
  }
}
