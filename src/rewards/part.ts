// What this part registers with the rest of the game. It imports managers, never views.
import './prices'
import './wallets'
import { definePreloadedWindows } from '../framework/registers/start'
import { WindowID } from '../framework/windows/WindowID'

/** Preloaded for new players, too, so that rewards show without delay. */
definePreloadedWindows([WindowID.UINewGetAwardView], true)
