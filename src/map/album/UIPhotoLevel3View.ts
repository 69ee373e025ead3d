import { ease } from '../../engine/ease'
import type { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import { Button } from '../../engine/widgets/Button'
import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { AudioManager } from '../../framework/assets/AudioManager'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { DropTpye } from '../../framework/tables/LevelUtils'
import { lettersOn } from '../../framework/widgets/buttons'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { ActivityMergeManager } from '../../merge/ActivityMergeManager'
import { PhotoManager } from '../../merge/activity/PhotoManager'
import { PlatAdaptorManager } from '../../platform/PlatAdaptorManager'
import { setImg1 } from '../../rewards/pictures'
import type { RewardIcon } from '../../rewards/RewardIcon'
import type { PhotoPicture } from './PhotoPicture'

/** The item that pieces are made of. */
const pieceItem = 43205
const hidden = '？？？'
/** Seconds from a piece until its conversation. */
const talkDelay = 0.5
/** How long a complete photo is celebrated, unless a tap ends it. */
const momentSeconds = 2.6

/** The x of the last reward, at the right edge, and the distance between two. */
const [lastReward, rewardPitch] = [248, 98]

interface PhotoParam {
  groupId: RowId
  photoId: RowId
  actId?: RowId
}

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIPhotoLevel3View]: PhotoParam
  }
}

/** One photo of the album, to which the player adds piece after piece. */
export class UIPhotoLevel3View extends UIBase<PhotoParam> {
  print!: Node
  picture!: PhotoPicture
  title!: Label
  des!: Label
  deliverBtn!: Node
  deliverText!: Label
  /** What the next piece is made of, as it looks on the board. */
  wanted!: Node
  deliverLabel!: Label
  giftLabel!: Label
  redPoint!: Node
  receiveBtn!: Node
  shareBtn!: Node
  leftBtn!: Node
  rightBtn!: Node
  ticks: Sprite[] = []
  rewards: RewardIcon[] = []
  pic1!: Node
  pic2!: Node
  pic3!: Node
  moment!: Node
  flash!: Node

  private groupId: RowId = 0
  private actId: RowId = 0
  private photos: readonly number[] = []
  /** The photo that is shown, and the last one that may be. */
  private shown = 0
  private lastOpen = 0

