import { StrengthManager } from '../../data/StrengthManager'
import type { Node } from '../../engine/Node'
import { AudioManager } from '../../framework/assets/AudioManager'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import type { RowId } from '../../framework/tables/ConfigManager'
import {
  DropTpye,
  EffectType,
  ExtraType,
  MergeItemStatus,
  MergeType,
} from '../../framework/tables/LevelUtils'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { GuideManager } from '../../guide/GuideManager'
import { guideState, isBlockedByGuide, isFreeTo } from '../../guide/script'
import { rewardKind } from '../../rewards/kinds'
import { isPlain } from '../Board'
import { neighboursOf } from '../rules/cells'
import { type DropOutcome, dropOn } from '../rules/dropOn'
import { feedPot, settlePot, tapPot } from '../rules/flowerpot'
import { BoosterChain, producerOf, propOf } from '../rules/kinds'
import { useExperiencePiece } from '../rules/pieces'
import { chargeItem, copyItem, feedContainer, feedTrashCan, mergeItems, splitItem } from '../rules/playDrop'
import { type Arrival, arrivalsOf, type Production } from '../rules/produce'
import { dropOwedItems } from '../rules/selfDrop'
import { type Sale, sellItem, takeBack } from '../rules/selling'
import { type SpeedUpWay, speedUp } from '../rules/speedUp'
import { tapProducer } from '../rules/tapProducer'
import { endTimer, useHourglass } from '../rules/timers'
import type { MergeCellData } from '../types'
import { centreOf } from './boardPoints'
import type { Checkerboard } from './Checkerboard'
import { MergeActivityCommonItem } from './MergeActivityCommonItem'
import type { MergeCommonItem } from './MergeCommonItem'
import { MergeFlowerpotItem } from './MergeFlowerpotItem'
import type { MergeItemBase } from './MergeItemBase'
import { heave, nod, shake } from './motions'

/** There are seven notes; higher levels sound like the seventh. */
const lastNote = 7

const sound = (name: string) => AudioManager.Instance.playSoundEffectByName(name)

/** Asks the rules what taps and drops do, and lets the board show the result. */
export class BoardPlays {
  constructor(private readonly board: Checkerboard) {}

  private get rules() {
    return this.board.manager
  }

  /** Spends energy for a tap. Taps are free while a guide is running. */
  private readonly pay = () => GuideManager.Instance.isRunning || StrengthManager.Instance.useStrength(1)

  // Taps

  /** The first tap selects an item, the next one uses it. */
  tap(item: MergeItemBase): void {
    if (item.isSelect || item.record.state === MergeItemStatus.Cover) {
      item.use()
      return
    }
    this.select(item)
  }

  /** The player has chosen an item, with a tap or by moving it. Guides wait for that. */
  private select(item: MergeItemBase): void {
    this.board.selectCell(item.index)
    this.board.tell('itemChosen', { id: item.itemId, index: item.index })
  }

  use(item: MergeCommonItem): void {
    const { board } = this
    const { record, itemId: id, index } = item
    if (isBlockedByGuide(board.activityId, id)) return
    if (record.state !== MergeItemStatus.Bubble && !this.useKind(item, record)) return
    board.tell('itemUsed', { id, index })
    if (board.at(index) === item && !producerOf(record.id)) nod(item.icon.node)
  }

  /** Does what this kind of item does. Returns false if the tap had no effect. */
  private useKind(item: MergeCommonItem, record: MergeCellData): boolean {
    const { row, index } = item
    const chain = row?.itemGroup
    if (producerOf(record.id)) this.tapProducer(item)
    else if (chain === BoosterChain.Hourglass) this.useHourglass(index)
    else if (chain === BoosterChain.TimeMachine) this.startMachine(item)
    else if (row?.extraType === ExtraType.Activity) UIManager.Instance.ShowTips('请投入气泡内道具')
    else return this.usePiece(index)
    return true
  }

