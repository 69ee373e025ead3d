import { UserManager } from '../data/UserManager'
import { defineMapEntries } from '../framework/registers/entries'
import { GameEvent } from '../framework/registers/GameEvent'
import { defineRedDot, RedManager } from '../framework/registers/RedManager'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { FurnitureSkinManager } from '../looks/FurnitureSkinManager'
import { PlatAdaptorManager } from '../platform/PlatAdaptorManager'
import { MapManager } from '../world/MapManager'
import { WorldMapManager } from '../world/WorldMapManager'
import { isAlbumOpen } from './photoDots'

// The map's buttons for the settings, for collections and for the other areas of the world.

defineMapEntries('top', 30, () => [
  {
    key: 'settingBtn',
    picture: 'entry/settings',
    open: () => UIManager.Instance.ShowWindow(WindowID.UINewSettingView),
  },
])

const opening = (window: WindowID.UIAtlasView | WindowID.UIPhotoLevel2View) => () => {
  PlatAdaptorManager.Instance.showbannerinter()
  UIManager.Instance.ShowWindow(window)
}

const openBook = () => {
  PlatAdaptorManager.Instance.showbox()
  opening(WindowID.UIAtlasView)()
}

defineMapEntries('bottom', 10, () => {
  if (!UserManager.Instance.checkSystemIsOpen('atlas')) return []
  const isDue = RedManager.Instance.updateRedTag('AtlasRed')
  return [{ key: 'atlasBtn', picture: 'entry/book', text: '图鉴', isDue, open: openBook }]
})

defineMapEntries('bottom', 20, () => {
  if (!isAlbumOpen()) return []
  const isDue = RedManager.Instance.updateRedTag('photoEnter')
  return [
    {
      key: 'photoBtn',
      picture: 'entry/album',
      text: '相册',
      isDue,
      open: opening(WindowID.UIPhotoLevel2View),
    },
  ]
})

defineMapEntries('bottom', 30, () => {
  const furniture = FurnitureSkinManager.Instance
  if (!furniture.getAllShowGroupArr().length) return []
  const isDue = furniture.getAllRedPointGroup().length > 0
  const open = () => UIManager.Instance.ShowWindow(WindowID.UIFurnitureSkinView)
  return [{ key: 'furnitureBtn', picture: 'entry/decorate', text: '装扮', isDue, open }]
})

const worldMapRed = 'worldMapRed'
/** Awards count only once the player can go there. */
const isAwardWaiting = () => {
  const world = WorldMapManager.Instance
  return world.isOpenWorldMapButton() && world.isHaveRedPoint()
}
defineRedDot(worldMapRed, isAwardWaiting, [GameEvent.TaskFinish])

defineMapEntries('bottom', 40, () => {
  if (!UserManager.Instance.checkSystemIsOpen('atlas')) return []
  const isDue = RedManager.Instance.updateRedTag(worldMapRed)
  return [{ key: 'worldMapBtn', picture: 'entry/worldMap', text: '地图', isDue, open: openWorldMap }]
})

function openWorldMap(): void {
  const world = WorldMapManager.Instance
  if (!world.isOpenWorldMapButton()) {
    UIManager.Instance.ShowTips('完成"建造直升机"任务后解锁!')
    return
  }
  PlatAdaptorManager.Instance.showbannerinter()
  const { x, y } = MapManager.Instance.getViewPos()
  const scale = MapManager.Instance.getViewScale()
  world.setAreaIdFromPos({ x: -x / scale, y: -y / scale })
  UIManager.Instance.ShowWindow(WindowID.UICrossingView, {
    preWindows: [WindowID.UIMapView],
    nextWindow: WindowID.UIWorldMapView,
  })
}
