import { UserManager } from '../../data/UserManager'
import { ease } from '../../engine/ease'
import type { Node } from '../../engine/Node'
import { isTweening, tween } from '../../engine/Tween'
import { MergeItemStatus, SuperpowerPropType } from '../../framework/tables/LevelUtils'
import { GuideManager } from '../../guide/GuideManager'
import { guideState } from '../../guide/script'
import { FingerShowMode, UIFingerShow } from '../../guide/UIFingerShow'
import type { MergeTip } from '../MergeBoard'
import { type DropOutcome, dropOn } from '../rules/dropOn'
import { boosterOf, boosterTargets } from '../rules/kinds'
import type { Checkerboard } from './Checkerboard'
import type { MergeItemBase } from './MergeItemBase'
import { swell } from './motions'

/** How long the player does nothing before two items are pointed out. */
const idleSeconds = 2.5
/** Up to this level a finger shows how to merge them. */
const fingerLevel = 3
/** Where the finger stands beside the item that it drags. */
const beside = { x: 36, y: -36 }
const dimmed = 100
/** Outcomes of a drop in which nothing takes the item. */
const stayingApart: DropOutcome['kind'][] = ['home', 'refused', 'move', 'swap', 'movePot']
const cards = [SuperpowerPropType.Charge, SuperpowerPropType.Split, SuperpowerPropType.Copy]

/** Shows the player what is possible: where a card can act, and what can be merged. */
export class BoardHints {
  private tip?: MergeTip[]
  private finger?: UIFingerShow
  private taker?: MergeItemBase
  private cellBelow = -1
  private readonly dimmedItems: MergeItemBase[] = []

  constructor(private readonly board: Checkerboard) {}

  reset(): void {
    this.tip = undefined
    this.finger = undefined
    this.board.unschedule(this.showMerge)
  }

  // Cards

  /** Dims all that the dragged card can't act on. */
  showTargets(card: MergeItemBase): void {
    if (!cards.includes(boosterOf(card.record))) return
    const targets = boosterTargets(this.board.manager.board, card.index)
    for (const item of this.board.all()) {
      const isHidden =
        item.record.state === MergeItemStatus.Trap || item.record.state === MergeItemStatus.Cover
      if (item === card || isHidden || targets.includes(item.index)) continue
      item.node.opacity = dimmed
      this.dimmedItems.push(item)
    }
  }

  /** Whether what lies on a cell goes together with what is dragged there from another one. */
  fits(from: number, to: number): boolean {
    const { kind } = dropOn(this.board.manager.board, from, to, guideState(this.board.activityId))
    return !stayingApart.includes(kind)
  }

  /** Enlarges the item that would take the dragged one, as long as that is above it. */
  showTaker(item: MergeItemBase, cell: number): void {
    if (cell === this.cellBelow) return
    this.hideTaker()
    this.cellBelow = cell
    if (!this.fits(item.index, cell)) return
    this.taker = this.board.at(cell)
    if (this.taker) swell(this.taker.icon.node, 1.18)
  }

  private hideTaker(): void {
    if (this.taker) swell(this.taker.icon.node, 1)
    this.taker = undefined
    this.cellBelow = -1
  }

  hideTargets(): void {
    this.hideTaker()
    for (const { node } of this.dimmedItems.splice(0)) node.opacity = 255
  }

  // Merges

  /** Waits for an idle player, or stops waiting. */
  setMergeTips(isOn: boolean): void {
    this.board.unschedule(this.showMerge)
    this.finger?.setFingler('', false)
    if (isOn) this.board.schedule(this.showMerge, idleSeconds)
  }

  /** Points out two items that can be merged. */
  readonly showMerge = () => {
    const { manager } = this.board
    if (GuideManager.Instance.isRunning) return
    const stands = this.tip?.every(([cell, id]) => {
      const item = manager.board.at(cell)
      return item?.id === id && !item.accelerateStartTime
    })
    if (!stands) this.tip = manager.getItemMergeTips()
    if (this.tip) this.point(this.tip)
    else this.setMergeTips(false)
  }

  private point(tip: MergeTip[]): void {
    const items = tip.map(([cell]) => this.board.at(cell))
    if (items.some(item => !item)) return
    for (const item of items) beckon(item!.node)
    if (UserManager.Instance.getLevel() > fingerLevel) return
    // The finger drags what lies free onto what doesn't.
    const [from, to] = items[1]!.record.state ? items : [...items].reverse()
    this.showFinger(from!.node, to!.node)
  }

  private showFinger(from: Node, to: Node): void {
    const { fictitiousView, recordFingerPre } = this.board
    const pointOf = (node: Node) => {
      const { x, y } = node.toWorld()
      const point = fictitiousView.toLocal(x, y)
      return { x: point.x + beside.x, y: point.y + beside.y }
    }
    if (!this.finger) {
      const node = recordFingerPre.create()
      fictitiousView.addChild(node)
      this.finger = node.getComponent(UIFingerShow)!
    }
    this.finger.setNextPos(pointOf(to))
    this.finger.shownodeData(pointOf(from), false, FingerShowMode.MovePos)
  }
}

/** Swings a few times in and out, each time a little less. */
function beckon(node: Node): void {
  if (isTweening(node)) return
  tween(node)
    .to(0.3, { scale: 1.15 }, ease.sineOut)
    .to(0.2, { scale: 0.9 }, ease.sineIn)
    .to(0.15, { scale: 1.1 }, ease.sineOut)
    .to(0.15, { scale: 0.95 }, ease.sineIn)
    .to(0.1, { scale: 1.05 }, ease.sineOut)
    .to(0.1, { scale: 0.95 }, ease.sineIn)
    .to(0.1, { scale: 1 }, ease.sineOut)
    .start()
}
