import type { Node } from '../../engine/Node'
import type { Button } from '../../engine/widgets/Button'
import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { DCItemBase } from '../../framework/list/DCItemBase'
import { HeroineFace } from '../../looks/heroine/Heroine'
import { PlayerHeaderManager } from '../PlayerHeaderManager'
import type { LookPage } from './pages'

/** One thing that can be worn: whether the player has it, wears it, and hasn't looked at it yet. */
export class LookCell extends DCItemBase {
  plate!: Button
  chosen!: Node
  picture!: Sprite
  /** In a head frame: the player's own picture, or the heroine. */
  face!: Node
  avatar!: Sprite
  tick!: Node
  lock!: Node
  news!: Node
  way!: Label
  private onTap: () => void = () => {}

  override init(page: LookPage, index: number, isChosen: boolean, onTap: () => void): void {
    const { quality, access } = page.row(index)
    const isOwned = page.owns(index)
    this.onTap = onTap
    this.plate.frame = `prefabs:profile/cell_${quality ?? 0}`
    this.chosen.active = isChosen
    const isFramed = page.table === 'headFrame'
    const avatar = isFramed ? PlayerHeaderManager.Instance.getHeaderTexture() : null
    this.face.active = isFramed && !avatar
    this.avatar.frame = avatar
    this.picture.frame = page.picture(index)
    this.picture.node.opacity = isOwned ? 255 : 170
    // Leaves room below for the way to get it.
    for (const part of [this.picture.node, this.face, this.avatar.node.parent!]) {
      part.scale = isOwned || page.isWide ? 1 : 0.8
      part.y = isOwned ? 0 : page.isWide ? 10 : 14
    }
    this.tick.active = page.worn() === index
    this.lock.active = !isOwned
    this.news.active = page.isNew(index)
    this.way.node.parent!.active = !isOwned
    this.way.text = access ?? ''
  }

  onPlateTap(): void {
    this.onTap()
  }
}

/** In rows of four, or wide in rows of two. */
export const Look = ({ isWide }: { isWide?: boolean }) => {
  const [width, height] = isWide ? [340, 104] : [164, 144]
  const [right, top] = [width / 2 - 22, height / 2 - 18]
  return (
    <node component={LookCell} width={width + 12} height={height + 16}>
      <node name="cell" width={width + 12} height={height + 16}>
        <sprite
          nodeRef="chosen"
          frame="prefabs:profile/chosen"
          y={-3}
          width={width + 14}
          height={height + 20}
        />
        <tap ref="plate" width={width} height={height} onClick="onPlateTap">
          <HeroineFace nodeRef="face" size={76} />
          <clip width={76} height={76} round={38}>
            <sprite ref="avatar" width={76} height={76} />
          </clip>
          <sprite ref="picture" fit={isWide ? [308, 76] : 112} />
          <sprite
            frame="prefabs:profile/way"
            y={20 - height / 2}
            width={Math.min(width - 18, 200)}
            height={32}
          >
            <label ref="way" size={21} maxWidth={Math.min(width - 30, 190)} />
          </sprite>
          <sprite nodeRef="tick" frame="ui/common/tick" x={right} y={-top + 4} width={44} />
          <sprite nodeRef="lock" frame="ui/common/lock" x={right} y={top} width={40} />
          <sprite nodeRef="news" frame="ui/common/badge" x={right + 10} y={top + 6} width={40} height={40}>
            <label text="新" size={21} />
          </sprite>
        </tap>
      </node>
    </node>
  )
}
