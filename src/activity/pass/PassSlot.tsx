import { Component } from '../../engine/Component'
import type { NodeProps } from '../../engine/jsx/elements'
import type { Node } from '../../engine/Node'
import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { ActionUtils } from '../../framework/acts/ActionUtils'
import type { RowId } from '../../framework/tables/ConfigManager'
import type { AwardItemInfo } from '../../framework/tables/ConfigUtils'
import { getQuality, judgeIsCanPreview, setImg1, showTipWindiow } from '../../rewards/pictures'

export type SlotState = 'ahead' | 'locked' | 'due' | 'claimed'

/** A reward of a season pass on its tile, and whether it can be had. */
export class PassSlot extends Component {
  tile!: Sprite
  picture!: Sprite
  count!: Label
  info!: Node
  glow!: Node
  bubble!: Node
  lock!: Node
  received!: Node
  private award?: AwardItemInfo

  show(award: AwardItemInfo | undefined, passId: RowId, state: SlotState, isOwned = true): void {
    this.node.active = !!award
    this.award = award
    if (!award) return
    const { itemType, itemId = 0, Num } = award
    const quality = setImg1(itemType, itemId, this.picture.node, { MLAid: passId })
    this.tile.frame = `prefabs:pass/tile${Math.max(Math.min(quality, 5), 0)}`
    this.count.text = Num > 1 && state !== 'claimed' ? `x${Num}` : ''
    const isDue = state === 'due'
    this.received.active = state === 'claimed'
    this.picture.node.opacity = state === 'claimed' ? 110 : 255
    this.glow.active = isDue
    this.bubble.active = isDue
    if (isDue) ActionUtils.redPointAction(this.bubble)
    this.lock.active = !isOwned && state !== 'claimed'
    this.info.active = (state === 'ahead' || state === 'claimed') && judgeIsCanPreview(itemType)
  }

  onInfoClick(): void {
    const { itemType, itemId = 0 } = this.award ?? {}
    if (itemType) showTipWindiow(itemType, itemId, getQuality(itemType, itemId))
  }
}

export const Slot = (props: NodeProps) => (
  <node component={PassSlot} {...props}>
    <sprite nodeRef="glow" frame="ui/common/card_ready" width={116} height={118} active={false} />
    <sprite ref="tile" width={100} height={100} />
    <sprite ref="picture" y={4} fit={70} />
    <label ref="count" x={44} y={-34} anchorX={1} size={25} outline={0x6b3f1d} outlineWidth={4} />
    <tap nodeRef="info" x={-38} y={38} width={56} height={56} onClick="onInfoClick" active={false}>
      <sprite frame="prefabs:offers/info" width={34} height={34} />
    </tap>
    <sprite nodeRef="lock" frame="ui/common/lock" x={40} y={40} width={32} active={false} />
    <sprite
      nodeRef="bubble"
      frame="ui/common/badge_news"
      x={39}
      y={42}
      width={38}
      height={38}
      active={false}
    />
    <node nodeRef="received" active={false}>
      <sprite frame="ui/common/tick" x={40} y={40} width={42} height={42} />
      <label text="已领取" y={-32} size={24} color={0x4c8a26} outline={0xffffff} outlineWidth={4} />
    </node>
  </node>
)
