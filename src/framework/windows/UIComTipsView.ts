import type { SpriteFrame } from '../../engine/assets/types'
import type { Label } from '../../engine/widgets/Label'
import { Sprite } from '../../engine/widgets/Sprite'
import { channel } from '../channel'
import { AdVideoType, CommerceType } from '../channels'
import type { RowId } from '../tables/ConfigManager'
import { ConfigUtils } from '../tables/ConfigUtils'
import type { TextButton } from '../widgets/buttons'
import { hostAreaOf } from './hostArea'
import { UIBase, UIType } from './UIBase'
import { UIManager } from './UIManager'
import { WindowID } from './WindowID'

declare module './payloads' {
  interface WindowPayloads {
    [WindowID.UIComTipsView]: ComTipsParam
    [WindowID.UIComTipsView2]: ComTipsParam
  }
}

type Picture = SpriteFrame | string

export interface ComTipsParam {
  /** The message. `UIComTipsView` reads it as rich text. */
  desc: string
  /** OK, after the video or the share if there is one. */
  okCb?: () => void
  cancelCb?: () => void
  /** OK on a dialog with a video, before the video begins. */
  clickCb?: () => void
  /** The video or the share has not been completed. */
  failCb?: () => void
  isSingleBtn?: boolean
  fontSize?: number
  /** What OK asks of the player first. */
  adType?: CommerceType
  /** `UIComTipsView2`: what there is too little of: 1 diamonds, 2 coins, 10 nothing. */
  isLockType?: number
  /** In place of the usual texts of the buttons. */
  sureDes?: string
  backDes?: string
  /** `UIComTipsView`: the item that the question is about. */
  propId?: RowId
  /** Lets the host ask for the player's name and picture when OK is tapped. */
  isGetUserInfo?: boolean
}

const withoutPicture = 10

/** The question or notice that the whole game uses, with an item's icon or with a sign of what is missing. */
export class UIComTipsView extends UIBase<ComTipsParam> {
  m_btnOk!: TextButton
  m_btnCancel!: TextButton
  /** The message: plain in `UIComTipsView2`, rich in the other window. */
  m_desc: Label | null = null
  m_desc2: Label | null = null
  icon: Sprite | null = null
  iconType: Sprite | null = null
  /** Diamonds, coins. */
  spriteFrames: Picture[] = []
  m_videoIcon: Picture = ''
  m_shareIcon: Picture = ''

  adType = CommerceType.None
  okCb?: () => void
  cancelCb?: () => void
  clickCb?: () => void
  failCb?: () => void

  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  override Show(data: ComTipsParam): void {
    const { okCb, cancelCb, clickCb, failCb } = data
    Object.assign(this, { okCb, cancelCb, clickCb, failCb })
    this.showMessage(data)
    this.showButtons(data)
    if (data.propId !== undefined) this.showItem(data.propId)
    // Before the dialog begins to grow: the host needs the place where the button comes to rest.
    if (data.isGetUserInfo) channel().showGetUserInfo(hostAreaOf(this.m_btnOk.node))
    super.Show(data)
  }

  private showMessage({ desc, fontSize, isLockType }: ComTipsParam): void {
    const label = (this.m_desc ?? this.m_desc2)!
    label.text = desc
    if (fontSize) Object.assign(label, { size: fontSize, lineHeight: fontSize + 10 })
    if (!isLockType || !this.iconType) return
    const hasPicture = isLockType !== withoutPicture
    this.iconType.frame = hasPicture ? this.spriteFrames[isLockType === 1 ? 0 : 1]! : null
    label.node.x = hasPicture ? 34 : 0
  }

  private showButtons({ adType, isSingleBtn, sureDes, backDes }: ComTipsParam): void {
    const { m_btnOk, m_btnCancel } = this
    if (sureDes) m_btnOk.text = sureDes
    if (backDes) m_btnCancel.text = backDes
    if (adType) {
      this.adType = adType
      // The button moves its text aside for the icon.
      const icon = m_btnOk.node.children[1]!
      icon.getComponent(Sprite)!.frame = adType === CommerceType.Share ? this.m_shareIcon : this.m_videoIcon
      icon.active = true
    }
    if (!isSingleBtn) return
    m_btnCancel.node.active = false
    m_btnOk.node.x = 0
  }

  private showItem(id: RowId): void {
    if (!this.icon) return
    ConfigUtils.showItem(id, this.icon)
    this.icon.node.active = true
  }

  onCancelClick(): void {
    // A dialog that is closing has been answered.
    if (!this.isOpen) return
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIComTipsView)
    UIManager.Instance.DestroyWindow(WindowID.UIComTipsView2)
    this.cancelCb?.()
  }

  onOkClick(): void {
    if (!this.isOpen || !this.takesTaps) return
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIComTipsView2)
    const finish = (isPaid: boolean) => {
      if (!isPaid) return this.failCb?.()
      this.okCb?.()
      // Another one may have taken its place meanwhile.
      if (this.isOpen) UIManager.Instance.DestroyWindow(WindowID.UIComTipsView)
    }
    if (this.adType === CommerceType.AdVideo) {
      this.clickCb?.()
      channel().showVideoAd(AdVideoType.None, finish)
    } else if (this.adType === CommerceType.Share) {
      channel().shareAppMessage(false, finish)
    } else {
      UIManager.Instance.DestroyWindow(WindowID.UIComTipsView)
      this.okCb?.()
    }
  }
}
