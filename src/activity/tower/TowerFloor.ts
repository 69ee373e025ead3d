import { Component } from '../../engine/Component'
import type { Node } from '../../engine/Node'
import { stopTweens, type Tween, tween } from '../../engine/Tween'
import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import type { RowId } from '../../framework/tables/ConfigManager'
import type { RewardIcon } from '../../rewards/RewardIcon'
import { ClimbTowerManager, type TowerEntry, TowerType } from '../ClimbTowerManager'

/** The height of a floor, by the size in its picture's name. */
const heights = { small: 204, middle: 214, big: 238 }
/** The titles of the floors in sight, from the bottom up. */
const titles = ['已清扫', '本层奖励层', '下层奖励层', '奖励预览层']
const labels = ['label_green', 'label_orange', 'label_brown', 'label_brown']
const money = 4

/** A floor of the tower, with what it pays in its window. */
export class TowerFloor extends Component {
  picture!: Sprite
  plate!: Sprite
  title!: Label
  /** Shines behind a special floor. */
  shine!: Node
  rewards: RewardIcon[] = []
  /** How high it is. */
  height = heights.small

  /** Shows a floor in a slot of the window, counted from the bottom; null is the ground floor of a new tower. */
  show(floor: TowerEntry | null, slot: number, special?: RowId): void {
    const row = floor && ClimbTowerManager.Instance.floorRow(floor)
    const [fresh = '', swept] = String(row?.towerbuild ?? 'house_small_new|house_small_old').split('|')
    // The first name is for a floor that waits, the second one for what was swept last.
    const picture = slot === 0 ? (swept ?? fresh) : fresh
    this.picture.frame = `atlas:ui/climbTower/towerBg/${picture}`
    this.height = heights[picture.split('_')[1] as keyof typeof heights] ?? heights.small
    this.title.text = titles[slot]!
    this.plate.frame = `prefabs:tower/${labels[slot]}`
    this.plate.node.y = this.height - 18
    const isSpecial = floor?.towerType === TowerType.Loop && floor.towerId === Number(special)
    this.shine.active = slot > 0 && (isSpecial || row?.cleantype === money)
    const awards = floor && slot > 0 ? ClimbTowerManager.Instance.awardsOf([floor]) : []
    for (const [index, reward] of this.rewards.entries()) {
      reward.show(awards[index])
      reward.node.x = awards.length > 1 ? 110 * index - 55 : 0
    }
  }

  /** Squashes the floor as it lands. */
  squash(): Tween<Node> {
    stopTweens(this.node)
    return tween(this.node).to(0.1, { scaleX: 1.1, scaleY: 0.9 }).to(0.1, { scaleX: 1, scaleY: 1 })
  }
}
