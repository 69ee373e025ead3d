import { Component } from '../../engine/Component'
import { ease } from '../../engine/ease'
import type { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { AudioManager } from '../../framework/assets/AudioManager'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { tellGuides } from '../../framework/registers/moments'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { ExtraType, MergeType } from '../../framework/tables/LevelUtils'
import { UIManager } from '../../framework/windows/UIManager'
import { ActivityMergeManager, boardOf } from '../ActivityMergeManager'
import type { MergeBoard } from '../MergeBoard'
import { propOf } from '../rules/kinds'
import type { MergeBase } from './MergeBase'

declare module '../../framework/windows/payloads' {
  interface EventPayloads {
    [GameEvent.ChangeMergeCache]: [isFilled: boolean]
  }
}

interface Granted {
  itemId: number
  actId?: number | string
}

/** The holding area: granted items wait here, and each tap lays one onto the board. */
export class MergeCacheCtrl extends Component {
  /** The next item. */
  content!: Sprite
  cacheNum!: Label
  /** Shines behind the item. */
  spine!: Node
  /** Tells what the place is for while nothing waits. */
  emptySign!: Node
  private mergeView!: MergeBase
  private manager: MergeBoard = boardOf(false)
  private mergeType = MergeType.Common
  private shownId = -1

  override onLoad(): void {
    EventMonitor.Instance.on(GameEvent.CreateItemToCache, this.onCreateItemToCache, this)
    this.node.on('touchend', this.pushToMainClick, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  /** Shows the queue of a board. True when nothing waits. */
  init(mergeView: MergeBase, mergeType = MergeType.Common): boolean {
    this.mergeView = mergeView
    this.mergeType = mergeType
    this.manager = boardOf(mergeType === MergeType.Activity)
    return this.initView()
  }

  /** The activity whose board it is; 0 for the main one. */
  private get board(): number {
    return (this.mergeType === MergeType.Activity && ActivityMergeManager.Instance.actId) || 0
  }

  private get queue(): number[] {
    return this.manager.getMergeCache()
  }

  private initView(): boolean {
    const isEmpty = this.queue.length === 0
    this.content.node.active = !isEmpty
    this.spine.active = !isEmpty
    this.emptySign.active = isEmpty
    this.cacheNum.node.parent!.active = this.queue.length > 1
    this.cacheNum.text = String(this.queue.length)
    if (isEmpty) this.shownId = -1
    else this.setFGItem(this.queue[0]!)
    return isEmpty
  }

  private setFGItem(id: number): void {
    if (id === this.shownId) return
    this.shownId = id
    ConfigUtils.showItem(id, this.content)
    this.pulse()
  }

  /** Beats for a while, so that players see that something waits. What has just arrived pops in first. */
  private pulse(isNew = false): void {
    const { node } = this.content
    stopTweens(node)
    node.scale = isNew ? 0 : 1
    const beat = tween(node).to(0.4, { scale: 1.3 }, ease.sineInOut).to(0.4, { scale: 1 }, ease.sineInOut)
    const beats = tween(node).include(beat.repeat(3)).delay(0.8).repeat(5)
    if (isNew) tween(node).delay(0.5).to(0.1, { scale: 1 }, ease.sineOut).include(beats).start()
    else beats.start()
  }

  private onCreateItemToCache(_event: string, { itemId, actId }: Granted): void {
    if ((actId ?? 0) !== this.board) return
    const wasHidden = !this.content.node.active
    this.initView()
    if (this.queue.length === 1) EventMonitor.Instance.Dispach(GameEvent.ChangeMergeCache, true)
    if (wasHidden) this.pulse(true)
    tellGuides('itemWaits', { id: itemId, board: this.board })
  }

  /** Lays the next item onto the board. */
  private pushToMainClick(): void {
    const [id] = this.queue
    if (id === undefined) return
    const isPot = propOf(id)?.extraType === ExtraType.Flowerpot
    const cell = isPot
      ? this.mergeView.getPotEmptyIndex()
      : (this.mergeView.getAllEmptyIndex(0, 1, true)[0] ?? -1)
    if (cell < 0) {
      UIManager.Instance.ShowTips(isPot ? '无上下相连的两个空格子,无法取出' : '没有空格，无法取出')
      return
    }
    if (!this.manager.pushItemToMainFromCache(cell)) {
      this.initView()
      return
    }
    AudioManager.Instance.playSoundEffectByName('other/yx_diao')
    EventMonitor.Instance.Dispach(GameEvent.UpdateMergeInfo)
    this.mergeView.cretorItemFromCacheCtrl(cell)
    tellGuides('itemTaken', { id, board: this.board })
    if (this.initView()) EventMonitor.Instance.Dispach(GameEvent.ChangeMergeCache, false)
  }
}
