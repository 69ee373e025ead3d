import { ConfigManager, type RowId } from '../framework/ConfigManager'
import { ActivityMergeManager } from '../merge/ActivityMergeManager'
import { PhotoManager, type PhotoState } from './PhotoManager'

/** Whether a group of the album has something to put in, to look at or to claim. */
export function isAlbumDue(): boolean {
  const album = PhotoManager.Instance
  return Object.entries(album.getData()).some(([groupId, { isGetReward, photoData }]) => {
    if (isGetReward) return false
    const photos = Object.entries(photoData)
    const open = photos.filter(([photoId]) => album.judgeIsCanEnter(groupId, photoId))
    const isComplete = open.length > 0 && open.length === photos.length && open.every(isWhole)
    return isComplete || open.some(([photoId, photo]) => isPhotoDue(groupId, photoId, photo))
  })
}

/** The same for the photo that the player is at in the first group. */
export function isNextPhotoDue(): boolean {
  const photoId = PhotoManager.Instance.getNotUnlockPhotoId(1)
  const photo = photoId && PhotoManager.Instance.getPhotoDataByPhotoId(1, photoId)
  return !!photo && (!photo.isPreview || isPhotoDue(1, photoId, photo))
}

/** The numbers of a photo's pieces: what each costs, or which item pays it. */
function pieces(photoId: RowId, field: 'unlockCost' | 'propId'): number[] {
  const list = ConfigManager.Instance.getDataByID('photoDetails', photoId)?.[field]
  return String(list ?? '')
    .split('|')
    .filter(Boolean)
    .map(Number)
}

function isWhole([photoId, { UnlockedNum }]: [string, PhotoState]): boolean {
  return UnlockedNum >= pieces(photoId, 'unlockCost').length
}

/** Whether a photo has a reward to claim, a first look to offer, or a next piece that the board can pay. */
function isPhotoDue(groupId: RowId, photoId: RowId, photo: PhotoState): boolean {
  const { UnlockedNum: next, isPreview, isGetReward } = photo
  const cost = pieces(photoId, 'unlockCost')[next]
  if (cost === undefined) return !isGetReward
  const actId = ConfigManager.Instance.getDataByID('photo', groupId)?.actId ?? 0
  const paying = pieces(photoId, 'propId')[next] ?? 0
  return !isPreview || cost <= ActivityMergeManager.Instance.getSpecifyPropById(actId, paying)
}
