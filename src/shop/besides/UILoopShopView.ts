import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { tween } from '../../engine/Tween'
import type { Button } from '../../engine/widgets/Button'
import type { Label } from '../../engine/widgets/Label'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { RedManager } from '../../framework/registers/RedManager'
import type { RowId } from '../../framework/tables/ConfigManager'
import { TimeUtils } from '../../framework/text/TimeUtils'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { LoopShopManager } from '../LoopShopManager'
import { cratePlaces, loopShopItem } from './loopShopItem'

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UILoopShopView]: { alterId: RowId }
  }
}

const moveSeconds = 0.5

/** A loop shop: the reward whose turn it is, and the two behind it. */
export class UILoopShopView extends UIBase<{ alterId: RowId }> {
  item!: Prefab
  view!: Node
  emptyTip!: Node
  coolDown!: Label
  alterId: RowId = 0
  cells: loopShopItem[] = []
  /** The player is still looking at a reward. A reset or the end of the shop has to wait. */
  getAwardLoading = false
  private isDelayReset = false
  private isDelayClose = false

  private get shop(): LoopShopManager {
    return LoopShopManager.Instance
  }

  override onLoad(): void {
    this.UIType = UIType.Dialog
    const events = EventMonitor.Instance
    const isThis = (about: { alterId: RowId }) => about.alterId === this.alterId
    events.on(GameEvent.ResetLoopShopList, (_event, about) => isThis(about) && this.resetList(), this)
    events.on(GameEvent.LoopShopEnd, (_event, about) => isThis(about) && this.end(), this)
    events.on(GameEvent.LoopShopGetAwardStart, this.onAwardStart, this)
    events.on(GameEvent.LoopShopGetAwardEnd, this.onAwardEnd, this)
    events.on(GameEvent.PaymentsChanged, () => this.getAwardLoading || this.cells[0]?.showPrice(), this)
    this.schedule(() => this.showCoolDown(), 1)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  override Show(data: { alterId: RowId }): void {
    super.Show(data)
    this.alterId = data.alterId
    // Videos may be available again.
    this.shop.showAdFailCount = 0
    this.initView()
    RedManager.Instance.markSeen('loopShop', { alterId: this.alterId })
  }

  private initView(): void {
    for (const cell of this.cells) cell.node.destroy()
    this.cells = this.idsInSight.map((awardId, index) => this.hang(awardId, index))
    this.showEmpty()
  }

  private get idsInSight(): number[] {
    const current = this.shop.getCurAwardId(this.alterId) ?? 0
    return current > 0 ? [current, ...this.shop.getNextAwardid(this.alterId, current, 2)] : []
  }

  private hang(awardId: RowId, index: number): loopShopItem {
    const node = this.item.create()
    this.view.addChild(node)
    const cell = node.getComponent(loopShopItem)!
    cell.init(this.alterId, awardId, index)
    return cell
  }

  // Taking

  onPayClicked({ node }: Button): void {
    if (!this.takesTaps) return
    this.PlayClickAudio()
    const cell = this.cells.find(one => one.btn.node === node)
    if (!cell || this.getAwardLoading) return
    if (cell.index > 0) {
      UIManager.Instance.ShowTips('请依次领取奖励，无法提前解锁~')
      return
    }
    const wasForVideos = this.shop.priceOf(cell.awardId)?.kind === 'video'
    this.shop.buy(this.alterId, cell.awardId, () => {
      if (!this.isValid || this.getAwardLoading || !cell.isValid) return
      cell.showPrice()
      if (wasForVideos && this.shop.judgeIsUseDiamondBtn()) {
        UIManager.Instance.ShowTips('暂无视频，转换为钻石获取')
      }
    })
  }

  private onAwardStart(): void {
    this.getAwardLoading = true
    this.cells[0]?.hideButton()
  }

  private onAwardEnd(): void {
    this.getAwardLoading = false
    if (this.isDelayReset) this.resetList()
    else this.moveOn()
    if (this.isDelayClose) this.end()
  }

  /** The empty crate goes up, and the next ones follow. */
  private moveOn(): void {
    const ids = this.idsInSight
    const [first] = this.cells
    // A payment may have been for another reward than the one on top.
    if (!first || (ids[0] === first.awardId && ids.length > 1)) {
      this.initView()
      return
    }
    this.cells = this.cells.slice(1)
    tween(first.node)
      .to(moveSeconds, { y: cratePlaces[0]!.y + 175, scale: 0 })
      .call(() => first.node.destroy())
      .start()
    for (const [index, id] of ids.entries()) {
      this.cells[index] ??= this.hang(id, cratePlaces.length - 1)
      const cell = this.cells[index]
      tween(cell.node)
        .to(moveSeconds, cratePlaces[index]!)
        .call(() => cell.moveTo(index))
        .start()
    }
    this.showEmpty()
  }

  private resetList(): void {
    this.isDelayReset = this.getAwardLoading
    if (this.isDelayReset) return
    UIManager.Instance.ShowTips('奖励已刷新')
    this.initView()
  }

  private end(): void {
    this.isDelayClose = this.getAwardLoading
    if (this.isDelayClose) return
    UIManager.Instance.ShowTips('本期活动已结束，下次再来看看吧~')
    this.close()
  }

  // When all is taken

  private showEmpty(): void {
    this.emptyTip.active = this.cells.length === 0
    this.coolDown.node.active = this.emptyTip.active && this.shop.isDaily(this.alterId)
    this.showCoolDown()
  }

  private showCoolDown(): void {
    if (!this.coolDown.node.active) return
    const seconds = this.shop.getResetCoolDown(this.alterId)
    if (seconds > 0) TimeUtils.setTime(seconds, this.coolDown, '下一轮刷新时间：')
    else this.shop.resetCurAwardId(this.alterId)
  }

  onCloseBtnClicked(): void {
    this.PlayClickAudio()
    this.close()
  }

  private close(): void {
    UIManager.Instance.DestroyWindow(WindowID.UILoopShopView)
  }
}
