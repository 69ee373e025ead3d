import { MLAManager } from '../../activity/MLAManager'
import { SevenDayHappyManager, TaskEnum } from '../../activity/SevenDayHappyManager'
import { CurrencyNumChangeManager } from '../../data/CurrencyNumChangeManager'
import { UserManager } from '../../data/UserManager'
import { Component } from '../../engine/Component'
import { ease } from '../../engine/ease'
import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { tween } from '../../engine/Tween'
import { Label } from '../../engine/widgets/Label'
import type { RichText } from '../../engine/widgets/RichText'
import { Sprite } from '../../engine/widgets/Sprite'
import { ConfigUtils } from '../../framework/ConfigUtils'
import {
  CurrencyChangeChannel,
  CurrencyChangeType,
  ExtraType,
  MergeItemStatus,
  MergeType,
} from '../../framework/LevelUtils'
import { log } from '../../framework/log'
import { UIManager } from '../../framework/UIManager'
import { WindowID } from '../../framework/WindowID'
import type { TextButton } from '../../framework/widgets/buttons'
import { GuideManager } from '../../guide/GuideManager'
import { AnalyticsManager } from '../../platform/AnalyticsManager'
import { AdVideoType } from '../../platform/channels'
import { PlatAdaptorManager } from '../../platform/PlatAdaptorManager'
import { isPlain } from '../Board'
import type { MergeBoard } from '../boards'
import { ActivityMergeManager, MergeManager } from '../boards'
import { propOf } from '../rules/kinds'
import type { MergeCellData, PackNeed, PropDesData } from '../types'
import type { MergeBase, PropDes } from '../view/MergeBase'

const emptyText = '点击道具查看详情'
const chestStep = 26
/** The main guide speaks of the bar itself in this step. */
const barStep = 30
const guideEnd = 35
/** The best piece of these chains stays with the player. */
const shieldArr = [10, 13, 20, 21, 36, 74, 339]

/** What can stand on the right of the bar. */
type Slot =
  | 'countdown'
  | 'inputPropTipView'
  | 'unlockBtn'
  | 'accDiamondBtn'
  | 'accVideoBtn'
  | 'bubbleVideoBtn'
  | 'bubbleDiamondBtn'
  | 'sellBtn'
  | 'cancelBtn'

/** Tells about the selected item, and offers what can be done with it. */
export class MergePropDes extends Component implements PropDes {
  dec!: RichText
  icon!: Sprite
  /** A mark that there is more to see. */
  chakan!: Node
  countdown!: Label
  /** The time left on the buttons that open a bubble. */
  bubbleTimes: Label[] = []
  unlockBtn!: TextButton
  accDiamondBtn!: TextButton
  accVideoBtn!: TextButton
  bubbleVideoBtn!: TextButton
  bubbleDiamondBtn!: TextButton
  sellBtn!: TextButton
  cancelBtn!: TextButton
  inputPropTipView!: Node
  /** One thing that a container wants: its picture, "num" and "ready". */
  inputPropTipItem!: Prefab

  private mergeView!: MergeBase
  private mergeType = MergeType.Common
  private index = -1
  private data: PropDesData = {}
  private shownId = -1
  private isFree = false
  /** This bar has explained what ends a wait. */
  private isShowGuid = false

  init(screen: MergeBase, mergeType = MergeType.Common): void {
    this.mergeView = screen
    this.mergeType = mergeType
    this.clear()
    this.node.off('touchstart', this.OnNodeClicked, this)
    this.node.on('touchstart', this.OnNodeClicked, this)
  }

  private get manager(): MergeBoard {
    return this.mergeType === MergeType.Activity ? ActivityMergeManager.Instance : MergeManager.Instance
  }

  private get record(): MergeCellData | null {
    return this.manager.board.at(this.index)
  }

  // What it shows

  show(cell: number, itemId: number, data: PropDesData): void {
    this.unschedule(this.refreshTime)
    const row = propOf(itemId)
    if (cell === -1 || !row) {
      if (cell !== -1) log.error('该配置表不存在 表名:prop, id:', itemId)
      this.clear()
      return
    }
    this.index = cell
    this.data = data
    this.isFree = false
    this.showItem(itemId)
    const rounds = this.roundsLeft(itemId)
    const more = rounds === null ? '' : `还能生产${rounds}轮`
    this.dec.text = `<color=#c9561f>${row.name}(等级${row.itemLv})</color>\n${row.des}${more}`
    const slots = this.slotsFor(data)
    this.showSlots(slots)
    if (slots.includes('countdown') || slots.some(slot => slot.startsWith('bubble'))) {
      this.refreshTime()
      this.schedule(this.refreshTime, 0.25)
    }
  }

