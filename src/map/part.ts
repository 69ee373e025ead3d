// What this part registers with the rest of the game. It imports managers, never views.
import './mapEntries'
import './rewards'
import { GameEvent } from '../framework/registers/GameEvent'
import { defineRedDot } from '../framework/registers/RedManager'
import { definePreloadedWindows, defineStartStep } from '../framework/registers/start'
import { WindowID } from '../framework/windows/WindowID'
import { defineMapScreen, preloadMap } from './mapScreen'
import { isAlbumDue, isNextPhotoDue } from './photoDots'

defineRedDot('photoEnter', isAlbumDue)
defineRedDot('mergePhotoRed', isNextPhotoDue, [GameEvent.ChangeItem])

defineMapScreen()
definePreloadedWindows([WindowID.UILevelInfoView, WindowID.UINewMapBuildingView], true)
definePreloadedWindows([WindowID.UINewMapLockView])
defineStartStep({
  name: 'map',
  failure: 'PreloadMapRes fail',
  run: preloadMap,
})
