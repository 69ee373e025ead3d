import { assets } from '../../src/engine/assets/assets'
import { Component } from '../../src/engine/Component'
import { touches } from '../../src/engine/input/touches'
import type { Prefab } from '../../src/engine/jsx/build'
import type { Node } from '../../src/engine/Node'
import { stopTweens } from '../../src/engine/Tween'
import type { Button } from '../../src/engine/widgets/Button'
import { Label } from '../../src/engine/widgets/Label'
import { ScrollView } from '../../src/engine/widgets/ScrollView'
import { EventMonitor } from '../../src/framework/registers/EventMonitor'
import { GameEvent } from '../../src/framework/registers/GameEvent'
import { ConfigManager } from '../../src/framework/tables/ConfigManager'
import { host } from '../../src/host/Host'
import { item } from '../../src/map/scene/item'
import { MapDrifing } from '../../src/map/scene/MapDrifing'
import { MapMoving } from '../../src/map/scene/MapMoving'
import { MapSpriteCloud } from '../../src/map/scene/MapSpriteCloud'
import { TaskRowType } from '../../src/tasks/taskRows'
import { MapManager } from '../../src/world/MapManager'
import type { MapLayoutData } from '../../src/world/mapData'
import { layoutOf, MapPathItem, startListOf } from './exportMap'

/** The tables and files of each map. */
const files = [
  { table: 'mapVemo', layout: 'vemoMapData.json', start: 'vemoOPList.json' },
  { table: 'mapSky', layout: 'tkdMapData.json', start: 'tkdOPList.json' },
] as const

const pinchGapMs = 20
const scalePerUnit = 0.001

/** Shows a whole map with the points where people walk, writes its files, and compares it with the tables. */
export class testMain extends Component {
  content!: Node
  selectNode!: Node
  pointPrefab!: Prefab
  /** Counts from 0. */
  mapFileId = 0
  mapNode: Node | null = null
  mainScrollView!: ScrollView
  contentSize = 0
  viewScaleRange: [number, number] = [0.2, 2]
  scaleChangeDate = 0
  /** The order of the last thing that was written; it only grows. */
  mapZOrder = 0

  override onLoad(): void {
    this.mainScrollView = this.content.parent!.getComponent(ScrollView)!
  }

  onClickMapFileBtn({ node }: Button): void {
    this.selectNode.active = false
    this.loadMapFiles(Number(node.name))
  }

  async loadMapFiles(index: number): Promise<void> {
    this.mapFileId = index
    await assets.loadBundle('configs')
    await new Promise(done => ConfigManager.Instance.preload(done))
    const manager = MapManager.Instance
    // Resets the map to what a new player finds.
    await new Promise<void>(done => manager.clearProp(done))
    const map = await new Promise<Node>(done => manager.loadMapTemp(done, index + 1))
    this.mapNode = map
    this.content.addChild(map)
    this.showPaths(manager.getMapJson()!)
    for (const cloud of map.child('cloud')!.children) {
      cloud.active = true
      cloud.opacity = 110
    }
    this.holdStill(map)
    this.registerScale()
  }

  /** What drifts must be written at its own place, not where it happens to be by now. */
  private holdStill(map: Node): void {
    for (const one of map.getComponentsInChildren(MapDrifing)) one.enabled = false
    // These would be enabled again when they come into view.
    for (const one of map.getComponentsInChildren(MapMoving)) one.destroy()
    for (const { node, originX } of map.getComponentsInChildren(MapSpriteCloud)) {
      stopTweens(node)
      node.x = originX
    }
  }

  private showPaths({ mapPath }: MapLayoutData): void {
    const path = this.mapNode!.child('path')!
    path.name = 'mapPath'
    for (const { i, x, y, r = '', m = '', isPassed } of mapPath.mapPathItem) {
      const point = this.pointPrefab.create()
      point.setPosition(x, y)
      Object.assign(point.addComponent(MapPathItem), { numberIndex: i, recordNode: r, moveType: m, isPassed })
      point.getComponentInChildren(Label)!.text = String(i)
      path.addChild(point)
    }
    this.mapNode!.addChild(path, Number.MAX_SAFE_INTEGER)
  }

  // Zoom

  registerScale(): void {
    this.mapNode!.scale = 1
    this.mapNode!.setPosition(0, 0)
    this.contentSize = this.mapNode!.width
    this.content.setSize(this.contentSize, this.contentSize)
    this.setChangeScaleEvent(change => this.changeMapScale(change))
    this.report()
  }

