import type { PlayerShowInfo } from '../data/contract/cards'
import { Component } from '../engine/Component'
import type { NodeProps } from '../engine/jsx/elements'
import type { Node } from '../engine/Node'
import { Button } from '../engine/widgets/Button'
import { Clip } from '../engine/widgets/Clip'
import type { Label } from '../engine/widgets/Label'
import type { Sprite } from '../engine/widgets/Sprite'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { showAvatar, showOrnament } from './ornaments'

/** A player's picture in its frame, with the level on a star. A tap opens the profile. */
export class PlayerFace extends Component {
  avatar!: Sprite
  headFrame!: Sprite
  star!: Node
  level!: Label
  private card?: PlayerShowInfo
  private rank?: number

  override onLoad(): void {
    this.getComponent(Button)!.onClick = () => this.look()
  }

  /** With nothing to show, it lets taps through to what lies behind. */
  override start(): void {
    const isNear = this.node.touchTest!
    this.node.touchTest = (x, y) => !!this.card && !!this.rank && isNear(x, y)
  }

  /** `rank` is where they stand in the list, counted from 1. Without a card it is a face without a level. */
  show(card?: PlayerShowInfo, rank?: number): void {
    this.card = card
    this.rank = rank
    showAvatar(card?.headerImg, this.avatar)
    showOrnament('headFrame', card?.headFrameId ?? 1, this.headFrame)
    this.level.text = String(card?.level ?? '-')
  }

  private look(): void {
    const { card, rank } = this
    if (!card || !rank) return
    const skinData = { ...card, rankIndex: rank, headerImgUrl: card.headerImg }
    const player = { fitting: false, otherPlayer: true, skinData }
    UIManager.Instance.ShowWindow(WindowID.UIPlayerHeaderView, player)
  }
}

interface FaceProps extends NodeProps {
  /** Of the frame; the opening in its drawing is five sevenths of that. */
  size: number
  /** Of the star; 0 for none. */
  starSize?: number
}

export const Face = ({ size, starSize = size * 0.48, ...rest }: FaceProps) => (
  <tap component={PlayerFace} width={size} height={size} {...rest}>
    <node width={size * 0.74} height={size * 0.74} component={Clip} with={{ round: size * 0.37 }}>
      <sprite ref="avatar" frame="top/portrait" width={size * 0.74} height={size * 0.74} />
    </node>
    <sprite ref="headFrame" width={size} height={size} />
    <sprite
      nodeRef="star"
      frame="atlas:ui/rank/star"
      x={size * 0.4}
      y={size * -0.3}
      width={starSize}
      height={starSize}
      active={starSize > 0}
    >
      <label
        ref="level"
        y={-1}
        width={starSize * 0.62}
        height={starSize * 0.5}
        size={starSize * 0.38}
        color={0x7a3d00}
      />
    </sprite>
  </tap>
)
