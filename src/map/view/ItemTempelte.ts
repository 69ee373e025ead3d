import { Component } from '../../engine/Component'
import type { Node } from '../../engine/Node'
import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { ink } from '../../framework/widgets/look'

const missing = 0xd9482f

/** Something that a building task takes: its picture, its name, and how much of it lies on the board. */
export class ItemTempelte extends Component {
  icon!: Sprite
  itemName!: Label
  count!: Label
  /** Shown when enough of them lie on the board. */
  tick!: Node

  init(itemId: number, owned: number, needed: number): void {
    this.itemName.text = ConfigManager.Instance.getDataByID('prop', itemId)?.name ?? ''
    this.count.text = `${owned}/${needed}`
    this.count.node.color = owned < needed ? missing : ink
    this.tick.active = owned >= needed
    ConfigUtils.showItem(itemId, this.icon)
  }
}
