import { Component } from '../../engine/Component'
import type { Node } from '../../engine/Node'
import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { ActionUtils } from '../../framework/acts/ActionUtils'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { FurnitureSkinManager } from '../../looks/FurnitureSkinManager'

/** The frames of qualities, from the most common one. */
const frames = ['bai', 'lv', 'lan', 'zi', 'jin', 'hong']

/** A look of some furniture that the player owns. */
export class FurnitureCell extends Component {
  frame_bg!: Sprite
  img!: Sprite
  skinNameLabel!: Label
  score!: Node
  skinScore!: Label
  select_frame!: Node
  tick!: Node
  worn!: Node
  red_point!: Node
  private id = 0
  private onTap?: () => void

  show(id: number, onTap: () => void): void {
    this.id = id
    this.onTap = onTap
    const row = ConfigManager.Instance.getDataByID('skin', id)!
    this.frame_bg.frame = `atlas:ui/frame/frame_${frames[row.quality ?? 0] ?? frames[0]}`
    this.img.frame = `atlas:adorn/${row.icon}`
    this.skinNameLabel.text = row.name
    const score = FurnitureSkinManager.Instance.scoreOf(id)
    this.score.active = score > 0
    this.skinScore.text = `+${score}`
    this.red_point.active = !FurnitureSkinManager.Instance.checkFurniHasSee(id)
    if (this.red_point.active) ActionUtils.redPointAction(this.red_point)
  }

  refresh(tried: number, worn: number): void {
    const isTried = this.id === tried
    this.select_frame.active = isTried
    this.tick.active = isTried && tried !== worn
    this.worn.active = this.id === worn
    if (isTried) this.red_point.active = false
  }

  onClick(): void {
    this.onTap?.()
  }
}
