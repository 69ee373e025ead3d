import { Component } from '../engine/Component'
import type { NodeProps } from '../engine/jsx/elements'
import type { Node } from '../engine/Node'
import { Button } from '../engine/widgets/Button'
import type { Label } from '../engine/widgets/Label'
import type { Sprite } from '../engine/widgets/Sprite'
import type { AwardItemInfo } from '../framework/tables/ConfigUtils'
import { DropTpye } from '../framework/tables/LevelUtils'
import { judgeIsCanPreview, setImg1, showTipWindiow } from './pictures'

/** A reward: its picture and its amount. A tap opens a preview, if it has one. */
export class RewardIcon extends Component {
  picture!: Sprite
  count!: Label
  /** Marks rewards that have a preview. */
  info?: Node
  private award?: AwardItemInfo
  private quality = 0
  /** The room for all pictures but a title's. */
  private room?: Sprite['fit']

  override onLoad(): void {
    this.getComponent(Button)!.onClick = () => this.look()
  }

  /** Without a reward it is hidden. */
  show(award: AwardItemInfo | undefined, isSingleCounted = true): void {
    this.node.active = !!award
    if (!award) return
    this.award = award
    const { itemType, itemId, Num } = award
    this.room ??= this.picture.fit
    // A title is a ribbon: it takes the whole width to be read.
    this.picture.fit = itemType === DropTpye.Reputation ? this.node.width : this.room
    this.quality = setImg1(itemType, itemId, this.picture.node)
    this.count.text = isSingleCounted || Num > 1 ? `x${Num}` : ''
    if (this.info) this.info.active = judgeIsCanPreview(itemType)
  }

  private look(): void {
    const { itemType, itemId } = this.award ?? {}
    if (itemType && judgeIsCanPreview(itemType)) showTipWindiow(itemType, itemId ?? 0, this.quality)
  }
}

interface RewardProps extends NodeProps {
  /** Of the picture. */
  size: number
  /** Where the number stands. */
  countAt?: [x: number, y: number]
  countSize?: number
  /** It lies on a tile, with a mark if it has a preview. */
  onTile?: boolean
}

export const Reward = ({ size, countAt, countSize = 28, onTile, ...rest }: RewardProps) => {
  const side = onTile ? Math.round(size * 1.34) : size
  const [x, y] = countAt ?? [side / 2 - 4, -side / 2 + countSize * 0.6]
  return (
    <tap
      component={RewardIcon}
      frame={onTile ? 'ui/common/tile' : undefined}
      width={side}
      height={side}
      {...rest}
    >
      <sprite ref="picture" fit={size} />
      <label
        ref="count"
        x={x}
        y={y}
        anchorX={countAt ? 0.5 : 1}
        size={countSize}
        outline={0x6b3f1d}
        outlineWidth={3}
      />
      {onTile && (
        <sprite
          nodeRef="info"
          frame="prefabs:offers/info"
          x={-side / 2 + 14}
          y={side / 2 - 14}
          width={34}
          height={34}
          active={false}
        />
      )}
    </tap>
  )
}