  private tapProducer(item: MergeCommonItem): void {
    const { board, rules } = this
    const tap = tapProducer(rules, item.index, this.pay)
    if (tap.kind === 'locked') {
      nod(item.icon.node)
      this.openChest()
      return
    }
    if (tap.kind === 'cooling' || tap.kind === 'failed') {
      this.refuse(item)
      if (tap.kind === 'failed') this.explain(tap.production)
      else UIManager.Instance.ShowTips('冷却中，快去加速吧')
      return
    }
    sound('other/sound_merge')
    heave(item.icon.node)
    if (tap.kind === 'currency') {
      // Experience has no counter on this screen.
      const flight = tap.type === DropTpye.Xp ? undefined : rewardKind(tap.type)?.flight
      if (typeof flight === 'string') fly(flight, item.icon.node)
      this.show([])
    }
    if (tap.kind !== 'produced') return
    const { production, after } = tap
    const next = after.kind === 'turned' ? arrivalsOf(after.successor) : []
    // Read now: after `show`, the node may belong to the item that has taken its place.
    const { itemId: id, index } = item
    this.show([...arrivalsOf(production), ...next])
    board.tell('produced', { id, index })
    if (next[0]) board.selectCell(next[0].cell)
    if (after.kind === 'gone') this.retryBlockedItems()
  }

  private usePiece(index: number): boolean {
    const { rules } = this
    return useExperiencePiece(rules, index, ({ cell, itemId, pass }) => {
      const item = rules === this.rules ? this.board.at(cell) : undefined
      if (!item) return
      if (pass) fly('passAct', item.icon.node, pass)
      else fly('actExp', item.icon.node)
      if (!pass) this.board.tell('experienceTaken', { id: itemId, index: cell })
      this.board.sendOff(cell, centreOf(cell), 0.15)
      this.show([])
      this.retryBlockedItems()
      this.selectNextPiece(itemId, cell)
    })
  }

  /** The largest pieces only wait to be taken, and there are many. So the nearest one is selected: one tap takes it. */
  private selectNextPiece(id: number, from: number): void {
    const { board } = this
    if (board.selected || propOf(id)?.mergeDropId) return
    const { x, y } = centreOf(from)
    const distance = ({ centre }: MergeItemBase) => Math.hypot(centre.x - x, centre.y - y)
    const alike = board.all().filter(({ record }) => record.id === id && isPlain(record))
    const [next] = alike.sort((one, other) => distance(one) - distance(other))
    if (next) board.selectCell(next.index)
  }

  /** Says why nothing came out, and shows what would make room. A lack of energy opens an offer by itself. */
  private explain({ kind }: Production): void {
    if (kind !== 'full') return
    const isMain = this.board.mergeType === MergeType.Common
    UIManager.Instance.ShowTips(isMain ? '格子已满，拖进下方仓库吧' : '格子已满，先清理棋盘吧')
    this.board.hints.showMerge()
  }

  private openChest(): void {
    if (isFreeTo('openChest', this.board.activityId)) this.unlockTreasureChest()
  }

  /** Begins to open the selected chest. Only one opens at a time. */
  unlockTreasureChest(): boolean {
    const { board, rules } = this
    if (rules.board.data.mergeMain.some(item => item?.lockTime)) {
      UIManager.Instance.ShowTips('不能同时解锁两个宝箱哦')
      return false
    }
    if (board.selected?.record.state !== MergeItemStatus.Lock) return false
    rules.unlockTreasureChest(board.selectIndex)
    this.show([])
    board.showInfo()
    return true
  }

  private useHourglass(cell: number): void {
    const { board } = this
    const hit = useHourglass(this.rules, cell)
    this.show([])
    for (const each of hit) {
      board.showTopEffect(each, EffectType.SuperProps)
      const item = board.at(each)
      if (item) nod(item.icon.node, 1.1, 0.2)
      item?.tick()
    }
    this.retryBlockedItems()
  }

  private startMachine({ index, record }: MergeCommonItem): void {
    if (record.accelerateStartTime) return
    this.rules.recordAccelerateStartTime(index)
    this.show([])
    this.board.showInfo()
  }

  // Time

  /** A countdown, or a time machine, has come to its end. */
  timeIsUp(item: MergeCommonItem): void {
    const { index, record, isSelect } = item
    const { board, rules } = this
    if (record.accelerateStartTime) {
      this.remove(index)
      return
    }
    const wasChest = !!record.lockTime
    const play = dropOwedItems(rules, index)
    this.show(play?.arrivals ?? endTimer(rules, index))
    if (isSelect && board.at(index)) board.selectCell(index)
    if (wasChest) board.tell('chestOpened', { id: record.id, index })
    if (play?.isGone) this.retryBlockedItems()
  }

