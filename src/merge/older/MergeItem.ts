import { StrengthManager } from '../../data/StrengthManager'
import { UserManager } from '../../data/UserManager'
import { Component } from '../../engine/Component'
import { ease } from '../../engine/ease'
import type { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import { Sprite } from '../../engine/widgets/Sprite'
import { AudioManager } from '../../framework/assets/AudioManager'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { tellGuides } from '../../framework/registers/moments'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { ConfigUtils, type DropEntry } from '../../framework/tables/ConfigUtils'
import { DropTpye, EffectType, MergeItemStatus, PropType } from '../../framework/tables/LevelUtils'
import { UIManager } from '../../framework/windows/UIManager'
import { isFreeTo } from '../../guide/script'
import { rewardKind } from '../../rewards/kinds'
import { TaskManager } from '../../tasks/TaskManager'
import { isUsable } from '../Board'
import { MergeManager } from '../MergeManager'
import { BoosterChain, canCharge, producerOf, propOf } from '../rules/kinds'
import { charge } from '../rules/playDrop'
import { isPaused, waitOf } from '../rules/speedUp'
import { isCooling } from '../rules/tapProducer'
import { endTimer, type Timer, useHourglass } from '../rules/timers'
import type { MergeCellData } from '../types'
import { bubbleShade, readyEffect } from '../view/MergeCommonItem'
import { canCut, cut, dropAround, mergeWith, startClocks, tap } from './rules'

declare module '../../framework/windows/payloads' {
  interface EventPayloads {
    /** The info panel must refresh: for this cell, or for any cell if none is given. */
    [GameEvent.UpdateMergeInfo]: [cell?: number, controller?: MergeItem]
    [GameEvent.UpdateMergeItem]: [cell: number]
    [GameEvent.RefreshMergeItemEff]: [{ idx: number; type: EffectType }]
  }
}

/** From this level on players know how to end a wait. */
const knowsWaits = 12
/** Merges above this level sound like this one. */
const lastNote = 7
/** How many taps within a second must find no room before the player is told why. */
const tapsBeforeTip = 3

/**
 * An older cell of the main board, which the main screen updates once a second. It makes items through the record: a
 * board that is built of such cells listens to `CreateItem` to show them. Nothing places it at present.
 */
export class MergeItem extends Component {
  /** All of it but the selection frame. */
  content!: Node
  sprite!: Sprite
  selectNode!: Node
  /** Its first child shows how much time is left. */
  coolDown!: Node
  /** An order wants the item. */
  readyIcon!: Node
  bubbleNode!: Node
  lockNode!: Node

  dataIdx = -1
  /** The share of its countdown that is left. */
  cdRate = 0
  /** Taps of the last second that have found no room. */
  isFilledCount = 0
  /** The effect that its light was last set to. */
  curDropLight = EffectType.None
  private itemId = 0
  private curJumpTag = false

  private get board(): MergeManager {
    return MergeManager.Instance
  }

  get userData(): MergeCellData | null {
    return this.board.board.at(this.dataIdx)
  }

  /** All that the tables say of the item. */
  get config() {
    const { itemId: id } = this
    return { ...propOf(id), ...ConfigManager.Instance.getDataByID('selfDropProp', id), ...producerOf(id), id }
  }

  get timer(): Timer | undefined {
    const item = this.userData
    return item ? waitOf(this.board, item) : undefined
  }

  // Coming and going

  init(cell: number): void {
    this.dataIdx = cell
    this.itemId = this.userData?.id ?? 0
    this.isFilledCount = 0
    ConfigUtils.showItem(this.itemId, this.sprite)
  }

  /** Starts to listen for updates. */
  show(): void {
    const events = EventMonitor.Instance
    events.ClearTarget(this)
    const beats = [
      GameEvent.OnMainUpdate,
      GameEvent.UpdateMergeItem,
      GameEvent.UpdateMergeAutoDrop,
      GameEvent.ChangeItem,
    ]
    for (const beat of beats) events.on(beat, this.refresh, this)
    startClocks(this.board, this.dataIdx)
    this.refresh()
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  /** Its item lies on another cell now. */
  moveEvent(cell: number): void {
    this.light(EffectType.None)
    this.dataIdx = cell
    this.refresh()
  }

  /** Its item has gone. */
  private leave(): void {
    EventMonitor.Instance.ClearTarget(this)
    this.light(EffectType.None)
    tween(this.node)
      .to(0.2, { scale: 0 })
      .call(() => this.node.destroy())
      .start()
  }

  // Time

  private refresh(): void {
    if (this.isThere) this.live()
    if (this.isThere) this.draw()
    else this.leave()
  }

  private get isThere(): boolean {
    return this.userData?.id === this.itemId
  }

  private live(): void {
    const { timer, dataIdx } = this
    const isOver = !!timer && timer.elapsed >= timer.total && !isPaused(this.userData!)
    if (isOver && timer.kind !== PropType.SelfDrop) this.timeIsUp(timer)
    else if (dropAround(this.board, dataIdx)) {
      this.bounce()
      this.tell()
    }
  }

  private timeIsUp({ kind }: Timer): void {
    const { dataIdx: index, itemId: id } = this
    for (const { cell, item } of endTimer(this.board, index)) {
      EventMonitor.Instance.Dispach(GameEvent.CreateItem, item, null, cell, index)
    }
    this.tell()
    if (kind === PropType.TreasureChest) tellGuides('chestOpened', { board: 0, id, index })
  }

  private tell(): void {
    EventMonitor.Instance.Dispach(GameEvent.UpdateMergeInfo, this.dataIdx, this)
  }

  getStorgeRate(): number {
    return this.cdRate
  }

  // What it shows

  private draw(): void {
    const { timer } = this
    const item = this.userData!
    this.cdRate = timer ? Math.min(Math.max(1 - timer.elapsed / timer.total, 0), 1) : 0
    this.coolDown.active = this.cdRate > 0
    this.coolDown.children[0]!.getComponent(Sprite)!.fillRange = this.cdRate
    this.lockNode.active = item.state === MergeItemStatus.Lock && !item.lockTime
    const isBubble = item.state === MergeItemStatus.Bubble
    this.bubbleNode.active = isBubble
    this.coolDown.opacity = isBubble ? bubbleShade : 255
    this.readyIcon.active = isUsable(item) && TaskManager.Instance.checkTaskNeedItem(item.id) !== 0
    const ready = readyEffect(item, timer)
    this.breathe(ready !== EffectType.None)
    this.light(ready)
  }

  private light(type: EffectType): void {
    if (type === this.curDropLight) return
    this.curDropLight = type
    EventMonitor.Instance.Dispach(GameEvent.RefreshMergeItemEff, { idx: this.dataIdx, type })
  }

  private breathe(isOn: boolean): void {
    if (isOn === this.curJumpTag) return
    this.curJumpTag = isOn
    const { node } = this.sprite
    stopTweens(node)
    node.scale = 1
    if (!isOn) return
    tween(node).to(2, { scale: 0.9 }, ease.sineInOut).to(2, { scale: 1 }, ease.sineInOut).repeat().start()
  }

  private bounce(): void {
    const { content } = this
    stopTweens(content)
    tween(content).to(0.1, { scale: 1.1 }).to(0.1, { scale: 0.9 }).to(0.1, { scale: 1 }).start()
  }

  /** Shows that it is selected, or no longer. */
  selectEvent(isSelected: boolean): void {
    const { selectNode } = this
    stopTweens(selectNode)
    selectNode.active = isSelected
    selectNode.opacity = 255
    if (!isSelected) return
    tween(selectNode).delay(2).to(2, { opacity: 100 }).to(2, { opacity: 255 }).repeat().start()
  }

  /** Puts the item into a bubble, if its kind can be in one. It isn't usable until it is freed. */
  setBubbleNode(): void {
    const item = this.userData
    if (!item || !isUsable(item) || !this.config.bubbleTime) return
    this.board.reduceItemMap(item.id)
    Object.assign(item, { state: MergeItemStatus.Bubble, bubbleTime: this.board.now })
    this.board.saveData()
    this.refresh()
  }

  // Taps

  clickEvent(): void {
    this.bounce()
    const { board, dataIdx, itemId } = this
    const item = this.userData
    if (!item) return
    if (item.lockTime || isCooling(item, board.now)) {
      if (UserManager.Instance.getLevel() < knowsWaits) tip('正在倒计时，点击右上角加速哦')
    } else if (item.state === MergeItemStatus.Lock) {
      if (isFreeTo('openChest', 0)) this.unLockEvent()
    } else if (item.state) return
    else if (producerOf(itemId)) this.produce()
    else if (propOf(itemId)?.itemGroup === BoosterChain.Hourglass) {
      useHourglass(board, dataIdx)
      EventMonitor.Instance.Dispach(GameEvent.UpdateMergeItem, dataIdx)
    }
  }

  private produce(): void {
    AudioManager.Instance.playSoundEffectByName('comm/sound_click')
    const result = tap(this.board, this.dataIdx, () => StrengthManager.Instance.useStrength(1))
    if (result.kind === 'full') {
      this.isFilledCount++
      this.scheduleOnce(() => this.isFilledCount--, 1)
      if (this.isFilledCount >= tapsBeforeTip) tip('格子满啦，拖入下方仓库吧')
    }
    if (result.kind !== 'given') return
    const flight = result.currency !== DropTpye.Xp && rewardKind(result.currency ?? 0)?.flight
    if (typeof flight === 'string') {
      EventMonitor.Instance.Dispach(GameEvent.OnShowEffect, { effectName: flight, node: this.node })
    }
    this.tell()
    this.refresh()
  }

  /** Begins to open a chest, which stays locked meanwhile. Only one opens at a time. */
  unLockEvent(): void {
    const { board } = this
    const item = this.userData
    if (item?.state !== MergeItemStatus.Lock) return
    if (board.board.data.mergeMain.some(other => other?.lockTime)) {
      tip('同时只能解锁一个')
      return
    }
    Object.assign(item, { lockTime: board.now, timeStamp: board.now })
    board.saveData()
    this.refresh()
    this.tell()
  }

  // What other items do to it

  /** What comes of merging it with an item that is dropped on it. */
  mergeEvent(otherId: number): DropEntry[] | false {
    const { mergeDropId, itemLv = 1 } = this.config
    if (!mergeDropId) {
      tip('已达最高级，不能合成哦')
      return false
    }
    const drops = mergeWith(this.board, this.dataIdx, otherId)
    if (drops) AudioManager.Instance.playSoundEffectByName(`merge/merge${Math.min(itemLv, lastNote)}`)
    return drops
  }

  checkCanCutting(cardLevel: number): boolean {
    return canCut(this.board, this.dataIdx, cardLevel)
  }

  cutting(): void {
    cut(this.board, this.dataIdx)
    this.refresh()
  }

  checkCanAddEnergy(): boolean {
    const item = this.userData
    const row = propOf(this.itemId)
    return !!item && !!row && !item.state && !row.extraValue.length && canCharge(item, row)
  }

  addEnergy(cardLevel: number): void {
    charge(this.board, this.dataIdx, cardLevel)
    this.refresh()
  }
}

function tip(text: string): void {
  UIManager.Instance.ShowTips(text)
}
