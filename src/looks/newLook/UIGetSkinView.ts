import { ease } from '../../engine/ease'
import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { screen } from '../../engine/screen'
import { tween } from '../../engine/Tween'
import { Label } from '../../engine/widgets/Label'
import { Sprite } from '../../engine/widgets/Sprite'
import type { AwardItemInfo } from '../../framework/tables/ConfigUtils'
import { DropTpye } from '../../framework/tables/LevelUtils'
import type { TextButton } from '../../framework/widgets/buttons'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { getName, getQuality, setImg1 } from '../../rewards/pictures'
import { showFurniture } from './showFurniture'

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIGetSkinView]: AwardItemInfo[]
  }
}

const maxPerRow = 3
const pitch = 245
/** Seconds until the button appears, after the first things. */
const buttonDelay = 0.6
/** By quality. */
const nameColours = [0x6c6c6c, 0x299a24, 0x36b6eb, 0xeb36e0, 0xd09d00, 0xeb3636]

/** Celebrates new clothes, which the heroine has put on, and new furniture, which waits to be seen on the map. */
export class UIGetSkinView extends UIBase<AwardItemInfo[]> {
  /** What stands on the stage. */
  show!: Node
  layOut1!: Node
  layOut2!: Node
  itemTemp!: Prefab
  rewardBtn!: TextButton
  private awards: AwardItemInfo[] = []

  override onLoad(): void {
    this.UIType = UIType.Dialog
  }

  override Show(awards: AwardItemInfo[] = []): void {
    super.Show(awards)
    this.awards = awards
    this.show.scale = Math.min(1, screen.height / 1624)
    const rows = [awards.slice(0, maxPerRow), awards.slice(maxPerRow)]
    this.layOut1.y = rows[1]!.length ? 400 : 250
    this.layOut1.scale = awards.length === 1 ? 1.4 : 1
    for (const [index, row] of rows.entries()) {
      for (const [n, award] of row.entries()) {
        this.creatorItem(award, index, (n - (row.length - 1) / 2) * Math.min(pitch, 700 / row.length))
      }
    }
    this.rewardBtn.text = this.hasFurniture ? '去装扮' : '真好看!'
    const { node } = this.rewardBtn
    node.active = false
    this.scheduleOnce(() => {
      node.active = true
      node.opacity = 0
      tween(node).to(0.5, { opacity: 255 }).start()
    }, buttonDelay)
  }

  private get hasFurniture(): boolean {
    return this.awards.some(({ itemType }) => itemType === DropTpye.Skin)
  }

  /** The second row appears after the first one. */
  private creatorItem({ itemType, itemId = 0 }: AwardItemInfo, row: number, x: number): void {
    const item = this.itemTemp.create()
    const quality = getQuality(itemType, itemId)
    item.x = x
    item.child('pedestal')!.getComponent(Sprite)!.frame = `prefabs:newLook/pedestal_${quality}`
    const [icon, name, star] = ['icon', 'name', 'star'].map(part => item.child(part)!) as [Node, Node, Node]
    setImg1(itemType, itemId, icon.children[0]!)
    const label = name.children[0]!.getComponent(Label)!
    label.text = getName(itemId, itemType)
    label.node.color = nameColours[quality] ?? nameColours[0]!
    ;(row ? this.layOut2 : this.layOut1).addChild(item)

    const hidden = { scale: 0.3, opacity: 0 }
    for (const part of [item, icon, name]) Object.assign(part, hidden)
    for (const [n, part] of [item, icon, name].entries()) {
      tween(part)
        .delay(row + 0.2 * n)
        .to(0.2, { scale: 1, opacity: 255 }, ease.backOut)
        .start()
    }
    star.opacity = 55
    tween(star).to(1, { opacity: 255 }).to(1, { opacity: 55 }).repeat().start()
  }

  OnReceiveBtnClicked(): void {
    this.PlayClickAudio()
    if (!this.hasFurniture) {
      // A player who has bought clothes stays in the shop.
      UIManager.Instance.DestroyWindow(WindowID.UIGetSkinView)
      return
    }
    showFurniture(this.awards.map(({ itemId }) => Number(itemId)))
    UIManager.Instance.CloseAllDialog()
  }
}
