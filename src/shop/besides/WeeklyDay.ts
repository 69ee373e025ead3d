import { Component } from '../../engine/Component'
import { ease } from '../../engine/ease'
import type { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import type { Button } from '../../engine/widgets/Button'
import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { ActionUtils } from '../../framework/acts/ActionUtils'
import type { AwardItemInfo } from '../../framework/tables/ConfigUtils'
import type { RewardIcon } from '../../rewards/RewardIcon'

/** What a day is: still to come, waiting to be claimed, or claimed. */
export type DayState = 'locked' | 'open' | 'claimed'

const claimedColour = 0x4d9a28
const lockedColour = 0xa5763f

/** One of the seven stamps of a weekly card. */
export class WeeklyDay extends Component {
  day = 1
  stamp!: Sprite
  today!: Node
  rewards: RewardIcon[] = []
  claim!: Button
  dot!: Node
  word!: Label
  sign!: Sprite
  mark!: Node

  show(awards: AwardItemInfo[], state: DayState, isToday: boolean): void {
    for (const [index, reward] of this.rewards.entries()) reward.show(awards[index])
    if (awards.length === 1) this.rewards[0]!.node.x = 0
    const isOpen = state === 'open'
    this.stamp.frame = `prefabs:weeklyCard/stamp${isToday && isOpen && this.day < 7 ? 'Today' : this.day}`
    this.today.active = isToday && isOpen
    this.claim.node.active = isOpen
    this.mark.active = state === 'claimed'
    this.sign.node.active = !isOpen
    this.sign.frame = `prefabs:offers/${state === 'claimed' ? 'tick' : 'lock'}`
    this.word.text = { locked: '未解锁', open: '', claimed: '已领取' }[state]
    this.word.node.color = state === 'claimed' ? claimedColour : lockedColour
  }

  showDot(isDue: boolean): void {
    this.dot.active = isDue
    if (isDue) ActionUtils.redPointAction(this.dot)
    else stopTweens(this.dot)
  }

  /** The postmark comes down on the stamp. */
  playClaimed(): void {
    const { mark } = this
    mark.active = true
    mark.opacity = 0
    mark.scale = 3
    tween(mark).to(0.2, { opacity: 255, scale: 1 }, ease.quadIn).start()
  }
}