  private clear(): void {
    this.unschedule(this.refreshTime)
    this.index = -1
    this.shownId = -1
    this.data = {}
    this.icon.frame = null
    this.chakan.active = false
    this.dec.text = emptyText
    this.showSlots([])
  }

  private showItem(id: number): void {
    this.chakan.active = true
    if (id === this.shownId) return
    this.shownId = id
    this.icon.frame = null
    ConfigUtils.setImg(id, picture => {
      if (this.isValid && this.shownId === id) this.icon.frame = picture
    })
  }

  /** Rounds that a producer has left; null for those that never end. */
  private roundsLeft(itemId: number): number | null {
    const { extraType, extraValue } = propOf(itemId)!
    if (Number(extraType) !== ExtraType.LimitedCycles || !extraValue || this.data.Type) return null
    return Number.parseInt(String(extraValue), 10) - this.manager.getuseDropPropEnterCdCount(this.index)
  }

  private slotsFor({ Type, IsCool, SellCount = 0, pack }: PropDesData): Slot[] {
    const slots: Slot[] = []
    const isForSale = SellCount > 0 && this.judgeIsCanSell()
    if (Type === MergeItemStatus.Lock) slots.push('unlockBtn')
    else if (IsCool && Type === MergeItemStatus.Bubble) slots.push(...this.bubbleSlots())
    else if (IsCool) slots.push(...this.waitSlots(isForSale))
    else if (isForSale) slots.push('sellBtn')
    if (Type === MergeItemStatus.Activity) {
      slots.push('inputPropTipView')
      this.showNeeds((pack ?? []) as PackNeed[])
    }
    const isOwn = !Type || Type === MergeItemStatus.Activity
    const isLeftOver = isOwn && !slots.includes('sellBtn') && MLAManager.Instance.judgeIsCanSell(this.shownId)
    if (isLeftOver) slots.push('sellBtn')
    this.sellBtn.text = `+${SellCount}`
    this.cancelBtn.text = `-${SellCount}`
    return slots
  }

  private bubbleSlots(): Slot[] {
    const { CoolFinishNeedDiamondCount: diamonds = 0, CoolFinishNeedVideoCount: videos = 0 } = this.data
    if (diamonds > 0) {
      this.bubbleDiamondBtn.text = String(diamonds)
      return ['bubbleDiamondBtn']
    }
    return videos > 0 ? ['bubbleVideoBtn'] : []
  }

  /** What ends a wait: nothing to pay for the first times, then diamonds or videos. */
  private waitSlots(isForSale: boolean): Slot[] {
    this.explainWait()
    const user = UserManager.Instance
    const group = Number(propOf(this.shownId)?.itemGroup)
    this.isFree = this.record?.lockTime ? user.getUnlockBoxFree(group) : user.getUnlockFreeCount() > 0
    if (this.isFree) {
      this.accDiamondBtn.text = '免费'
      return ['accDiamondBtn']
    }
    const { CoolFinishNeedDiamondCount: diamonds = 0, CoolFinishNeedVideoCount: videos = 0 } = this.data
    const offers: Slot[] = []
    if (diamonds > 0) offers.push('accDiamondBtn')
    if (videos > 0) offers.push('accVideoBtn')
    this.accDiamondBtn.text = String(diamonds)
    this.accVideoBtn.text = `${videos}次`
    if (offers.length === 0) return isForSale ? ['sellBtn'] : []
    return ['countdown', ...offers, ...(offers.length === 1 && isForSale ? (['sellBtn'] as const) : [])]
  }

  private showSlots(slots: Slot[]): void {
    for (const slot of ['unlockBtn', 'accDiamondBtn', 'accVideoBtn', 'bubbleVideoBtn'] as const) {
      this[slot].node.active = slots.includes(slot)
    }
    for (const slot of ['bubbleDiamondBtn', 'sellBtn', 'cancelBtn', 'countdown'] as const) {
      this[slot].node.active = slots.includes(slot)
    }
    this.inputPropTipView.active = slots.includes('inputPropTipView')
  }

