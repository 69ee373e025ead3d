import { MLAManager } from '../../activity/MLAManager'
import { Component } from '../../engine/Component'
import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { Label } from '../../engine/widgets/Label'
import { Layout } from '../../engine/widgets/Layout'
import type { RichText } from '../../engine/widgets/RichText'
import { Sprite } from '../../engine/widgets/Sprite'
import { log } from '../../framework/log'
import { tellGuides } from '../../framework/registers/moments'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { ExtraType, MergeItemStatus, MergeType } from '../../framework/tables/LevelUtils'
import type { TextButton } from '../../framework/widgets/buttons'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { isAllowedByGuide } from '../../guide/script'
import { boardOf } from '../ActivityMergeManager'
import type { MergeBoard } from '../MergeBoard'
import { propOf } from '../rules/kinds'
import { judgeIsCanSell } from '../rules/selling'
import { isFree, type SpeedUpWay } from '../rules/speedUp'
import type { MergeCellData, PackNeed, PropDesData } from '../types'
import type { MergeBase, PropDes } from '../view/MergeBase'
import { bob } from './bob'

const emptyText = '点击道具查看详情'
const emptyX = -88
const textX = -220
/** Where the buttons end on the right, and how far they stand apart. */
const buttonsEnd = 343.5
const gap = 8

/** What can stand on the right of the bar, in the order of `btnView`. */
enum Slot {
  Countdown,
  Needs,
  Unlock,
  AccDiamond,
  AccVideo,
  BubbleVideo,
  BubbleDiamond,
  Sell,
}
const timed = [Slot.Countdown, Slot.BubbleVideo, Slot.BubbleDiamond]

/** Tells about the selected item, and offers what can be done with it. */
export class MergePropDes extends Component implements PropDes {
  dec!: RichText
  icon!: Sprite
  /** A mark that there is more to see. */
  chakan!: Node
  btnView!: Node
  countdown!: Label
  /** The time left on the buttons that open a bubble. */
  bubbleTimes: Label[] = []
  unlockBtn!: TextButton
  accDiamondBtn!: TextButton
  accVideoBtn!: TextButton
  bubbleVideoBtn!: TextButton
  bubbleDiamondBtn!: TextButton
  sellBtn!: TextButton
  /** Takes a sale back. It has no slot: only a sale shows it. */
  cancelBtn!: TextButton
  inputPropTipView!: Node
  /** One thing that a container wants: its picture, "num" and "ready". */
  inputPropTipItem!: Prefab

  mergeView!: MergeBase
  mergeType = MergeType.Common
  /** The selected cell and the item on it; -1 for none. */
  index = -1
  selectId = -1
  data: PropDesData = {}
  btnType: Slot[] = []
  isFree = false

  init(screen: MergeBase, mergeType = MergeType.Common): void {
    this.mergeView = screen
    this.mergeType = mergeType
    this.clear()
    this.node.off('touchstart', this.OnNodeClicked, this)
    this.node.on('touchstart', this.OnNodeClicked, this)
  }

  private get manager(): MergeBoard {
    return boardOf(this.mergeType === MergeType.Activity)
  }

  private get record(): MergeCellData | null {
    return this.manager.board.at(this.index)
  }

  // What it shows

  show(cell: number, itemId: number, data: PropDesData): void {
    const row = propOf(itemId)
    if (cell === -1 || !row) {
      if (cell !== -1) log.error('该配置表不存在 表名:prop, id:', itemId)
      this.clear()
      return
    }
    const isOther = this.selectId !== itemId
    Object.assign(this, { index: cell, selectId: itemId, data, isFree: false })
    if (isOther) this.showPicture(itemId)
    this.btnType = this.slotsFor(data)
    this.resetBtn()
    const rounds = this.roundsLeft(itemId)
    const more = rounds === null ? '' : `还能生产${rounds}轮`
    this.dec.node.x = textX
    this.dec.text = `<color=#c9561f>${row.name}(等级${row.itemLv})</color>\n${row.des}${more}`
  }

