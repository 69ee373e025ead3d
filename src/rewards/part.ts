// What this part gives to the house: its counters, red dots, rewards and screens. It imports managers, never views.
import './prices'
import './wallets'
import { defineStartStep } from '../framework/start'
import { UIManager } from '../framework/UIManager'
import { WindowID } from '../framework/WindowID'

defineStartStep({
  name: 'awards',
  failure: 'PreloadAwards fail',
  /** Rewards are seen as soon as they are given, but the start doesn't wait for that. */
  run(done) {
    UIManager.Instance.PreloadWindows([WindowID.UINewGetAwardView])
    done()
  },
})
