import { ease } from '../../engine/ease'
import type { Node } from '../../engine/Node'
import { isTweening, stopTweens, type Tween, tween } from '../../engine/Tween'
import type { ProgressBar } from '../../engine/widgets/ProgressBar'
import { Sprite } from '../../engine/widgets/Sprite'
import { EffectType, MergeItemStatus, PropType, RewardType } from '../../framework/tables/LevelUtils'
import { TaskManager } from '../../tasks/TaskManager'
import { neighboursOf } from '../rules/cells'
import { producerOf, propOf } from '../rules/kinds'
import { sellValueOf } from '../rules/selling'
import { isPaused, waitOf } from '../rules/speedUp'
import { endOfTimeMachine, isTimeMachine, type Timer } from '../rules/timers'
import type { MergeCellData, PropDesData } from '../types'
import { MergeItemBase } from './MergeItemBase'
import { swell } from './motions'

/** The opacity of the countdown's shade on a bubble. It is thin, so that the item inside stays tempting. */
export const bubbleShade = 100

/** An item that lies free: plain things, producers, self-droppers, chests, bubbles, boosters and the trash can. */
export class MergeCommonItem extends MergeItemBase {
  greenBg!: Sprite
  glow!: Node
  taskReady!: Node
  selectNode!: Sprite
  bubble!: Node
  /** Its first child shows how much time is left. */
  cooldown!: Node
  lock!: Node
  progress!: ProgressBar
  /** The frames around a selected item that merges, and around one that doesn't merge any further. */
  selectSp = ''
  greySelectSp = ''

  private shownInfo = ''
  private pulse?: Tween

  get timer(): Timer | undefined {
    return waitOf(this.board.manager, this.record)
  }

  private get isRunningMachine(): boolean {
    return !!this.record.accelerateStartTime && isTimeMachine(this.record)
  }

  override get info(): PropDesData {
    const { record, row, timer } = this
    const runs = !!timer && timer.kind !== PropType.Bubble
    return {
      Type: runs ? MergeItemStatus.Normal : record.state,
      IsCool: !!timer,
      SellCount: sellValueOf(record),
      CoolFinishNeedDiamondCount: timer?.diamonds ?? 0,
      CoolFinishNeedVideoCount: timer?.videos ?? 0,
      sellTip: !!row?.sellTips,
      pack: record.extra?.pack?.[1],
      isContinueAccelerateCoolDown: timer?.isFast ?? false,
    }
  }

  // What it shows

  protected override draw(): void {
    this.greenBg.frame = this.board.skin.wanted
    super.draw()
  }

  override refresh(): void {
    const { record, row } = this
    this.selectNode.frame = row?.mergeDropId ? this.selectSp : this.greySelectSp
    this.lock.active = record.state === MergeItemStatus.Lock
    this.showBubble(record.state === MergeItemStatus.Bubble)
    this.trashCanAddPutProgress()
    this.refreshTaskBg()
    this.showTime()
    this.setEffect(this.standingEffect)
    this.showGlow(this.standingEffect === EffectType.CanProduction)
  }

  private get standingEffect(): EffectType {
    return this.isRunningMachine ? EffectType.ContinueAccelerate : readyEffect(this.record, this.timer)
  }

  /** Covers as much of the item as is left of its countdown. */
  private showTime(): void {
    const { timer, record } = this
    const { now } = this.board.manager
    let left = timer ? 1 - timer.elapsed / timer.total : 0
    if (this.isRunningMachine) {
      const end = endOfTimeMachine(record)
      left = (end - now) / (end - record.accelerateStartTime!)
    }
    this.cooldown.active = left > 0
    this.cooldown.children[0]!.getComponent(Sprite)!.fillRange = Math.min(Math.max(left, 0), 1)
    this.showPulse(!!timer?.isFast && this.isBesideMachine)
  }

