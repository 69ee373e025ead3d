import { UserManager } from '../../data/UserManager'
import type { Label } from '../../engine/widgets/Label'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { getName } from '../../rewards/pictures'
import { buyLook, openSlot } from '../model/looks'
import { type ShopItemInfo, ShopType } from '../model/types'

/** A slot to open (0), or a look to buy (1), for tickets. */
type LookParam = { prices: number; index: number } & ({ type: 0 } | { type: 1; recordData: ShopItemInfo })

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UISkinSelectView]: LookParam
  }
}

/** Asks before tickets are spent on a look, or on room for one. */
export class UISkinSelectView extends UIBase<LookParam> {
  des!: Label
  skinName!: Label
  private data!: LookParam

  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  override Show(data: LookParam): void {
    super.Show(data)
    this.data = data
    const isSlot = data.type === 0
    this.des.text = `是否花费${data.prices}${isSlot ? '皮肤券扩容1个' : '皮肤券购买皮肤'}`
    this.skinName.text = isSlot
      ? '皮肤随机格子'
      : getName(data.recordData.itemId ?? 0, data.recordData.itemType)
  }

  /** With too few tickets nothing is bought, and the question stays. */
  onClickBuyBtn(): void {
    if (!this.isOpen || !this.takesTaps) return
    const { data } = this
    if (UserManager.Instance.getSkinTicket() < data.prices) {
      UIManager.Instance.ShowTips('皮肤券不足')
      return
    }
    const close = () => UIManager.Instance.DestroyWindow(WindowID.UISkinSelectView)
    if (data.type === 0) {
      if (openSlot(data.index, data.prices)) close()
      else UIManager.Instance.ShowTips('没有更多新装扮啦，皮肤券替你留着')
    } else if (buyLook(data.index, data.recordData, data.prices)) {
      close()
      EventMonitor.Instance.Dispach(GameEvent.PaySkinSuc, ShopType.LimitTimeSkinGift)
    }
  }

  onClickCancel(): void {
    UIManager.Instance.DestroyWindow(WindowID.UISkinSelectView)
  }
}