  private clear(): void {
    Object.assign(this, { index: -1, selectId: -1, data: {}, btnType: [] })
    this.icon.frame = null
    this.chakan.active = false
    this.resetBtn()
    this.dec.node.x = emptyX
    this.dec.text = emptyText
  }

  private showPicture(id: number): void {
    this.chakan.active = true
    ConfigUtils.showItem(id, this.icon)
  }

  /** Rounds that a producer has left; null for those that never end. */
  private roundsLeft(itemId: number): number | null {
    const { extraType, extraValue } = propOf(itemId)!
    const [rounds] = extraValue
    if (extraType !== ExtraType.LimitedCycles || !rounds || this.data.Type) return null
    return rounds - this.manager.getuseDropPropEnterCdCount(this.index)
  }

  private slotsFor({ Type, IsCool, SellCount = 0, pack }: PropDesData): Slot[] {
    const slots: Slot[] = []
    const isForSale = SellCount > 0 && judgeIsCanSell(this.manager, this.selectId)
    if (Type === MergeItemStatus.Lock) slots.push(Slot.Unlock)
    else if (IsCool && Type === MergeItemStatus.Bubble) slots.push(...this.bubbleSlots())
    else if (IsCool) slots.push(...this.waitSlots(isForSale))
    else if (isForSale) slots.push(Slot.Sell)
    if (Type === MergeItemStatus.Activity) {
      slots.push(Slot.Needs)
      this.showNeeds(pack ?? [])
    }
    const isOwn = !Type || Type === MergeItemStatus.Activity
    const isLeftOver =
      isOwn && !slots.includes(Slot.Sell) && MLAManager.Instance.judgeIsCanSell(this.selectId)
    if (isLeftOver) slots.push(Slot.Sell)
    this.sellBtn.text = `+${SellCount}`
    this.cancelBtn.text = `-${SellCount}`
    return slots
  }

  private bubbleSlots(): Slot[] {
    const { CoolFinishNeedDiamondCount: diamonds = 0, CoolFinishNeedVideoCount: videos = 0 } = this.data
    this.bubbleDiamondBtn.text = String(diamonds)
    this.bubbleVideoBtn.text = `${videos}次`
    if (diamonds > 0) return [Slot.BubbleDiamond]
    return videos > 0 ? [Slot.BubbleVideo] : []
  }

  /** What ends a wait: free of charge the first few times, then diamonds or videos. */
  private waitSlots(isForSale: boolean): Slot[] {
    if (this.record?.storgeTime) tellGuides('waitShown')
    this.isFree = !!this.record && isFree(this.record)
    const { CoolFinishNeedDiamondCount: diamonds = 0, CoolFinishNeedVideoCount: videos = 0 } = this.data
    this.accDiamondBtn.text = this.isFree ? '免费' : String(diamonds)
    this.accDiamondBtn.node.child('icon')!.active = !this.isFree
    this.accVideoBtn.text = `${videos}次`
    if (this.isFree) return [Slot.AccDiamond]
    const offers: Slot[] = []
    if (diamonds > 0) offers.push(Slot.AccDiamond)
    if (videos > 0) offers.push(Slot.AccVideo)
    if (offers.length === 0) return []
    return [Slot.Countdown, ...offers, ...(offers.length === 1 && isForSale ? [Slot.Sell] : [])]
  }

  /** Shows the slots of `btnType` and no others. */
  resetBtn(): void {
    for (const [slot, node] of this.btnView.children.entries()) node.active = this.btnType.includes(slot)
    this.cancelBtn.node.active = false
    this.unschedule(this.refreshTime)
    if (this.btnType.some(slot => timed.includes(slot))) {
      this.refreshTime()
      this.schedule(this.refreshTime, 0.25)
    }
    this.lineUp()
  }

  /** Lines up the buttons from the right, and then what belongs to them. The text gets the rest of the room. */
  private lineUp(): void {
    const [countdown, needs, ...buttons] = this.btnView.children as [Node, Node, ...Node[]]
    needs.getComponent(Layout)!.arrange()
    let end = buttonsEnd
    for (const node of [this.cancelBtn.node, ...buttons, needs, countdown]) {
      if (!node.active) continue
      node.x = end - node.width / 2
      end -= node.width + gap
    }
    this.dec.node.width = end - textX
  }

