// What this part gives to the house: its counters, red dots, rewards and screens. It imports managers, never views.
import { defineRedDot } from '../framework/RedManager'
import { loadAhead } from '../framework/start'
import { WindowID } from '../framework/WindowID'

defineRedDot('PlayerClubRed', (_, isSeen) => !isSeen)

loadAhead([WindowID.UINewSettingView])
