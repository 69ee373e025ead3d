import { UserManager } from '../../data/UserManager'
import { Component } from '../../engine/Component'
import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import type { Label } from '../../engine/widgets/Label'
import type { Layout } from '../../engine/widgets/Layout'
import type { RichText } from '../../engine/widgets/RichText'
import type { Sprite } from '../../engine/widgets/Sprite'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { tellGuides } from '../../framework/registers/moments'
import type { UIRedTag } from '../../framework/registers/UIRedTag'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { MergeItemStatus } from '../../framework/tables/LevelUtils'
import type { TextButton } from '../../framework/widgets/buttons'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { isAllowedByGuide } from '../../guide/script'
import { UIFingerShow } from '../../guide/UIFingerShow'
import { AnalyticsManager } from '../../platform/AnalyticsManager'
import { isUsable } from '../Board'
import { MergeManager } from '../MergeManager'
import { type Sale, sellValueOf, takeBack } from '../rules/selling'
import { isFree, type SpeedUpWay, speedUp } from '../rules/speedUp'
import type { MergeCellData } from '../types'
import type { MergeItem } from './MergeItem'
import { sellItemInMain } from './rules'

declare module '../../framework/windows/payloads' {
  interface EventPayloads {
    [GameEvent.SelectItem]: [cell: number]
  }
}

/** The first chests of these chains open free of charge. */
const freeChests = [48, 49]
/** Up to this level a finger points at what is free. */
const fingerLevel = 4
const fingerPlace = { x: 0, y: -15 }
/** Between the text and the buttons. */
const gap = 16
/** Where the text stands, unless it stands alone. */
const belowTitle = -15

const offers = ['accVideo', 'accDiamond', 'sell', 'cancel', 'unlock', 'bubbleVideo', 'bubbleDiamond'] as const
/** The texts of the buttons that are shown. */
type Offers = { [Name in (typeof offers)[number]]?: string }

/** Tells about an older cell, and offers what can be done with its item. Nothing places it at present. */
export class MergeInfoCtrl extends Component {
  infoContent!: Node
  /** Asks for a selection as long as there is none. */
  resetWordNode!: Node
  recordFingerPre!: Prefab
  title!: RichText
  des!: Label
  icon!: Sprite
  /** Holds the buttons, and ends where they do. */
  bbb!: Layout
  accVideo!: TextButton
  accDiamond!: TextButton
  sell!: TextButton
  cancel!: TextButton
  unlock!: TextButton
  bubbleVideo!: TextButton
  bubbleDiamond!: TextButton
  /** The time left on the buttons that open a bubble. */
  bubbleTimes: Label[] = []
  /** The red dot on the button for diamonds. It jumps while the button is free of charge. */
  hot!: UIRedTag

  /** The cell that is shown, or -1. */
  curIndex = -1
  curController?: MergeItem
  /** The last sale, as long as it can be taken back. */
  sellCache?: Sale
  canelString = '您刚卖出了%s,是否撤销?'
  private finger?: UIFingerShow

  private get board(): MergeManager {
    return MergeManager.Instance
  }

  private get record(): MergeCellData | null {
    return this.board.board.at(this.curIndex)
  }