  private readonly refreshTime = () => {
    const seconds = Math.ceil(this.mergeView.getCoolSurplusTime(this.index))
    this.countdown.text = clock(seconds)
    for (const label of this.bubbleTimes) label.text = `${seconds}秒`
    if (seconds > 0) return
    this.btnView.children[Slot.Countdown]!.active = false
    this.unschedule(this.refreshTime)
  }

  /** Needs that name only a group of items, as a string, aren't shown. */
  private showNeeds(pack: PackNeed[] | string[]): void {
    const needs = pack.filter(need => typeof need !== 'string')
    this.inputPropTipView.destroyChildren()
    for (const [saved, need, have] of needs) {
      const id = Number(saved)
      if (!propOf(id)) {
        log.error('该图标不存在,路径为', `merge/${propOf(this.selectId)?.imgPath}`)
        continue
      }
      const node = this.inputPropTipItem.create()
      this.inputPropTipView.addChild(node)
      const icon = node.child('icon')!
      ConfigUtils.showItem(id, icon.getComponent(Sprite)!)
      node.child('num')!.getComponent(Label)!.text = `${have}/${need}`
      node.child('ready')!.active = have >= Number(need)
      node.on('touchstart', touch => {
        touch.stop()
        openChain(id)
      })
      bob(icon)
    }
  }

  // Buttons

  OnUnlockBtnClicked(): void {
    this.mergeView.PlayClickAudio()
    if (!this.mergeView.unlockTreasureChest()) return
    tellGuides('chestStarted')
  }

  /** Ends the wait now, for diamonds or for one of the free times. */
  OnAccDiamondBtnClicked(): void {
    this.speedUp(this.isFree ? 'free' : 'diamond')
  }

  OnAccVideoBtnClicked(): void {
    this.speedUp('video')
  }

  OnBubbleVideoBtnClicked(): void {
    this.speedUp('video')
  }

  OnBubbleDiamondBtnClicked(): void {
    this.speedUp('diamond')
  }

  private speedUp(way: SpeedUpWay): void {
    if (!this.mergeView.takesTaps) return
    this.mergeView.PlayClickAudio()
    const waits = !!this.record?.storgeTime
    this.mergeView.acceleratedCooling(way)
    if (waits) tellGuides('waitPaid')
  }

  // Selling

  OnSellBtnClicked(): void {
    if (!this.mergeView.takesTaps) return
    this.mergeView.PlayClickAudio()
    if (!this.data.sellTip) {
      this.sell()
      return
    }
    const { record } = this
    // Time goes on while the question is open, and may have put something else in the item's place.
    const sellCb = () => record === this.record && this.sell()
    UIManager.Instance.ShowWindow(WindowID.UIMergeSellView, { sellCb })
  }

  private sell(): void {
    if (!this.mergeView.sellItemInMain()) return
    this.index = -1
    this.btnType = []
    this.resetBtn()
    this.cancelBtn.node.active = true
    this.lineUp()
  }

  /** Takes the sale back. */
  OnCancelBtnClicked(): void {
    if (!this.mergeView.takesTaps) return
    this.mergeView.PlayClickAudio()
    this.mergeView.withdrawSell((isPaid, isBack) => {
      if (!isPaid) UIManager.Instance.ShowTips('金币不足无法撤回')
      if (!isBack) this.clear()
    })
  }

  // The chain, and what guides say

  /** A touch on the bar shows the chain of the item. */
  private OnNodeClicked(): void {
    const isMain = this.mergeType === MergeType.Common
    if ((isMain && !isAllowedByGuide('infoTapped', 0)) || !this.record) return
    tellGuides('infoTapped')
    openChain(this.record.id)
  }
}

function openChain(propId: number): void {
  UIManager.Instance.ShowWindow(WindowID.UINewMergePathView, { propId })
}

/** "25:03:07": hours go on beyond a day. */
function clock(seconds: number): string {
  const part = (value: number) => String(Math.floor(value)).padStart(2, '0')
  return `${Math.floor(seconds / 3600)}:${part((seconds / 60) % 60)}:${part(seconds % 60)}`
}
