import { IntegralManager } from '../../activity/IntegralManager'
import type { Prefab } from '../../engine/jsx/build'
import type { Button } from '../../engine/widgets/Button'
import type { Label } from '../../engine/widgets/Label'
import type { ProgressBar } from '../../engine/widgets/ProgressBar'
import type { ScrollView } from '../../engine/widgets/ScrollView'
import type { Sprite } from '../../engine/widgets/Sprite'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { withCommas } from '../../framework/text/withCommas'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { RankManager } from '../../social/RankManager'
import { ActiveShopManager } from '../ActiveShopManager'
import { PointGoods, pointsPicture } from './PointGoods'
import { PointTier } from './PointTier'

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIActiveShopView]: { activeId: RowId }
  }
}

/** Between two tiers. */
const gap = 40

/** Sells goods for the points of an activity. They stand in tiers, each of which opens when the one above is sold out. */
export class UIActiveShopView extends UIBase<{ activeId: RowId }> {
  heading!: Label
  list!: ScrollView
  tier!: Prefab
  shopItem!: Prefab
  progress!: ProgressBar
  progressLabel!: Label
  coinLabel!: Label
  coin!: Sprite
  /** All points that the player has ever won in this activity, where a leaderboard counts them. */
  scoreLabel!: Label
  private activeId: RowId = 0
  private goods: PointGoods[] = []
  protected tiers: PointTier[] = []

  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  override Show(data?: { activeId: RowId }): void {
    super.Show(data)
    if (!data?.activeId) {
      UIManager.Instance.ShowTips('活动时间已经结束了!')
      this.close()
      return
    }
    this.activeId = data.activeId
    ActiveShopManager.Instance.watchRed(this.activeId)
    const act = ConfigManager.Instance.getDataByID('act', this.activeId)
    this.heading.text = act ? `${act.actTitle}小铺` : '积分商店'
    this.coin.frame = pointsPicture(this.activeId)
    this.build()
    this.refresh()
  }

  private build(): void {
    const shop = ActiveShopManager.Instance
    const { content } = this.list
    content.destroyChildren()
    this.goods = []
    let y = -gap
    this.tiers = shop.getShopDataList(this.activeId).map((row, tierIndex) => {
      const goods = shop.getShopDropIdList(this.activeId).get(row.order) ?? []
      const tier = this.tier.create().getComponent(PointTier)!
      tier.init(row.saleTitle, goods.length)
      content.addChild(tier.node)
      tier.node.setPosition(0, y - tier.node.height / 2)
      y -= tier.node.height + gap
      for (const [index, one] of goods.entries()) {
        const item = this.shopItem.create().getComponent(PointGoods)!
        tier.add(item.node, index)
        item.init(this.activeId, tierIndex, one)
        this.goods.push(item)
      }
      return tier
    })
    content.setAnchor(0.5, 1)
    content.height = -y
    this.list.scrollToTop()
  }

  private refresh(): void {
    const shop = ActiveShopManager.Instance
    this.coinLabel.text = String(IntegralManager.Instance.getIntegral(this.activeId))
    const ranks = RankManager.Instance
    const score = ranks.getRankInfoData(ranks.getRankIdByActiveId(this.activeId))?.allScore
    this.scoreLabel.text = score === undefined ? '' : `(累计:${withCommas(score)})`
    const [bought, total] = shop.getProgressData(this.activeId)
    this.progressLabel.text = `${bought}/${total}`
    this.progress.ratio = total > 0 ? bought / total : 0
    const open = shop.getCurrentUnLockLevel(this.activeId)
    for (const [index, tier] of this.tiers.entries()) tier.cover.active = index > open
    for (const one of this.goods) one.refresh()
  }

  buyButtonClick({ node }: Button): void {
    if (!this.takesTaps) return
    this.PlayClickAudio()
    const item = this.goods.find(one => one.btn.node === node)
    if (!item) return
    const outcome = ActiveShopManager.Instance.buy(this.activeId, item.goods.dropId)
    if (outcome === 'short') UIManager.Instance.ShowTips('积分不足!')
    this.refresh()
  }

  onCloseBtnClick(): void {
    this.PlayClickAudio()
    this.close()
  }

  protected close(): void {
    UIManager.Instance.DestroyWindow(WindowID.UIActiveShopView)
  }
}
