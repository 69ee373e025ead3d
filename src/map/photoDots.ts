import { ActivityManager } from '../activity/ActivityManager'
import { ConfigManager, type RowId } from '../framework/tables/ConfigManager'
import { ActivityMergeManager } from '../merge/ActivityMergeManager'
import { PhotoManager } from '../merge/activity/PhotoManager'

/** Whether a group of the album has something to put in, to look at or to claim. */
export function isAlbumDue(): boolean {
  const album = PhotoManager.Instance
  return Object.entries(album.getData()).some(([key, { isGetReward }]) => {
    const groupId = Number(key)
    if (isGetReward) return false
    const [complete, all] = album.progressOf(groupId)
    const isWhole = all > 0 && complete === all
    return isWhole || album.photosOf(groupId).some(photoId => album.needsAttention(groupId, photoId))
  })
}

/** The same for the next incomplete photo of the activity in use. */
export function isNextPhotoDue(): boolean {
  const album = PhotoManager.Instance
  const groupId = groupOf(ActivityMergeManager.Instance.actId)
  const photoId = album.getNotUnlockPhotoId(groupId)
  return !!photoId && album.needsAttention(groupId, photoId)
}

/** The group that an activity fills. */
function groupOf(actId: RowId | null): RowId {
  return ConfigManager.Instance.getDataByID('act', actId)?.photoGroup ?? 1
}

/** Whether the album can be opened: a festival fills it, or there is a complete photo to look at. */
export function isAlbumOpen(): boolean {
  const album = PhotoManager.Instance
  return Object.keys(album.getData()).some(key => {
    const groupId = Number(key)
    const actId = ConfigManager.Instance.getDataByID('photo', groupId)?.actId ?? 0
    return ActivityManager.Instance.checkActIsOpen(actId) || album.progressOf(groupId)[0] > 0
  })
}
