// What this part registers with the rest of the game. It imports managers, never views.
import { defineRedDot } from '../framework/registers/RedManager'
import { definePreloadedWindows } from '../framework/registers/start'
import { WindowID } from '../framework/windows/WindowID'

defineRedDot('PlayerClubRed', (_, isSeen) => !isSeen)

definePreloadedWindows([WindowID.UINewSettingView])
