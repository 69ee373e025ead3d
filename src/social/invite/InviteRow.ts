import type { InviteFriendEntry } from '../../data/contract/invitations'
import type { Node } from '../../engine/Node'
import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { ActionUtils } from '../../framework/acts/ActionUtils'
import { scrollViewItemBase } from '../../framework/list/scrollViewItemBase'
import { setImg1 } from '../../rewards/pictures'
import { InviteListManager } from '../InviteListManager'
import { showOrnament } from '../ornaments'
import type { PlayerFace } from '../PlayerFace'
import { completeCard, shortName } from '../playerCard'
import { claimNext } from './claims'

const maxNameLength = 10

/** An invited friend, and what their next level has brought. */
export class InviteRow extends scrollViewItemBase {
  card!: Sprite
  face!: PlayerFace
  nickName!: Label
  reputation!: Sprite
  level!: Label
  /** Takes the place of the reward while there is none. */
  rankLabel!: Label
  reward!: Node
  glow!: Node
  rewardImg!: Sprite
  awardNum!: Label
  private friend?: InviteFriendEntry

  override onLoad(): void {
    ActionUtils.rotationAction(this.glow)
  }

  override init(friend: InviteFriendEntry, index: number): void {
    this.friend = friend
    const info = completeCard(friend.info)
    showOrnament('card', info.cardId, this.card)
    this.face.show({ ...info, level: friend.level }, index + 1)
    this.nickName.text = shortName(info.nickName, maxNameLength)
    const hasTitle = Number(info.reputationId) > 0
    this.reputation.node.active = hasTitle
    this.nickName.node.y = hasTitle ? 22 : 0
    if (hasTitle) showOrnament('reputation', info.reputationId, this.reputation)
    this.level.text = `${friend.level}级`
    this.rankLabel.text = String(friend.level)
    this.showReward()
  }

  private showReward(): void {
    const [next] = InviteListManager.Instance.owedBy(this.friend!)
    const award = next === undefined ? undefined : InviteListManager.Instance.rewardFor(next)
    this.reward.active = !!award
    this.rankLabel.node.active = !award
    if (!award) return
    setImg1(award.itemType, award.itemId, this.rewardImg.node)
    this.awardNum.text = `x${award.Num}`
  }

  onRewardClick(): void {
    if (this.friend) claimNext(this.friend)
  }
}
