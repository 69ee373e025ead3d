import { Component } from '../../engine/Component'
import { ease } from '../../engine/ease'
import { build } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import { columns, rows } from '../rules/cells'
import { MergeItemBase } from './MergeItemBase'

/** The ring is larger than its cell, so it lies above the items of all other cells, and below what flies. */
const ringLayer = columns * rows

/**
 * Two marks for a cell whose item could merge with another: a ring that goes out from it, and an arrow that hops above it.
 * Put it on the node of the cell, and it goes out with the item. Nothing lights them at present.
 */
export class MergeMarks extends Component {
  canSelectEffect!: Node
  preSelectEffect!: Node

  override onLoad(): void {
    this.node.addChild(build(<Marks />, { component: this, outer: null }))
  }

  /** The cell serves another item next. */
  override onDisable(): void {
    this.hideCanSelectEffect()
    this.hidePreSelectEffect()
  }

  showCanSelectEffect(): void {
    const { canSelectEffect: ring } = this
    this.hideCanSelectEffect()
    ring.active = true
    this.node.zIndex = ringLayer
    tween(ring)
      .to(1, { scale: 1.5, opacity: 150 }, ease.sineInOut)
      .to(1, { scale: 1, opacity: 255 }, ease.sineInOut)
      .repeat()
      .start()
  }

  hideCanSelectEffect(): void {
    stopTweens(this.canSelectEffect)
    Object.assign(this.canSelectEffect, { active: false, scale: 1, opacity: 255 })
    this.node.zIndex = this.node.getComponent(MergeItemBase)!.index
  }

  showPreSelectEffect(): void {
    const { preSelectEffect: arrow } = this
    this.hidePreSelectEffect()
    arrow.active = true
    tween(arrow).to(0.2, { y: 10 }, ease.sineOut).to(0.2, { y: 0 }, ease.sineIn).repeat().start()
  }

  hidePreSelectEffect(): void {
    stopTweens(this.preSelectEffect)
    Object.assign(this.preSelectEffect, { active: false, y: 0 })
  }
}

const Marks = () => (
  <node>
    <sprite nodeRef="canSelectEffect" frame="atlas:merge/board/select" active={false} />
    <node nodeRef="preSelectEffect" active={false}>
      <sprite frame="atlas:merge/effect/arrow" y={52} />
    </node>
  </node>
)
