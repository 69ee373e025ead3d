import { ease } from '../../engine/ease'
import type { Node } from '../../engine/Node'
import { screen } from '../../engine/screen'
import { tween } from '../../engine/Tween'
import { ScrollView } from '../../engine/widgets/ScrollView'
import { showTopBar } from '../../framework/windows/topBar'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { WorldMapManager } from '../../world/WorldMapManager'
import { Helicopter } from '../scene/Helicopter'
import { WorldMapItem } from './WorldMapItem'

/** How high the helicopter hovers above an area: below the name of the next one. */
const hoverHeight = 55
/** On shorter screens the title makes room for the highest islands. */
const roomy = 1620

/** All areas of the world. The helicopter takes players to those that are open. */
export class UIWorldMapView extends UIBase {
  mapAreasNode!: Node
  helicopter!: Node
  scrollView!: Node
  content!: Node
  title!: Node
  /** On the way to another area, no other one can be chosen. */
  onAnimation = false

  override onLoad(): void {
    this.UIType = UIType.Window
  }

  override onDestroy(): void {
    showTopBar(true)
  }

  override Show(): void {
    super.Show()
    showTopBar(false)
    this.initUI()
    this.helicopterAni()
  }

  get items(): WorldMapItem[] {
    return this.mapAreasNode.getComponentsInChildren(WorldMapItem)
  }

  initUI(): void {
    const current = WorldMapManager.Instance.getCurrentWorldAreaId()
    for (const item of this.items) {
      item.initItem()
      item.addClickCallback(one => this.clickItem(one))
      if (item.id === current) this.helicopter.setPosition(item.node.x, item.node.y + hoverHeight)
    }
    // The window has the size of the screen only in the next frame.
    this.scheduleOnce(() => this.onOrientationChange())
  }

  /** Brings the area where the player is into sight, and puts the title beside the islands. */
  override onOrientationChange(): void {
    const isLow = screen.height < roomy
    this.title.x = isLow ? -150 : 0
    this.title.scale = isLow ? 0.8 : 1
    const { content, helicopter } = this
    const share = (helicopter.y - hoverHeight + content.height / 2) / content.height
    this.scrollView.getComponent(ScrollView)!.scrollToAnchor({ y: share }, 0.1)
  }

  helicopterAni(): void {
    const body = this.helicopter.child('helicopter')!
    const rotor = body.getComponentInChildren(Helicopter)!
    rotor.showCrew(true)
    rotor.showFastRotate()
    tween(body).to(0.8, { y: 8 }, ease.sineInOut).to(0.8, { y: 0 }, ease.sineInOut).repeat().start()
  }

  clickItem(item: WorldMapItem): void {
    if (this.onAnimation) return
    this.moveToItem(item, () => WorldMapManager.Instance.toWorldArea(item.id))
  }

  moveToItem({ id, node }: WorldMapItem, then: () => void): void {
    if (id === WorldMapManager.Instance.getCurrentWorldAreaId()) {
      then()
      return
    }
    this.onAnimation = true
    // Turns the helicopter to where it flies.
    this.helicopter.scaleX = node.x > this.helicopter.x ? -1 : 1
    tween(this.helicopter)
      .to(1, { x: node.x, y: node.y + hoverHeight }, ease.sineInOut)
      .call(then)
      .start()
  }

  backMap(): void {
    this.PlayClickAudio()
    UIManager.Instance.ShowWindow(WindowID.UICrossingView, {
      preWindows: [WindowID.UIWorldMapView],
      nextWindow: WindowID.UIMapView,
    })
  }
}
