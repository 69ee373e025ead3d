import type { Label } from '../../engine/widgets/Label'
import { UIBase, UIType } from './UIBase'
import { UIManager } from './UIManager'
import { WindowID } from './WindowID'

interface Help {
  title?: string
  des?: string
}

declare module './payloads' {
  interface WindowPayloads {
    [WindowID.UICommonHelpView]: Help
  }
}

/** Explains a screen. */
export class UICommonHelpView extends UIBase<Help> {
  titleLabel!: Label
  des!: Label

  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  override Show(help: Help): void {
    super.Show(help)
    if (help.title) this.titleLabel.text = help.title
    if (help.des) this.des.text = help.des
  }

  onCloseCallBack(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UICommonHelpView)
  }
}
