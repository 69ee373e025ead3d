import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { Button } from '../../engine/widgets/Button'
import { Label } from '../../engine/widgets/Label'
import type { ProgressBar } from '../../engine/widgets/ProgressBar'
import { AudioManager } from '../../framework/assets/AudioManager'
import { scrollViewItemBase } from '../../framework/list/scrollViewItemBase'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager, type RowId, type RowOf } from '../../framework/tables/ConfigManager'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { PhotoManager } from '../../merge/activity/PhotoManager'
import { PhotoPicture } from './PhotoPicture'

const pitch = 167
/** A gift that can't be taken yet only shows faintly. */
const [clear, pale] = [255, 120]

/** A group of the album: its photos, how many are complete, and the gift for all of them. */
export class photoGroupItem extends scrollViewItemBase {
  title!: Label
  photos!: Node
  thumbnail!: Prefab
  progressBar!: ProgressBar
  progressLabel!: Label
  gift!: Node
  redTag!: Node

  private groupId: RowId = 0
  private actId?: RowId

  override onLoad(): void {
    const events = EventMonitor.Instance
    for (const event of [
      GameEvent.UnlockPhoto,
      GameEvent.RefreshPhotoRedPoint,
      GameEvent.ReceivePhotoReward,
    ] as const) {
      events.on(event, this.onChange, this)
    }
    events.on(GameEvent.UnlockPhotoDebris, this.onPiece, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  override init({ id, actId, title }: RowOf<'photo'>): void {
    this.groupId = id
    this.actId = actId
    this.title.text = title
    const ids = PhotoManager.Instance.photosOf(id)
    while (this.photos.children.length < ids.length) this.photos.addChild(this.thumbnail.create())
    for (const [index, node] of [...this.photos.children].entries()) {
      node.active = index < ids.length
      node.x = pitch * (index - Math.floor(ids.length / 2))
      const photoId = ids[index]
      if (photoId === undefined) continue
      node.getComponent(Button)!.onTouchStart = () => this.open(photoId)
      this.pictureOf(index).show(
        photoId,
        PhotoManager.Instance.piecesOf(photoId).length,
        this.unlocked(photoId),
      )
    }
    this.refresh()
  }

  private pictureOf(index: number): PhotoPicture {
    return this.photos.children[index]!.getComponentInChildren(PhotoPicture)!
  }

  private unlocked(photoId: RowId): number {
    return PhotoManager.Instance.getPhotoDataByPhotoId(this.groupId, photoId)?.UnlockedNum ?? 0
  }

  private onChange(_event: string, { groupId }: { groupId: RowId }): void {
    if (groupId === this.groupId) this.refresh()
  }

  private onPiece(_event: string, { groupId, photoId }: { groupId: RowId; photoId: RowId }): void {
    if (groupId !== this.groupId) return
    const index = PhotoManager.Instance.photosOf(groupId).indexOf(photoId)
    this.pictureOf(index).reveal(this.unlocked(photoId))
    this.refresh()
  }

  /** Names, red points, progress and gift. */
  private refresh(): void {
    const album = PhotoManager.Instance
    const { groupId } = this
    for (const [index, photoId] of album.photosOf(groupId).entries()) {
      const node = this.photos.children[index]!
      const isOpen = album.judgeIsCanEnter(groupId, photoId)
      const title = album.isComplete(groupId, photoId)
        ? ConfigManager.Instance.getDataByID('photoDetails', photoId)!.title
        : '？？？'
      node.child('photoName')!.getComponent(Label)!.text = isOpen ? title : '未解锁'
      node.child('redPoint')!.active = album.needsAttention(groupId, photoId)
    }
    const [complete, all] = album.progressOf(groupId)
    this.progressBar.ratio = all ? complete / all : 0
    this.progressLabel.text = `${complete}/${all}`
    const isWhole = all > 0 && complete === all
    this.gift.opacity = isWhole ? clear : pale
    this.redTag.active = isWhole && !album.getDataByGroupId(groupId)?.isGetReward
  }

  private open(photoId: RowId): void {
    const { groupId, actId } = this
    AudioManager.Instance.playSoundEffectByName('comm/sound_click')
    if (PhotoManager.Instance.judgeIsCanEnter(groupId, photoId)) {
      UIManager.Instance.ShowWindow(WindowID.UIPhotoLevel3View, { photoId, groupId, actId })
    } else {
      UIManager.Instance.ShowTips('未解锁')
    }
  }

  onGiftClicked(): void {
    AudioManager.Instance.playSoundEffectByName('comm/sound_click')
    const album = PhotoManager.Instance
    const [complete, all] = album.progressOf(this.groupId)
    if (complete < all) UIManager.Instance.ShowTips('未解锁所有照片，不可领取')
    else if (album.getDataByGroupId(this.groupId)?.isGetReward) UIManager.Instance.ShowTips('已领取')
    else album.claimGroup(this.groupId)
    this.refresh()
  }
}
