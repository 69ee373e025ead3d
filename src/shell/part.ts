// What this part gives to the house: its counters, red dots, rewards and screens. It imports managers, never views.
import { defineRedDot } from '../framework/registers/RedManager'
import { definePreloadedWindows } from '../framework/registers/start'
import { WindowID } from '../framework/windows/WindowID'

defineRedDot('PlayerClubRed', (_, isSeen) => !isSeen)

definePreloadedWindows([WindowID.UINewSettingView])
