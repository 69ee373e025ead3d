import type { EditBox } from '../../engine/widgets/EditBox'
import { AppUtils } from '../../framework/AppUtils'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { PlatAdaptorManager } from '../../platform/PlatAdaptorManager'
import { checkName, verification } from './realName'

/** Asks who plays. Name and number are checked but not stored: only that they passed is. */
export class UIRealNameAuth extends UIBase {
  nameEdit!: EditBox
  codeEdit!: EditBox

  override onLoad(): void {
    this.UIType = UIType.Dialog
    if (AppUtils.hasDevHooks) Object.assign(globalThis, { checkName, verification })
  }

  onConfirmClick(): void {
    if (!checkName(this.nameEdit.text)) {
      UIManager.Instance.ShowTips('真实姓名不合法')
      return
    }
    if (!verification(this.codeEdit.text)) {
      UIManager.Instance.ShowTips('身份证号码不合法')
      return
    }
    ConfigManager.Instance.setLocalStorage('realNameInfo', { passed: true })
    UIManager.Instance.ShowTips('认证成功')
    UIManager.Instance.DestroyWindow(WindowID.UIRealNameAuth)
  }

  /** Without an answer there is no game. */
  onCloseClick(): void {
    PlatAdaptorManager.Instance.exit()
  }
}
