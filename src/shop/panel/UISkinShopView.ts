import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { UINewShopPanelView } from './UINewShopPanelView'

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    /** The place whose shelves it shows. */
    [WindowID.UISkinShopView]: number
  }
}

/** A shop for looks. It does all that the large one does, but no guide leads through it. */
export class UISkinShopView extends UINewShopPanelView {
  override Show(place?: number): void {
    super.Show(place)
    this.list.vertical = true
  }

  override onCloseClick(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UISkinShopView)
  }
}