  private readonly refreshTime = () => {
    const seconds = Math.ceil(this.mergeView.getCoolSurplusTime(this.index))
    this.countdown.text = clock(seconds)
    for (const label of this.bubbleTimes) label.text = `${seconds}秒`
  }

  private showNeeds(needs: PackNeed[]): void {
    this.inputPropTipView.destroyChildren()
    for (const [id, need, have] of needs) {
      const node = this.inputPropTipItem.create()
      this.inputPropTipView.addChild(node)
      const icon = node.child('icon')!
      ConfigUtils.setImg(id, picture => {
        if (icon.isValid) icon.getComponent(Sprite)!.frame = picture
      })
      node.child('num')!.getComponent(Label)!.text = `${have}/${need}`
      node.child('ready')!.active = have >= Number(need)
      node.on('touchstart', touch => {
        touch.stop()
        openChain(Number(id))
      })
      bob(icon)
    }
  }

  /** Whether the item may go: not the only piece of the highest level in a chain that the player should keep. */
  judgeIsCanSell(): boolean {
    const row = propOf(this.shownId)
    const group = Number(row?.itemGroup)
    if (!row || !shieldArr.includes(group)) return !!row
    const free = [...this.manager.board.items()].flatMap(([, item]) => (isPlain(item) ? [item] : []))
    if (free.filter(({ id }) => id === this.shownId).length >= 2) return true
    return free.some(({ id }) => {
      const other = propOf(id)
      return Number(other?.itemGroup) === group && Number(other?.itemLv) > Number(row.itemLv)
    })
  }

  // Buttons

  OnUnlockBtnClicked(): void {
    this.mergeView.PlayClickAudio()
    if (!this.mergeView.unlockTreasureChest()) return
    SevenDayHappyManager.Instance.taskRecord(TaskEnum.OpenChest, 1)
    const user = UserManager.Instance
    if (this.mergeType !== MergeType.Common || user.getGuidStepID() !== chestStep) return
    user.setGuidStepID(barStep)
    GuideManager.Instance.show({ step: barStep })
  }

  /** Ends the wait now, for diamonds or for one of the free times. */
  OnAccDiamondBtnClicked(): void {
    this.mergeView.PlayClickAudio()
    const { record, shownId: itemId, isFree } = this
    if (!record) return
    const count = Math.max(0, this.data.CoolFinishNeedDiamondCount ?? 0)
    const finish = () => {
      this.reportSpeedUp(record)
      this.mergeView.acceleratedCooling(record)
    }
    if (isFree) {
      if (record.lockTime) UserManager.Instance.setUnlockBoxFree(Number(propOf(itemId)?.itemGroup))
      else UserManager.Instance.setUnlockFreeCount()
      finish()
      this.track('boost', { itemId, type: 'free', eventType: 'click', count })
    } else {
      this.payDiamonds(record, count, 'accBtnClick', CurrencyChangeChannel.PropAcc, () => {
        finish()
        this.track('boost', { itemId, type: 'diamond', eventType: 'suc', count })
      })
    }
    this.endExplanation(record)
  }

  OnAccVideoBtnClicked(): void {
    const { record, shownId: itemId } = this
    if (!record) return
    this.track('boost', { itemId, type: 'video', eventType: 'click' })
    this.watchVideo(record, () => {
      this.reportSpeedUp(record)
      this.track('boost', { itemId, type: 'video', eventType: 'suc' })
    })
    this.endExplanation(record)
  }

  OnBubbleVideoBtnClicked(): void {
    const { record, shownId: itemId } = this
    if (!record) return
    this.track('bubble', { itemId, btnType: 'video', eventType: 'click' })
    this.watchVideo(record, () => this.track('bubble', { itemId, btnType: 'video', eventType: 'suc' }))
  }

  OnBubbleDiamondBtnClicked(): void {
    this.mergeView.PlayClickAudio()
    const { record, shownId: itemId } = this
    if (!record) return
    const count = Math.max(0, this.data.CoolFinishNeedDiamondCount ?? 0)
    this.track('bubble', { itemId, btnType: 'diamond', eventType: 'click', count })
    this.payDiamonds(record, count, 'accBubbleClick', CurrencyChangeChannel.UnlockBubble, () => {
      this.mergeView.acceleratedCooling(record)
      this.track('bubble', { itemId, type: 'diamond', eventType: 'suc', count })
    })
  }

