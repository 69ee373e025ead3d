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

/** The same for the photo that the player is at on the board in use. */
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

/** Whether the way to the album is open: a festival fills it, or a reward waits there. */
export function isAlbumOpen(): boolean {
  const album = PhotoManager.Instance
  return Object.entries(album.getData()).some(([key, { isGetReward, photoData }]) => {
    const groupId = Number(key)
    const actId = ConfigManager.Instance.getDataByID('photo', groupId)?.actId ?? 0
    if (ActivityManager.Instance.checkActIsOpen(actId)) return true
    const complete = Object.entries(photoData).filter(([photoId]) =>
      album.isComplete(groupId, Number(photoId)),
    )
    const isGiftDue =
      !isGetReward && complete.length > 0 && complete.length === album.photosOf(groupId).length
    return isGiftDue || complete.some(([, photo]) => !photo.isGetReward)
  })
}
