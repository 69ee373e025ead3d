import { clone } from '../../engine/clone'
import { Node } from '../../engine/Node'
import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import type { FittingType } from '../../framework/tables/LevelUtils'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { FurnitureSkinManager } from '../../looks/FurnitureSkinManager'
import { MapManager } from '../../world/MapManager'
import { item } from '../scene/item'
import { MapEffectBase } from '../scene/MapEffectBase'
import { boundingRect } from '../view/sites'

interface FittingParam {
  fittingType?: FittingType
  skinData?: { skinName: string; skinText?: string; skinQuality?: number; furnitureId: RowId }
}

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIFittingView]: FittingParam
  }
}

/** By quality. */
const tints = [0x7f7f7f, 0x4ed048, 0xe174f5, 0x73c0e0, 0xf4be3c, 0xeb3636]
/** Among the kinds of looks: shown as it stands on the map. All others have a large picture. */
const asBuilt = 1
const room = { width: 550, height: 400 }

/** Shows one look of some furniture up close. */
export class UIFittingView extends UIBase<FittingParam> {
  fillingTitleLabel!: Label
  fillingLabel!: Label
  showRoot!: Node
  icon!: Sprite

  override onLoad(): void {
    this.UIType = UIType.UINet
    this.isPlayAnim = true
  }

  override Show(data?: FittingParam): void {
    super.Show(data)
    if (!data?.skinData) return
    const { skinName, skinText = '', skinQuality = 0, furnitureId } = data.skinData
    const row = ConfigManager.Instance.getDataByID('skin', furnitureId)
    this.fillingTitleLabel.text = skinName
    this.fillingLabel.text = skinText
    for (const { node } of [this.fillingTitleLabel, this.fillingLabel])
      node.color = tints[skinQuality] ?? tints[0]!
    // Two fingers can ask for two looks at once.
    this.showRoot.child('showNode')?.destroy()
    this.showRoot.scale = 1
    const isBuilt = row?.showType === asBuilt && this.showBuilt(furnitureId)
    this.icon.frame = row && !isBuilt ? `atlas:adorn/${row.icon}` : null
  }

  /** False where none of it has ever been on a map. */
  private showBuilt(furnitureId: RowId): boolean {
    const showNode = new Node('showNode')
    for (const id of FurnitureSkinManager.Instance.getMapIdByFntId(furnitureId)) {
      const prop = MapManager.Instance.getPropNode(id)
      if (prop) showNode.addChild(copyOf(prop), prop.getComponent(item)!.mapzOrder)
    }
    const parts = showNode.children.flatMap(({ children }) => children.map(({ worldRect }) => worldRect))
    if (!parts.length) return false
    const { x, y, width, height } = parts.reduce(boundingRect)
    showNode.setPosition(-x - width / 2, -y - height / 2)
    this.showRoot.scale = Math.min(1, room.width / width, room.height / height)
    this.showRoot.addChild(showNode)
    return true
  }

  OnBtnClose(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UIFittingView)
  }
}

/** How something looks on the map once it is built. What plays around it stays there. */
function copyOf(prop: Node): Node {
  const copy = clone(prop)
  copy.getComponent(item)!.isShowOnUI = true
  for (const part of [copy, ...copy.children]) {
    if (part.getComponent(MapEffectBase)) part.destroy()
    else Object.assign(part, { active: true, opacity: 255 })
  }
  return copy
}
