import type { ShareGiftSlot } from '../../data/contract/gifts'
import { Component } from '../../engine/Component'
import type { Node } from '../../engine/Node'
import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { DropTpye } from '../../framework/tables/LevelUtils'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { setImg1 } from '../../rewards/pictures'
import { showAvatar } from '../ornaments'

export enum GiftState {
  /** The player has taken it. */
  Mine,
  /** Somebody else has. */
  Taken,
  Free,
}

/** A gift on a board. */
export class UIShareGiftItem extends Component {
  /** Counted from 1. */
  position = 0
  plate!: Sprite
  present!: Node
  icon!: Node
  count!: Label
  info!: Node
  takenStamp!: Node
  mineStamp!: Node
  mineTick!: Node
  taker!: Node
  takerAvatar!: Sprite
  private state = GiftState.Free
  private itemId = 0

  get isFree(): boolean {
    return this.state === GiftState.Free
  }

  show({ type, num, id, avatar }: ShareGiftSlot, state: GiftState): void {
    this.state = state
    this.itemId = id
    this.count.text = `x${num}`
    setImg1(type, id, this.icon)
    this.info.active = type === DropTpye.Prop
    this.present.opacity = this.isFree ? 255 : 130
    this.takenStamp.active = state === GiftState.Taken
    this.mineStamp.active = state === GiftState.Mine
    this.mineTick.active = state === GiftState.Mine
    this.taker.active = state === GiftState.Taken && /^https?:/.test(avatar)
    if (this.taker.active) showAvatar(avatar, this.takerAvatar)
    this.setSelected(false)
  }

  setSelected(isSelected: boolean): void {
    const plates = [`prefabs:gifts/mine`, `prefabs:gifts/taken`, `prefabs:gifts/free${this.position}`]
    this.plate.frame = isSelected ? 'prefabs:gifts/chosen' : plates[this.state]!
  }

  onInfoClick(): void {
    UIManager.Instance.ShowWindow(WindowID.UINewMergePathView, { propId: this.itemId })
  }
}
