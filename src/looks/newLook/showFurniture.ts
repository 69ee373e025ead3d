import { log } from '../../framework/log'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { WorldMapManager } from '../../world/WorldMapManager'
import { FurnitureSkinManager } from '../FurnitureSkinManager'

/** From these screens the curtain leads to the map. */
const screens = [
  WindowID.UIMergeView,
  WindowID.UIMLAView,
  WindowID.UIMergeIntegralActivityView,
  WindowID.UIRankView,
]

/** Takes the player to the map where new furniture stands, which then changes before their eyes. */
export function showFurniture(ids: number[]): void {
  const [ui, world] = [UIManager.Instance, WorldMapManager.Instance]
  const isOpen = (id: WindowID) => !!ui.FindWindow(id)?.isOpen
  const current = world.getCurrentMapId()
  const map = FurnitureSkinManager.Instance.getSkinWorldMapId(ids[0]!) ?? current
  const area = world.getWorldMapFirstArea(map)?.id
  const isElsewhere = map !== current
  if (isElsewhere && !area) {
    log.error('地图区域不存在', map)
    return
  }
  if (isOpen(WindowID.UIActiveShopView)) ui.DestroyWindow(WindowID.UIActiveShopView)
  const screen = screens.find(isOpen)
  if (isOpen(WindowID.UIMapView)) {
    if (isElsewhere) world.toWorldArea(area!, [WindowID.UIMapView], 0, 1)
    else EventMonitor.Instance.Dispach(GameEvent.RefreshAborn)
  } else if (screen) {
    if (isElsewhere) world.setCurrentArea(area!)
    ui.ShowWindow(WindowID.UICrossingView, {
      refreshAborn: 1,
      preWindows: [screen],
      isPreloadMapFile: isElsewhere,
      nextWindow: WindowID.UIMapView,
    })
  } else {
    for (const id of ids) FurnitureSkinManager.Instance.selectFurniture(id)
  }
}