  override onLoad(): void {
    EventMonitor.Instance.on(GameEvent.UpdateMergeInfo, this.onUpdateMergeInfo, this)
    EventMonitor.Instance.on(GameEvent.OnMainUpdate, this.refresh, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  init(): void {
    this.infoContent.off('touchstart', this.openChain, this)
    this.infoContent.on('touchstart', this.openChain, this)
    this.reset()
  }

  // What it shows

  /** Shows a cell. Returns -1, and shows nothing, when its item isn't the controller's. */
  setInfo(cell: number, controller = this.curController): number | undefined {
    const item = this.board.board.at(cell)
    const { id, name, itemLv, des = '' } = controller?.config ?? {}
    if (!item || item.id !== id) {
      this.reset()
      return -1
    }
    Object.assign(this, { curIndex: cell, curController: controller, sellCache: undefined })
    const isBubble = item.state === MergeItemStatus.Bubble
    this.describe(id, `${name}(等级${itemLv})`, isBubble ? '看视频或花费钻石戳破气泡，获得物品' : des)
    this.offer(this.offersFor(item))
    return undefined
  }

  reset(): void {
    Object.assign(this, { curIndex: -1, curController: undefined, sellCache: undefined })
    this.infoContent.active = false
    this.resetWordNode.active = true
    this.offer({})
  }

  private onUpdateMergeInfo(_event: string, cell = this.curIndex, controller = this.curController): void {
    if (this.curIndex >= 0 && cell === this.curIndex) this.setInfo(cell, controller)
  }

  private refresh(): void {
    if (this.curIndex >= 0) this.setInfo(this.curIndex)
  }

  private describe(id: number, title: string, text: string): void {
    this.infoContent.active = true
    this.resetWordNode.active = false
    ConfigUtils.showItem(id, this.icon)
    this.title.text = title
    this.des.text = text
    this.des.node.y = title ? belowTitle : 0
  }

  private offersFor(item: MergeCellData): Offers {
    const { timer, config } = this.curController!
    const { diamonds = 0, videos = 0, total = 0, elapsed = 0 } = timer ?? {}
    if (item.state === MergeItemStatus.Bubble) {
      for (const label of this.bubbleTimes) label.text = `${Math.ceil(Math.max(0, total - elapsed))}秒`
      return diamonds > 0 ? { bubbleDiamond: String(diamonds) } : { bubbleVideo: `${videos}次` }
    }
    if (item.state === MergeItemStatus.Lock && !item.lockTime) return { unlock: '解锁' }
    const waits: Offers = {}
    if (this.isFree) waits.accDiamond = '免费'
    else {
      if (diamonds > 0) waits.accDiamond = String(diamonds)
      if (videos > 0) waits.accVideo = `${Number(config.videoSpeed) - videos}/${config.videoSpeed}`
    }
    const price = isUsable(item) && !item.lockTime ? sellValueOf(item) : 0
    return price > 0 && Object.keys(waits).length < 2 ? { ...waits, sell: `+${price}` } : waits
  }

  /** Whether the wait can be ended free of charge. */
  private get isFree(): boolean {
    const { record, curController } = this
    if (!record || !curController?.timer || record.state === MergeItemStatus.Bubble) return false
    return (!record.lockTime || freeChests.includes(curController.config.itemGroup ?? 0)) && isFree(record)
  }

  /** Shows these buttons and no others. */
  private offer(texts: Offers): void {
    for (const name of offers) {
      this[name].node.active = texts[name] !== undefined
      this[name].text = texts[name] ?? ''
    }
    this.bbb.arrange()
    const { node } = this.des
    node.width = this.bbb.node.x - this.bbb.node.width - gap - node.x
    const { isFree } = this
    this.accDiamond.node.child('icon')!.active = !isFree
    this.hot.setJump(isFree)
    this.point(isFree && UserManager.Instance.getLevel() <= fingerLevel)
  }

  private point(isOn: boolean): void {
    if (isOn === !!this.finger?.node.active) return
    if (!this.finger) {
      const node = this.recordFingerPre.create()
      this.accDiamond.node.addChild(node)
      this.finger = node.getComponent(UIFingerShow)!
    }
    if (isOn) this.finger.shownodeData(fingerPlace, false)
    else this.finger.setFingler('', false)
  }

  /** A touch on the panel shows the chain of the item. */
  private openChain(): void {
    if (!this.record || !isAllowedByGuide('infoTapped', 0)) return
    tellGuides('infoTapped')
    UIManager.Instance.ShowWindow(WindowID.UINewMergePathView, { propId: this.record.id })
  }

  // Buttons

  onUnlock(): void {
    this.curController?.unLockEvent()
    if (this.record?.lockTime) tellGuides('chestStarted')
  }

  onVideo(): void {
    this.speedUp('video')
  }

  onDiamond(): void {
    this.speedUp(this.isFree ? 'free' : 'diamond')
  }

  /** Ends the wait, or a part of it. What was in a bubble is free then. */
  private speedUp(way: SpeedUpWay): void {
    const { record } = this
    if (!record) return
    const { id: itemId, state } = record
    speedUp(this.board, record, way, (outcome, cell) => {
      if (outcome === 'paid' && state !== MergeItemStatus.Bubble) {
        AnalyticsManager.Instance.sendEvent('item_speedup', { itemId })
      }
      if (cell >= 0) EventMonitor.Instance.Dispach(GameEvent.UpdateMergeItem, cell)
      if (this.isValid) this.refresh()
    })
  }

  onSell(): void {
    const { record } = this
    if (!this.curController?.config.sellTips) {
      this.sellItem()
      return
    }
    // Time goes on while the question is open, and may have put something else in the item's place.
    const sellCb = () => record === this.record && this.sellItem()
    UIManager.Instance.ShowWindow(WindowID.UIMergeSellView, { sellCb })
  }

  private sellItem(): void {
    const { curIndex: cell, curController } = this
    const record = sellItemInMain(this.board, cell)
    if (!record) {
      UIManager.Instance.ShowTips('它是您的当前最高等级，无法出售！')
      return
    }
    const { id: itemId } = record
    AnalyticsManager.Instance.sendEvent('item_sells', { itemId })
    const price = sellValueOf(record)
    this.reset()
    this.sellCache = { cell, record, price }
    this.describe(itemId, '', this.canelString.replace('%s', curController?.config.name ?? ''))
    this.offer({ cancel: `-${price}` })
  }

  /** Takes the sale back. */
  onCancel(): void {
    const sale = this.sellCache
    if (!sale) return
    takeBack(this.board, sale, (outcome, cell) => {
      if (outcome !== 'paid') return
      this.reset()
      if (cell === undefined) return
      EventMonitor.Instance.Dispach(GameEvent.CreateItem, sale.record, null, cell, -1)
      EventMonitor.Instance.Dispach(GameEvent.SelectItem, cell)
    })
  }
}
