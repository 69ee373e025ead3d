import { Component } from '../../engine/Component'
import type { Node } from '../../engine/Node'
import { stopTweens } from '../../engine/Tween'
import type { Label } from '../../engine/widgets/Label'
import { Sprite } from '../../engine/widgets/Sprite'
import { ActionUtils } from '../../framework/acts/ActionUtils'
import type { RowId } from '../../framework/tables/ConfigManager'
import type { TextButton } from '../../framework/widgets/buttons'
import { edges } from '../../framework/widgets/look'
import { beingPaidText } from '../../rewards/purchase'
import type { RewardIcon } from '../../rewards/RewardIcon'
import { type LoopPrice, LoopShopManager } from '../LoopShopManager'

/** Where the crates hang: the current one, the next, the one after, and one that is still in the sea. */
export const cratePlaces = [
  { y: 318, scale: 1 },
  { y: -84, scale: 0.85 },
  { y: -424, scale: 0.85 },
  { y: -764, scale: 0.85 },
]

const looks = {
  free: { face: 'green', icon: null, unit: '' },
  coin: { face: 'orange', icon: 'atlas:merge/shop/item_jinbi1', unit: '金币' },
  video: { face: 'green', icon: 'atlas:common/adIcon', unit: '' },
  diamond: { face: 'blue', icon: 'atlas:merge/shop/item_zuanshi1', unit: '钻石' },
  money: { face: 'orange', icon: null, unit: '元' },
} as const

/** A crate with a reward of a loop shop, and what it costs. */
export class loopShopItem extends Component {
  crate!: Sprite
  banner!: Sprite
  bannerText!: Label
  rewards: RewardIcon[] = []
  btn!: TextButton
  redNode!: Node
  awardId: RowId = 0
  index = 0
  private alterId: RowId = 0

  init(alterId: RowId, awardId: RowId, index: number): void {
    Object.assign(this, { alterId, awardId })
    const items = LoopShopManager.Instance.itemsOf(awardId)
    for (const [n, reward] of this.rewards.entries()) reward.show(items[n])
    this.rewards[0]!.node.x = items.length > 1 ? -96 : 0
    this.node.setPosition(0, cratePlaces[index]!.y)
    this.node.scale = cratePlaces[index]!.scale
    this.moveTo(index)
  }

  /** Shows the crate as the current one, at 0, or as one that is still to come. */
  moveTo(index: number): void {
    this.index = index
    const isCurrent = index === 0
    this.crate.frame = `prefabs:loopShop/crate${isCurrent ? '' : 'Next'}`
    this.banner.node.active = index < 2
    this.banner.frame = `ui/common/label_${isCurrent ? 'red' : 'blue'}`
    this.bannerText.text = isCurrent ? '限时超值' : '下一奖励'
    this.bannerText.shadow = isCurrent ? edges.red : 0x2a74b4
    this.showPrice()
    const isFree = isCurrent && LoopShopManager.Instance.judgeCurAwardIfShowRed(this.alterId)
    this.redNode.active = isFree
    if (isFree) ActionUtils.redPointAction(this.redNode)
    else stopTweens(this.redNode)
  }

  showPrice(): void {
    const price = LoopShopManager.Instance.priceOf(this.awardId)
    this.btn.node.active = !!price
    if (!price) return
    const { face, icon } = looks[price.kind]
    this.btn.wear(face)
    this.btn.text = this.textOf(price)
    const sign = this.btn.node.child('icon')!
    sign.active = icon !== null
    if (icon) sign.getComponent(Sprite)!.frame = icon
  }

  private textOf({ kind, amount }: LoopPrice): string {
    if (kind === 'free') return '免费'
    const { alterId, awardId, index } = this
    const isPaying = index === 0 && kind === 'money'
    if (isPaying && LoopShopManager.Instance.isBeingPaid(alterId, awardId)) return beingPaidText
    if (kind !== 'video') return `${amount}${looks[kind].unit}`
    const watched = index === 0 ? LoopShopManager.Instance.getShowVideoAdCount(alterId, awardId) : 0
    return `视频${watched}/${amount}`
  }

  /** It has been taken. */
  hideButton(): void {
    this.btn.node.active = false
    this.redNode.active = false
  }
}