  setChangeScaleEvent(change: (by: number) => void): void {
    const { mainScrollView: list } = this
    let last = 0
    const onTouch = () => {
      const [first, second] = touches.on(list.node)
      list.enabled = !second
      if (!first || !second) {
        last = 0
        this.report()
        return
      }
      const distance = Math.hypot(first.x - second.x, first.y - second.y)
      if (last && host.now() - this.scaleChangeDate <= pinchGapMs) return
      this.scaleChangeDate = host.now()
      if (last) change((distance - last) * scalePerUnit)
      last = distance
    }
    for (const type of ['touchstart', 'touchmove', 'touchend', 'touchcancel'] as const) {
      list.node.on(type, onTouch, this, true)
    }
    list.onWheel = delta => change(-delta * scalePerUnit)
    list.on('scroll-ended', () => this.report(), this)
  }

  changeMapScale(by: number): boolean {
    const [min, max] = this.viewScaleRange
    const scale = Math.round((this.mapNode!.scale + by) * 100) / 100
    if ((scale < min && by < 0) || (scale > max && by > 0)) return false
    return this.setMapScale(scale)
  }

  /** Zooms around the middle of the view. Returns false if the map would no longer fill it. */
  setMapScale(scale: number): boolean {
    const { content, mapNode, contentSize, mainScrollView } = this
    const { width, height } = mainScrollView.node
    if (contentSize * scale < Math.max(width, height)) return false
    const growth = scale / mapNode!.scale
    content.setSize(contentSize * scale, contentSize * scale)
    mapNode!.scale = scale
    content.setPosition(content.x * growth, content.y * growth)
    this.report()
    return true
  }

  /** Tells the map what is in view, so that it loads those pictures. */
  private report(): void {
    MapManager.Instance.setViewScale(this.mapNode!.scale)
    EventMonitor.Instance.Dispach(GameEvent.ViewChangePos)
    EventMonitor.Instance.Dispach(GameEvent.ViewChangeScale, this.mapNode!.scale)
  }

  // Files

  calcMapData(): MapLayoutData {
    const { data, order } = layoutOf(this.mapNode!, this.mapZOrder)
    this.mapZOrder = order
    console.log(data)
    return data
  }

  clacOriginData(): string[] {
    const names = startListOf(this.mapNode!)
    console.log(names)
    return names
  }

  exportBtnClick(): void {
    this.saveJSON(this.calcMapData())
    console.log('导出成功')
  }

  exportOriginBtnClick(): void {
    this.saveJSON(JSON.stringify(this.clacOriginData()), files[this.mapFileId]!.start)
    console.log('导出成功')
  }

  saveJSON(data: object | string | null, name: string = files[this.mapFileId]!.layout): void {
    if (!data) {
      alert('保存的数据为空')
      return
    }
    const text = typeof data === 'string' ? data : JSON.stringify(data, undefined, 4)
    const link = document.createElement('a')
    link.href = URL.createObjectURL(new Blob([`\uFEFF${text}`], { type: 'text/json' }))
    link.download = name
    link.click()
    URL.revokeObjectURL(link.href)
  }

  // Checks

  checkConfigBtnClick(): void {
    const rows = ConfigManager.Instance.getDataList(files[this.mapFileId]!.table)
    console.log('配置文件：', rows)
    const left = Object.values(rows ?? {}).map(({ itemId }) => String(itemId))
    console.log('propIdLsit：', [...left])
    for (const { node } of this.mapNode!.getComponentsInChildren(item)) {
      const index = left.indexOf(node.name)
      if (index < 0) console.error('配置表未配置：', node.name)
      else left.splice(index, 1)
    }
    if (left.length) console.error('未加prop组件:', left)
  }

  checkTask(): void {
    const config = ConfigManager.Instance
    for (const { id, type, itemList } of config.getDataByLimit('task', () => true)) {
      if (Number(type) === TaskRowType.BuildByTicket) continue
      for (const [prop, count] of itemList) {
        if (!config.getDataByID('prop', prop)) console.error('配置错误1:', id)
        if (!(count > 0)) console.error('配置错误2:', id)
      }
    }
    console.log('检查完成')
  }

  saveBtnClick(): void {
    console.log('保存成功')
  }

  clearBtnClick(): void {
    localStorage.removeItem('vemo_editor')
    console.log('清除成功')
  }
}
