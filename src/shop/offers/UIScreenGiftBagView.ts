import type { Prefab } from '../../engine/assets/types'
import type { Node } from '../../engine/Node'
import { Label } from '../../engine/widgets/Label'
import { Sprite } from '../../engine/widgets/Sprite'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { edges } from '../../framework/widgets/look'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { UIShopGroupItem } from '../panel/UIShopGroupItem'
import { ShopManager } from '../ShopManager'

/** The gifts that this window shows. */
const gifts = [101, 102, 103]
/** Behind their titles, in turn. */
const titleBgSf = ['red', 'blue', 'orange'] as const

/** Several gifts, one below the other, each with the first of its groups. */
export class UIScreenGiftBagView extends UIBase {
  list!: Node
  row!: Prefab
  private readonly cells = new Map<number, UIShopGroupItem>()

  override onLoad(): void {
    this.UIType = UIType.Dialog
    EventMonitor.Instance.on(GameEvent.RefreshShopInfo, this.refresh, this)
    EventMonitor.Instance.on(GameEvent.PaymentsChanged, this.refresh, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  override Show(): void {
    super.Show()
    const shop = ShopManager.Instance
    this.list.destroyChildren()
    this.cells.clear()
    const isShown = (gift: number) => shop.groupsOf(gift).length > 0 && shop.getShopInfo(gift)?.isShow !== 1
    for (const [index, gift] of gifts.filter(isShown).entries()) this.addRow(gift, index)
    this.refresh()
  }

  private addRow(gift: number, index: number): void {
    const row = this.row.create()
    this.list.addChild(row)
    const colour = titleBgSf[index % titleBgSf.length]!
    const titleBg = row.child('titleBg')!
    titleBg.getComponent(Sprite)!.frame = `ui/common/label_${colour}`
    const title = titleBg.child('title')!.getComponent(Label)!
    title.text = ShopManager.Instance.getShopInfo(gift)!.shopTitle[0] ?? ''
    title.shadow = edges[colour]
    const cell = row.getComponentInChildren(UIShopGroupItem)!
    cell.SetShopType(gift)
    this.cells.set(gift, cell)
  }

  /** Called when one gift has changed, or with 0 when any may have. */
  private refresh(_event?: string, shopType = 0): void {
    for (const [gift, cell] of this.cells) {
      if (shopType === 0 || shopType === gift) cell.SetData(ShopManager.Instance.groupsOf(gift)[0]!, 0)
    }
  }

  onCloseBtnClick(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIScreenGiftBagView)
  }
}