  /** An item under the finger is beside nothing. */
  private get isBesideMachine(): boolean {
    if (this.isMove) return false
    const near = neighboursOf(this.index).map(cell => this.board.at(cell))
    return near.some(item => item instanceof MergeCommonItem && item.isRunningMachine && !item.isMove)
  }

  private showPulse(isOn: boolean): void {
    const { node } = this.icon
    if (!isOn && this.pulse?.isRunning) swell(node, 1)
    if (!isOn || isTweening(node)) return
    this.pulse = tween(node)
      .to(0.5, { scale: 1.1 }, ease.sineOut)
      .to(0.5, { scale: 1 }, ease.sineOut)
      .repeat()
      .start()
  }

  private showBubble(isIn: boolean): void {
    const { bubble } = this
    if (bubble.active === isIn) return
    bubble.active = isIn
    this.cooldown.opacity = isIn ? bubbleShade : 255
    stopTweens(bubble)
    bubble.scale = 1
    if (!isIn) return
    tween(bubble).by(1, { angle: 10 }).repeat().start()
    tween(bubble)
      .to(0.5, { scaleX: 1.02, scaleY: 0.98 }, ease.sineInOut)
      .to(0.5, { scaleX: 0.98, scaleY: 1.02 }, ease.sineInOut)
      .repeat()
      .start()
  }

  /** Items with something to give stand in a light that breathes slowly. */
  private showGlow(isReady: boolean): void {
    const { glow } = this
    if (glow.active === isReady) return
    glow.active = isReady
    stopTweens(glow)
    glow.scale = 1
    if (!isReady) return
    tween(glow).to(1.1, { scale: 1.1 }, ease.sineInOut).to(1.1, { scale: 1 }, ease.sineInOut).repeat().start()
  }

  /** Shows how full a trash can is. */
  trashCanAddPutProgress(): void {
    const { record, row, progress } = this
    progress.node.active = record.state === MergeItemStatus.TrashCan
    progress.ratio = (record.extra?.putProgress ?? 0) / (row?.extraValue[0] || 1)
  }

  override refreshTaskBg(): void {
    const isBubble = this.record.state === MergeItemStatus.Bubble
    const isWanted = !isBubble && !this.isMove && TaskManager.Instance.checkTaskNeedItem(this.itemId) !== 0
    this.greenBg.node.active = isWanted
    this.taskReady.active = isWanted
  }

  override reset(): void {
    super.reset()
    this.shownInfo = ''
    this.showBubble(false)
    this.showGlow(false)
  }

  /** What a time machine speeds up stops pulsing while the machine is held. */
  override pickUp(x: number, y: number): void {
    super.pickUp(x, y)
    if (this.isRunningMachine) for (const cell of neighboursOf(this.index)) this.board.at(cell)?.refresh()
  }

  // Time

  override tick(): void {
    if (isPaused(this.record) || this.isMove) return
    const { board, timer } = this
    const isOver = this.isRunningMachine
      ? board.manager.now >= endOfTimeMachine(this.record)
      : !!timer && timer.elapsed >= timer.total
    if (isOver) {
      board.plays.timeIsUp(this)
      return
    }
    this.showTime()
    const info = JSON.stringify(this.info)
    if (this.isSelect && info !== this.shownInfo) board.showInfo()
    this.shownInfo = info
  }

  /** Seconds until its countdown ends. */
  override getCoolSurplusTime(): number {
    const { timer } = this
    return timer ? Math.max(0, timer.total - timer.elapsed) : 0
  }

  // Selecting

  protected override get frame(): Node {
    return this.selectNode.node
  }

  override use(): void {
    this.board.plays.use(this)
  }
}

/** What stays over an item that has something to give. */
export function readyEffect(record: MergeCellData, timer?: Timer): EffectType {
  if (record.state || timer) return EffectType.None
  const isPurse = (propOf(record.id)?.itemGroup ?? 0) in RewardType
  if (producerOf(record.id)) return isPurse ? EffectType.None : EffectType.CanProduction
  return record.autoStorgeCount ? EffectType.CanSelpDrop : EffectType.None
}
