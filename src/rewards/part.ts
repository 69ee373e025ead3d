// What this part gives to the house: its counters, red dots, rewards and screens. It imports managers, never views.
import './prices'
import './wallets'
import { definePreloadedWindows } from '../framework/registers/start'
import { WindowID } from '../framework/windows/WindowID'

/** Rewards are seen as soon as they are given. */
definePreloadedWindows([WindowID.UINewGetAwardView], true)
