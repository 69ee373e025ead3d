import { Component } from '../engine/Component'
import { ease } from '../engine/ease'
import type { Node } from '../engine/Node'
import { stopTweens, tween } from '../engine/Tween'
import type { Label } from '../engine/widgets/Label'
import { Sprite } from '../engine/widgets/Sprite'
import { ActionUtils } from '../framework/acts/ActionUtils'
import type { RowId } from '../framework/tables/ConfigManager'
import type { AwardItemInfo } from '../framework/tables/ConfigUtils'
import { DropTpye } from '../framework/tables/LevelUtils'
import { amountOf } from './kinds'
import { setImg1 } from './pictures'

/** The shine of rewards without a quality, by their kind. */
const shineOf: Partial<Record<DropTpye, number>> = {
  [DropTpye.Diamonds]: 2,
  [DropTpye.Prop]: 5,
}

/** Room for the picture. A title is a ribbon, which would be small within the medal. */
const onMedal = [84, 78] as const
const acrossMedal = [136, 78] as const

/** One reward on its medal. */
export class AwardItem extends Component {
  light!: Sprite
  medal!: Sprite
  star!: Sprite
  /** Holds the picture. */
  icon!: Node
  countLabel!: Label
  award!: AwardItemInfo

  get picture(): Node {
    return this.icon.children[0]!
  }

  /** Shows a reward. `MLAid` is the season pass, if the reward is its coins. */
  fill(award: AwardItemInfo, MLAid: RowId): void {
    this.award = award
    const { itemType, itemId, quality, replacePropId } = award
    this.countLabel.text = `x${amountOf(award)}`
    const shine = quality ?? shineOf[itemType] ?? 0
    this.light.frame = `ui/award/light_${shine}`
    this.medal.frame = `ui/award/medal_${shine}`
    this.star.frame = `ui/award/star_${shine}`
    const id = itemType === DropTpye.choice ? Number(replacePropId) : itemId
    this.picture.getComponent(Sprite)!.fit = itemType === DropTpye.Reputation ? acrossMedal : onMedal
    setImg1(itemType, id, this.picture, { MLAid })
  }

  /** Pops up in its slot: first the medal, then what is on it, then how many. */
  appear(): void {
    const { icon, countLabel, star } = this
    icon.active = false
    countLabel.node.active = false
    const growIcon = (node: Node) => {
      pulse(star.node)
      return grow(0.3)(node)
    }
    ActionUtils.runSeqAction([this.node.parent!, icon, countLabel.node], [grow(0.3), growIcon, grow(0.7)])
  }
}

const grow = (from: number) => (node: Node) => {
  node.scale = from
  node.opacity = 100
  return tween(node).together(
    tween(node).to(0.2, { scale: 1 }, ease.backOut),
    tween(node).to(0.1, { opacity: 255 }),
  )
}

function pulse(node: Node): void {
  stopTweens(node)
  node.opacity = 55
  tween(node).to(1, { opacity: 255 }).to(1, { opacity: 55 }).repeat().start()
}
