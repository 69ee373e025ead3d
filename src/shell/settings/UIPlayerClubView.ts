import type { SpriteFrame } from '../../engine/assets/types'
import type { Node } from '../../engine/Node'
import type { Sprite } from '../../engine/widgets/Sprite'
import { LoaderManager } from '../../framework/assets/LoaderManager'
import { RedManager } from '../../framework/registers/RedManager'
import { SettingUtils } from '../../framework/tables/SettingUtils'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { ShopManager } from '../../shop/ShopManager'

/** Shows the way to the players' club: a picture that the settings name. */
export class UIPlayerClubView extends UIBase {
  path!: Sprite
  /** Stands there as long as there is no picture. */
  notice!: Node

  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  override Show(data?: unknown): void {
    super.Show(data)
    RedManager.Instance.markSeen('PlayerClubRed')
    const picture = ShopManager.Instance.getPlayerClubPic()
    if (picture) this.showPicture(picture)
    else if (SettingUtils.playerClub) this.load(String(SettingUtils.playerClub))
  }

  private load(address: string): void {
    LoaderManager.Instance.loadRemoteAsset(address, (picture: SpriteFrame | null) => {
      if (!picture) return
      ShopManager.Instance.setPlayerClubPic(picture)
      if (this.isValid) this.showPicture(picture)
    })
  }

  private showPicture(picture: SpriteFrame): void {
    this.path.spriteFrame = picture
    this.notice.active = false
  }

  OnBtnClose(): void {
    UIManager.Instance.DestroyWindow(WindowID.UIPlayerClubView)
  }
}