  /** The item's time stands still until the payment is settled, so that it is there to be paid for. */
  private payDiamonds(
    record: MergeCellData,
    count: number,
    reason: string,
    channnal: CurrencyChangeChannel,
    done: () => void,
  ): void {
    this.mergeView.stopCoolDown(record)
    UserManager.Instance.useDiamond(count, false, reason, isPaid => {
      if (!isPaid) {
        this.mergeView.recoveryCoolDown(record)
        return
      }
      CurrencyNumChangeManager.Instance.recordChange({ type: CurrencyChangeType.UseDiamond, channnal, count })
      done()
    })
  }

  private watchVideo(record: MergeCellData, done: () => void): void {
    this.mergeView.PlayClickAudio()
    this.mergeView.stopCoolDown(record)
    PlatAdaptorManager.Instance.showVideoAd(AdVideoType.Bubble, isWatched => {
      if (isWatched) {
        done()
        this.mergeView.shortenCoolDown(record)
      } else this.mergeView.recoveryCoolDown(record)
    })
  }

  /** The event of the first week counts what was sped up. */
  private reportSpeedUp({ lockTime, storgeTime }: MergeCellData): void {
    const event = SevenDayHappyManager.Instance
    if (lockTime) event.taskRecord(TaskEnum.AccChest, 1)
    if (storgeTime) event.taskRecord(TaskEnum.AccProduceProp, 1)
  }

  private track(name: string, properties: Record<string, string | number>): void {
    AnalyticsManager.Instance.sendEvent(name, properties)
  }

  // Selling

  OnSellBtnClicked(): void {
    this.mergeView.PlayClickAudio()
    if (this.data.sellTip)
      UIManager.Instance.ShowWindow(WindowID.UIMergeSellView, { sellCb: () => this.sell() })
    else this.sell()
  }

  private sell(): void {
    const count = this.data.SellCount ?? 0
    this.mergeView.sellItemInMain(() => {
      UserManager.Instance.addCoin(count)
      this.showSlots(['cancelBtn'])
      CurrencyNumChangeManager.Instance.recordChange({
        type: CurrencyChangeType.GetGoldCoin,
        channnal: CurrencyChangeChannel.MergeSell,
        count,
      })
    })
  }

  /** Takes the sale back. */
  OnCancelBtnClicked(): void {
    this.mergeView.PlayClickAudio()
    if (!UserManager.Instance.useCoin(this.data.SellCount)) {
      UIManager.Instance.ShowTips('金币不足无法撤回')
      this.clear()
      return
    }
    if (this.mergeView.withdrawSell()) this.clear()
  }

  // The chain, and what guides say

  /** A touch on the bar shows the chain of the item. */
  private OnNodeClicked(): void {
    const isMain = this.mergeType === MergeType.Common
    const step = UserManager.Instance.getGuidStepID()
    if ((isMain && step < guideEnd && step !== barStep) || !this.record) return
    if (GuideManager.Instance.curGuideState === 'new') GuideManager.Instance.hide()
    openChain(this.record.id)
  }

  private explainWait(): void {
    const user = UserManager.Instance
    if (this.mergeType !== MergeType.Common || !this.record?.storgeTime || user.getActivityGuidStep(1, 2))
      return
    this.isShowGuid = true
    GuideManager.Instance.show({ step: 38 })
    user.setActivityGuidStep(1, 2)
  }

  private endExplanation({ storgeTime }: MergeCellData): void {
    if (!storgeTime || !this.isShowGuid || GuideManager.Instance.curGuideState !== 'new') return
    GuideManager.Instance.hide()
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

/** Lets a picture hop, rest, and hop again. */
function bob(node: Node): void {
  const { scale } = node
  const squash = (by: number) => ({ scaleX: scale + by, scaleY: scale - by })
  tween(node)
    .to(0.1, squash(0.1), ease.sineOut)
    .together(tween(node).to(0.3, squash(-0.1), ease.sineIn), tween(node).by(0.3, { y: 5 }, ease.sineIn))
    .together(tween(node).to(0.3, squash(0.05), ease.sineOut), tween(node).by(0.3, { y: -5 }, ease.sineOut))
    .to(0.3, { scaleX: scale, scaleY: scale }, ease.sineOut)
    .delay(1.5)
    .repeat()
    .start()
}
