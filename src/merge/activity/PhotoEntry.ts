import { Component } from '../../engine/Component'
import type { Label } from '../../engine/widgets/Label'
import type { ProgressBar } from '../../engine/widgets/ProgressBar'
import { AudioManager } from '../../framework/assets/AudioManager'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { ActivityMergeManager } from '../ActivityMergeManager'
import { PhotoManager } from './PhotoManager'

/** Leads to the photo album, which some activities fill, and tells how much of the next piece is there. */
export class PhotoEntry extends Component {
  progressBar!: ProgressBar
  propgressLabel!: Label
  private actId: RowId = 0

  override onLoad(): void {
    EventMonitor.Instance.on(GameEvent.OnUpdateRed, this.onDot, this)
    EventMonitor.Instance.on(GameEvent.ChangeItem, this.refresh, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  init(actId: RowId): void {
    this.actId = actId
    this.node.active = !!this.group
    this.refresh()
  }

  private get group(): RowId | undefined {
    return ConfigManager.Instance.getDataByID('act', this.actId)?.photoGroup
  }

  /** The photo whose pieces are being gathered. */
  private get photo(): RowId {
    return PhotoManager.Instance.getNotUnlockPhotoId(this.group!) ?? 1
  }

  private onDot(_event: string, tag: string): void {
    if (tag === 'mergePhotoRed') this.refresh()
  }

  private refresh(): void {
    const { group } = this
    if (!group) return
    const [have, need] = this.progress(group)
    this.progressBar.ratio = need ? have / need : 1
    this.propgressLabel.text = need ? `${have}/${need}` : '已集齐'
  }

  /** How many things of the next piece are there, and how many it takes: 0 when no piece is missing any more. */
  private progress(group: RowId): [have: number, need: number] {
    const { photo } = this
    const state = PhotoManager.Instance.getPhotoDataByPhotoId(group, photo)
    const next = PhotoManager.Instance.piecesOf(photo)[state?.UnlockedNum ?? 0]
    if (!next || state?.isGetReward) return [0, 0]
    return [ActivityMergeManager.Instance.getSpecifyPropById(this.actId, next.itemId), next.count]
  }

  OnPhotoBtnClicked(): void {
    AudioManager.Instance.playSoundEffectByName('comm/sound_click')
    const { group: groupId, photo: photoId, actId } = this
    UIManager.Instance.ShowWindow(WindowID.UIPhotoLevel3View, { groupId: groupId!, photoId, actId })
  }
}
