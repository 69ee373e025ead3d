import type { Sprite } from '../../engine/widgets/Sprite'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { type BoardPoint, centreOf } from './boardPoints'
import { MergeItemBase } from './MergeItemBase'
import { nod } from './motions'

/** How long the player sees both things in the pot before something comes of them. */
const growSeconds = 0.2

/** A flowerpot. It covers two cells, takes two things and lets them grow together. */
export class MergeFlowerpotItem extends MergeItemBase {
  icon1!: Sprite
  icon2!: Sprite
  /** The picture of an empty place. */
  normalIcon = ''
  private isGrowing = false

  override get centre(): BoardPoint {
    const [width = 1, height = 2] = this.row?.extraValue ?? []
    return centreOf(this.index, width, height)
  }

  override refresh(): void {
    const { inputProp = [], dropPropId } = this.record.extra ?? {}
    for (const [n, sprite] of [this.icon1, this.icon2].entries()) {
      const input = inputProp[n]
      sprite.frame = dropPropId ? null : this.normalIcon
      if (input) ConfigUtils.showItem(input.data.id, sprite)
    }
  }

  /** Something was put in. */
  flowerpotInputProp(): void {
    this.refresh()
    nod(this.icon.node, 0.9)
    if ((this.record.extra?.inputProp?.length ?? 0) < 2) return
    this.isGrowing = true
    this.scheduleOnce(() => {
      this.isGrowing = false
      this.board.plays.growPot(this)
    }, growSeconds)
  }

  /** Two things that don't go together come out as soon as there is room. */
  flowerpotClear(): void {
    if (!this.isGrowing) this.board.plays.emptyPot(this)
  }

  override use(): void {
    this.board.plays.harvestPot(this)
  }

  override reset(): void {
    super.reset()
    this.unscheduleAll()
    this.isGrowing = false
  }
}
