import type { Sprite } from '../../engine/widgets/Sprite'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'

/** What can be announced, in the order of the pictures. The third is really spelt like this. */
const systems = ['shop', 'depot', 'palyerClub', 'atlas']

interface OpenSysParam {
  type: string
  /** Called once the notice has gone. */
  closeCb?: () => void
}

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIOpenSysView]: OpenSysParam
  }
}

/** Announces with a picture that a part of the game has opened. */
export class UIOpenSysView extends UIBase<OpenSysParam> {
  img!: Sprite
  imgSf: Sprite['frame'][] = []
  closeCb: (() => void) | null = null

  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  override Show(param: OpenSysParam): void {
    super.Show(param)
    this.closeCb = param.closeCb ?? null
    const picture = this.imgSf[systems.indexOf(param.type)]
    if (picture) this.img.frame = picture
  }

  onCloseBtnClick(): void {
    this.PlayClickAudio()
    this.OnClose = this.closeCb
    UIManager.Instance.DestroyWindow(WindowID.UIOpenSysView)
  }
}