  /** Cuts the waiting of the selected item short. The outcome may come later, when the item lies elsewhere. */
  speedUp(way: SpeedUpWay): void {
    const { board, rules } = this
    const record = board.selected?.record
    if (!record) return
    speedUp(rules, record, way, (_outcome, cell) => {
      if (cell < 0 || !board.isValid || rules !== this.rules) return
      const isFreed = rules.board.at(cell) !== record
      this.show([])
      if (isFreed) board.selectCell(cell)
      else board.at(cell)?.tick()
    })
  }

  // Drops

  /** Lets go of a dragged item over a cell. */
  drop(item: MergeItemBase, to: number): void {
    const { board, rules } = this
    const from = item.index
    const outcome = dropOn(rules.board, from, to, guideState(board.activityId))
    const isDone = this.play(outcome, item, from, rules.board.headOf(to))
    if (!isDone) this.goHome(item, to < 0 ? undefined : board.at(to))
    if (outcome.kind !== 'copy') this.retryBlockedItems()
  }

  /** Sends an item back to its cell, perhaps because another one refused it. */
  private goHome(item: MergeItemBase, refusing = item): void {
    item.slideTo(item.index)
    if (refusing === item) sound('board/put')
    else this.refuse(refusing)
    this.select(item)
  }

  private refuse({ icon }: MergeItemBase): void {
    sound('board/refuse')
    shake(icon.node)
  }

  private play(outcome: DropOutcome, item: MergeItemBase, from: number, to: number): boolean {
    const { board, rules } = this
    switch (outcome.kind) {
      case 'move':
      case 'swap':
        return this.move([[from, to]], to)
      case 'movePot':
        return this.move(outcome.steps, outcome.steps.find(([cell]) => cell === from)?.[1] ?? from)
      case 'merge':
        return this.merge(outcome.dropId, item, from, to)
      case 'intoContainer':
        return this.fillContainer(outcome.entry, from, to)
      case 'intoTrashCan': {
        const play = feedTrashCan(rules, from, to, outcome.amount)
        if (!play) return false
        sound('board/put')
        board.sendOff(from, centreOf(to), 0.15)
        this.show(arrivalsOf(play.prize))
        return true
      }
      case 'intoPot': {
        feedPot(rules, from, to)
        sound('board/put')
        board.sendOff(from, centreOf(to), 0.15)
        this.show([])
        const pot = board.at(to)
        if (pot instanceof MergeFlowerpotItem) pot.flowerpotInputProp()
        return true
      }
      case 'charge':
        if (!chargeItem(rules, from, to)) return false
        return this.boost(from, to, [])
      case 'split': {
        const halves = splitItem(rules, from, to)
        return !!halves && this.boost(from, to, halves)
      }
      case 'copy':
        this.askToCopy(item, to)
        return true
      default:
        return false
    }
  }

  private move(steps: [from: number, to: number][], target: number): boolean {
    const { rules, board } = this
    rules.inOneSave(() => {
      for (const [from, to] of steps) rules.moveItemInMain(from, to)
    })
    sound('board/put')
    this.show([])
    const item = board.at(target)
    if (item) this.select(item)
    return true
  }

  /** The two pull together, and what comes of them pops up in a flash with a note that rises with the level. */
  private merge(dropId: number, item: MergeItemBase, from: number, to: number): boolean {
    const { board, rules } = this
    const note = Math.min(item.row?.itemLv || 1, lastNote)
    const id = item.itemId
    const isPair = rules.board.at(to)?.id !== id
    const play = mergeItems(rules, from, to, dropId, guideState(board.activityId))
    if (!play) return false
    sound(`merge/merge${note}`)
    for (const cell of [from, to]) board.sendOff(cell, centreOf(to), 0.08, 0.7)
    board.selectIndex = to
    this.show(play.arrivals)
    board.at(to)?.pop()
    for (const cell of neighboursOf(to)) board.at(cell)?.giveWayTo(centreOf(to))
    board.showTopEffect(to, EffectType.Merge)
    board.selectCell(to)
    board.tell(isPair ? 'combined' : 'merged', { id })
    return true
  }

  private fillContainer(entry: number, from: number, to: number): boolean {
    const { board, rules } = this
    const id = rules.board.at(from)?.id
    const play = feedContainer(rules, from, to, entry)
    if (!play) return false
    sound('board/put')
    board.sendOff(from, centreOf(to), 0.15)
    this.show(arrivalsOf(play.prize))
    const container = board.at(to)
    if (play.isFull) {
      board.showTopEffect(to, EffectType.Merge)
      board.tell('filled', { id })
    } else if (container instanceof MergeActivityCommonItem) {
      container.capacityAdd()
      UIManager.Instance.ShowTips('投入成功')
    }
    return true
  }

