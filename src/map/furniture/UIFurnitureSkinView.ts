import { hideUntilLoaded } from '../../engine/assets/hideUntilLoaded'
import { ease } from '../../engine/ease'
import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { tween } from '../../engine/Tween'
import type { Label } from '../../engine/widgets/Label'
import type { ScrollView } from '../../engine/widgets/ScrollView'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { FurnitureSkinManager } from '../../looks/FurnitureSkinManager'
import type { UIMapView } from '../view/UIMapView'
import { FurnitureCell } from './FurnitureCell'
import { FurnitureStars } from './FurnitureStars'

/** From one look to the next. */
const pitch = 222
const [slideSeconds, slideDelay, away] = [0.3, 0.2, 300]

/** The player changes how the furniture on the map looks. Looks can be tried; only a chosen one stays. */
export class UIFurnitureSkinView extends UIBase {
  topScoreNode!: Node
  scoreLabel!: Label
  gain!: Node
  gainLabel!: Label
  backBtn!: Node
  frameView!: Node
  heading!: Label
  list!: ScrollView
  cell!: Prefab
  star!: Prefab
  btn_choose!: Node
  btn_using!: Node
  currentGroupId: RowId = 0
  currentSelectFurniId = 0
  private stars: FurnitureStars | null = null
  cells: FurnitureCell[] = []
  private isLeaving = false

  private get map(): UIMapView | null {
    return UIManager.Instance.FindWindow<UIMapView>(WindowID.UIMapView)
  }

  override onLoad(): void {
    this.UIType = UIType.Window
  }

  override Show(): void {
    super.Show()
    const furniture = FurnitureSkinManager.Instance
    const { map } = this
    map?.hideAllUI()
    this.frameView.active = false
    this.gain.active = false
    this.topScoreNode.y = away
    this.backBtn.y = -away
    for (const node of [this.topScoreNode, this.backBtn]) this.slide(node, 0)
    const shown = furniture.getAllShowGroupArr()
    if (!shown.length || !map?.mapNode) return
    this.stars = new FurnitureStars(map, this.star, shown, group => this.onItemClick(group))
    const news = furniture.getAllRedPointGroup()
    this.stars.moveToClosest(news.length ? news : shown)
    this.showScore()
  }

  override onDestroy(): void {
    // A look that was only tried is undone, however the window closes.
    this.resetFurniture()
    this.stars?.destroy()
    this.map?.showAllUI()
  }

  private slide(node: Node, y: number): void {
    tween(node).delay(slideDelay).to(slideSeconds, { y }, ease.sineOut).start()
  }

  private showScore(): void {
    this.scoreLabel.text = String(FurnitureSkinManager.Instance.getCurrentScore())
  }

  /** Offers the looks of a group. */
  onItemClick(group: RowId): void {
    this.PlayClickAudio()
    this.stars?.choose(group)
    if (group === this.currentGroupId) return
    this.resetFurniture()
    this.currentGroupId = group
    this.stars?.moveTo(group)
    this.refreshSkinScrollView(group)
  }

  /** Shows again what the current group really wears. */
  private resetFurniture(): void {
    if (!this.currentGroupId) return
    const furniture = FurnitureSkinManager.Instance
    furniture.showTempFurniture(furniture.getGroupState(this.currentGroupId)!)
  }

  private refreshSkinScrollView(group: RowId): void {
    const furniture = FurnitureSkinManager.Instance
    const owned = furniture.getGroupHasSkinFurArr(group)
    this.frameView.active = owned.length > 0
    this.heading.text = `给${ConfigManager.Instance.getDataByID('skinGroup', group)?.name ?? '家具'}换个样子`
    const { content } = this.list
    content.destroyChildren()
    const width = pitch * owned.length
    content.setSize(Math.max(width, this.list.node.width), content.height)
    // A row begins at its left end; a short one stands in the middle.
    const left = (content.width - width) / 2
    this.cells = owned.map((id, index) => {
      const node = this.cell.create()
      node.x = left + pitch * (index + 0.5)
      content.addChild(node)
      const cell = node.getComponent(FurnitureCell)!
      cell.show(id, () => {
        this.PlayClickAudio()
        this.selectFurniSkinIcon(id)
      })
      return cell
    })
    const worn = furniture.getGroupState(group)!
    this.list.scrollTo(
      { x: Math.max(0, pitch * (owned.indexOf(worn) + 0.5) - this.list.node.width / 2), y: 0 },
      0,
    )
    this.selectFurniSkinIcon(worn)
    hideUntilLoaded(this.frameView)
  }

  /** Tries a look: the map shows it, and nothing is chosen yet. */
  private selectFurniSkinIcon(id: number): void {
    const furniture = FurnitureSkinManager.Instance
    this.currentSelectFurniId = id
    furniture.showTempFurniture(id)
    furniture.seeFurnitureSkin(id)
    this.refreshChoice()
  }

  private refreshChoice(): void {
    const furniture = FurnitureSkinManager.Instance
    const [tried, worn] = [this.currentSelectFurniId, furniture.getGroupState(this.currentGroupId)!]
    for (const cell of this.cells) cell.refresh(tried, worn)
    this.btn_using.active = tried === worn
    this.btn_choose.active = tried !== worn
    const gain = furniture.scoreOf(tried) - furniture.scoreOf(worn)
    this.gain.active = gain > 0
    this.gainLabel.text = `+${gain}`
  }

  chooseFurnitureClick(): void {
    if (!this.currentSelectFurniId) return
    this.PlayClickAudio()
    // Back to the old look first, so that the map can show the change.
    this.resetFurniture()
    FurnitureSkinManager.Instance.selectFurniture(this.currentSelectFurniId, true)
    EventMonitor.Instance.Dispach(GameEvent.RefreshAborn)
    this.refreshChoice()
    this.showScore()
  }

  onCloseButtonClick(): void {
    if (this.isLeaving) return
    this.isLeaving = true
    this.PlayClickAudio()
    this.resetFurniture()
    this.frameView.active = false
    this.slide(this.topScoreNode, away)
    this.slide(this.backBtn, -away)
    this.scheduleOnce(
      () => UIManager.Instance.DestroyWindow(WindowID.UIFurnitureSkinView),
      slideDelay + slideSeconds,
    )
  }
}
