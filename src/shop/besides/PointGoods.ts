import { IntegralManager } from '../../activity/IntegralManager'
import { Component } from '../../engine/Component'
import type { Node } from '../../engine/Node'
import { stopTweens } from '../../engine/Tween'
import type { Label } from '../../engine/widgets/Label'
import { Sprite } from '../../engine/widgets/Sprite'
import { ActionUtils } from '../../framework/acts/ActionUtils'
import type { RowId } from '../../framework/tables/ConfigManager'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import type { TextButton } from '../../framework/widgets/buttons'
import type { RewardIcon } from '../../rewards/RewardIcon'
import { ActiveShopManager, type PointShopGoods } from '../ActiveShopManager'

/** What the points of an activity look like. */
export const pointsPicture = (activeId: RowId) => `atlas:ui/mergeItem/IntegralXp/${activeId}`

/** Goods of a point shop with their price. */
export class PointGoods extends Component {
  reward!: RewardIcon
  btn!: TextButton
  sold!: Sprite
  soldWord!: Label
  dot!: Node
  goods!: PointShopGoods
  private activeId: RowId = 0
  /** The index of their tier. */
  private tier = 0

  init(activeId: RowId, tier: number, goods: PointShopGoods): void {
    Object.assign(this, { activeId, tier, goods })
    this.reward.show(ConfigUtils.getItemInfoByDropId(goods.dropId)[0], false)
    this.btn.text = String(goods.scalePrice)
    this.btn.node.child('icon')!.getComponent(Sprite)!.frame = pointsPicture(activeId)
    this.refresh()
  }

  refresh(): void {
    const shop = ActiveShopManager.Instance
    const order = shop.levelIdByLevelIndex(this.activeId, this.tier)
    const { dropId } = this.goods
    const isLeft = shop.getLeftBuyTimes(this.activeId, order, dropId) > 0
    const isBought = shop.getPlayerBuyTimes(this.activeId, order, dropId) > 0
    this.btn.node.active = isLeft
    this.sold.node.active = !isLeft
    this.soldWord.text = isBought ? '已购买' : '已获得'
    const isAffordable = IntegralManager.Instance.getIntegral(this.activeId) >= this.goods.scalePrice
    const isDue = isLeft && isAffordable && this.tier <= shop.getCurrentUnLockLevel(this.activeId)
    this.dot.active = isDue
    if (isDue) ActionUtils.redPointAction(this.dot)
    else stopTweens(this.dot)
  }
}