  private boost(card: number, target: number, arrivals: Arrival[]): boolean {
    const { board } = this
    board.sendOff(card, centreOf(target), 0.15)
    this.show(arrivals)
    board.showTopEffect(target, EffectType.SuperProps)
    board.selectCell(target)
    const hit = board.at(target)
    if (hit) nod(hit.icon.node, 1.2, 0.2)
    return true
  }

  /** A copy card waits where it lies until the player has answered. */
  private askToCopy(card: MergeItemBase, target: number): void {
    const { board, rules } = this
    const { record } = card
    const copied = rules.board.at(target)
    const cancelCb = () => board.at(card.index) === card && this.goHome(card)
    UIManager.Instance.ShowWindow(WindowID.UIComTipsView, {
      desc: '确定要使用复制卡，增加一个此道具吗？',
      propId: copied?.id,
      isSingleBtn: false,
      cancelCb,
      okCb: () => {
        // Either may have changed while the question was open.
        const isSame = rules.board.at(card.index) === record && rules.board.at(target) === copied
        const production = isSame ? copyItem(rules, card.index, target) : undefined
        if (!production) return cancelCb()
        board.sendOff(card.index, centreOf(target), 0.15)
        this.show(arrivalsOf(production))
        this.retryBlockedItems()
      },
    })
  }

  // Flowerpots

  growPot(pot: MergeFlowerpotItem): void {
    const arrivals = settlePot(this.rules, pot.index)
    if (!arrivals) UIManager.Instance.ShowTips('没有两个空格无法掉出')
    this.showPot(pot, arrivals)
  }

  /** Gives back what has waited in a pot for room. */
  emptyPot(pot: MergeFlowerpotItem): void {
    this.showPot(pot, settlePot(this.rules, pot.index))
  }

  private showPot({ index }: MergeFlowerpotItem, arrivals?: Arrival[]): void {
    if (!arrivals) return
    this.show(arrivals)
    if (arrivals[0]?.cell === index) this.board.selectCell(index)
  }

  harvestPot({ index }: MergeFlowerpotItem): void {
    const production = tapPot(this.rules, index, this.pay)
    if (!production) return
    this.explain(production)
    this.show(arrivalsOf(production))
    this.board.selectCell(index)
  }

  // Selling

  private sold?: Sale

  /** A sale can be taken back only while its board stays open. */
  reset(): void {
    this.sold = undefined
  }

  /** Sells the selected item. */
  sellItem(): boolean {
    const { board, rules } = this
    const cell = board.selectIndex
    const sale = sellItem(rules, cell)
    if (!sale) return false
    this.sold = sale
    board.sendOff(cell, centreOf(cell), 0.15)
    board.selectIndex = -1
    board.sync()
    this.retryBlockedItems()
    return true
  }

  /** Takes the last sale back. Without room the item waits beside the board. */
  withdrawSell(done: (isPaid: boolean, isBack: boolean) => void): void {
    const { board, sold } = this
    if (!sold) return
    takeBack(this.rules, sold, (outcome, cell) => {
      this.sold = undefined
      if (cell !== undefined) {
        this.show([])
        board.selectCell(cell)
      }
      done(outcome === 'paid', cell !== undefined)
    })
  }

  // All of them

  /** Called after any change: whatever waits for room tries again. */
  retryBlockedItems(): void {
    const arrivals: Arrival[] = []
    for (const item of this.board.all()) {
      if (item.isMove) continue
      if (item instanceof MergeFlowerpotItem) item.flowerpotClear()
      else arrivals.push(...(dropOwedItems(this.rules, item.index)?.arrivals ?? []))
    }
    if (arrivals.length > 0) this.show(arrivals)
  }

  remove(cell: number): void {
    this.rules.removeMultipleItemInMain([cell])
    this.board.sendOff(cell, centreOf(cell), 0.15)
    this.show([])
    this.retryBlockedItems()
  }

  private show(arrivals: Arrival[]): void {
    this.board.sync(arrivals)
    this.board.checkSelection()
  }
}

/** Lets a reward fly from the item to its counter. */
function fly(effectName: string, node: Node, MLAId?: RowId): void {
  EventMonitor.Instance.Dispach(GameEvent.OnShowEffect, { effectName, node, MLAId })
}