  override onLoad(): void {
    this.UIType = UIType.Dialog
    this.moveStickers()
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  override Show(data?: PhotoParam): void {
    super.Show(data)
    const album = PhotoManager.Instance
    const { groupId = 0, photoId = 0 } = data ?? {}
    this.groupId = groupId
    this.actId = data?.actId ?? ConfigManager.Instance.getDataByID('photo', groupId)?.actId ?? 0
    album.changePreviewStatus(groupId, photoId)
    const talkId = album.getCurTalkId(groupId)
    if (talkId) this.talk(talkId)
    this.photos = album.photosOf(groupId)
    const next = this.photos.findIndex(photo => !album.isComplete(groupId, photo))
    this.lastOpen = next < 0 ? this.photos.length - 1 : next
    this.shown = Math.max(this.photos.indexOf(photoId), 0)
    this.endMoment()
    this.showPhoto()
  }

  private get photoId(): RowId {
    return this.photos[this.shown]!
  }

  private get unlocked(): number {
    return PhotoManager.Instance.getPhotoDataByPhotoId(this.groupId, this.photoId)?.UnlockedNum ?? 0
  }

  private showPhoto(): void {
    this.showButtons()
    const count = PhotoManager.Instance.piecesOf(this.photoId).length
    this.picture.show(this.photoId, count, this.unlocked)
    this.leftBtn.active = this.shown > 0
    this.rightBtn.active = this.shown < this.lastOpen
  }

  private showButtons(): void {
    const album = PhotoManager.Instance
    const row = ConfigManager.Instance.getDataByID('photoDetails', this.photoId)
    const pieces = album.piecesOf(this.photoId)
    const next = pieces[this.unlocked]
    const isClaimed = !!album.getPhotoDataByPhotoId(this.groupId, this.photoId)?.isGetReward
    this.title.text = (!next && row?.title) || hidden
    this.des.text = (!next && row?.des) || hidden
    this.deliverBtn.active = !!next
    this.receiveBtn.active = !next && !isClaimed
    const canShare = PlatAdaptorManager.Instance.offers('showPhotoAppMessage')
    this.shareBtn.active = !next && isClaimed && canShare
    if (next) this.showNeed(next)
    this.giftLabel.text = next ? '拼好整张就送' : isClaimed ? '礼物已经收下' : '这份礼物归你'
    for (const [index, tick] of this.ticks.entries()) {
      tick.node.active = index < pieces.length
      tick.frame = index < this.unlocked ? 'ui/common/tick' : 'prefabs:album/piece_missing'
    }
    const gifts = row?.dropId ? ConfigUtils.getItemInfoByDropId(row.dropId, 'drop') : []
    for (const [index, icon] of this.rewards.entries()) {
      icon.show(gifts[index])
      icon.node.x = lastReward - rewardPitch * (gifts.length - 1 - index)
    }
  }

  private showNeed(next: { itemId: RowId; count: number }): void {
    const count = ActivityMergeManager.Instance.getSpecifyPropById(this.actId, next.itemId)
    const isThere = count >= next.count
    const look = isThere ? 'green' : 'grey'
    this.deliverBtn.getComponent(Button)!.frame = `ui/common/btn_${look}`
    setImg1(DropTpye.Prop, next.itemId, this.wanted)
    this.deliverText.text = isThere ? '拼上' : '还缺'
    this.deliverLabel.text = `${count}/${next.count}`
    const { color, shadow } = lettersOn(look)
    for (const label of [this.deliverText, this.deliverLabel]) {
      label.shadow = shadow
      label.node.color = color
    }
    this.redPoint.active = isThere
  }

  // What the player does

  OnDeliverBtnClicked(): void {
    this.PlayClickAudio()
    const { groupId, photoId, unlocked: piece } = this
    const album = PhotoManager.Instance
    if (!album.unlockNewPhoto(groupId, photoId)) {
      UIManager.Instance.ShowTips('碎片不足')
      return
    }
    AudioManager.Instance.playSoundEffectByName('other/sound_merge')
    this.showButtons()
    this.picture.reveal(this.unlocked)
    if (album.isComplete(groupId, photoId)) this.beginMoment()
    const talkId = ConfigManager.Instance.getDataByID('photoDetails', photoId)?.talkId[piece]
    if (!talkId) return
    // Saved at once: players who leave before the conversation begins get it the next time.
    album.setTalkId(groupId, talkId)
    this.scheduleOnce(() => this.isOpen && this.talk(talkId), talkDelay)
  }

  OnReceiveBtnClicked(): void {
    this.PlayClickAudio()
    PhotoManager.Instance.claimPhoto(this.groupId, this.photoId, () => {
      if (this.isValid) this.showButtons()
    })
  }

  onShareBtnClicked(): void {
    this.PlayClickAudio()
    const photo = { groupId: this.groupId, photoId: this.photoId }
    PlatAdaptorManager.Instance.showPhotoAppMessage(false, photo, () => {})
  }

  /** Shows where pieces come from. */
  OnPhotoClicked(): void {
    this.PlayClickAudio()
    UIManager.Instance.ShowWindow(WindowID.UINewMergePathView, { propId: pieceItem })
  }

  OnLeftBtnClicked(): void {
    this.turn(-1)
  }

  OnRightClicked(): void {
    this.turn(1)
  }

  private turn(by: number): void {
    this.PlayClickAudio()
    this.shown = Math.min(Math.max(this.shown + by, 0), this.lastOpen)
    this.showPhoto()
  }

  OnCloseBtnClicked(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIPhotoLevel3View)
  }

  /** A conversation that is cut short as the game closes comes again when a photo of the group is next opened. */
  private talk(talkId: number): void {
    const { groupId } = this
    PhotoManager.Instance.setTalkId(groupId, talkId)
    const end = () => {
      EventMonitor.Instance.off(GameEvent.DialogEnd, end, this)
      PhotoManager.Instance.removeTalkId(groupId)
    }
    EventMonitor.Instance.on(GameEvent.DialogEnd, end, this)
    UIManager.Instance.ShowWindow(WindowID.UINewDialogPanel, talkId)
  }

  // The moment in which a photo is complete

  private beginMoment(): void {
    AudioManager.Instance.playSoundEffectByName('other/yx_wancheng')
    this.moment.active = true
    this.flash.opacity = 230
    tween(this.flash).to(0.7, { opacity: 0 }).start()
    tween(this.print)
      .to(0.35, { scale: 1.09, angle: -1 }, ease.backOut)
      .delay(momentSeconds - 0.65)
      .to(0.3, { scale: 1, angle: printAngle })
      .call(() => this.endMoment())
      .start()
  }

  /** A tap anywhere calls it, too. */
  endMoment(): void {
    for (const node of [this.print, this.flash]) stopTweens(node)
    Object.assign(this.print, { scale: 1, angle: printAngle })
    this.moment.active = false
  }

  private moveStickers(): void {
    const turnBy = (node: Node, angle: number) =>
      tween(node).to(1, { angle }).to(1, { angle: -angle }).repeat().start()
    turnBy(this.pic1, -10)
    turnBy(this.pic3, 10)
    tween(this.pic2).to(1.5, { scale: 1.2 }).to(1.5, { scale: 1 }).repeat().start()
  }
}

/** The photo lies a little askew. */
export const printAngle = 1.4
