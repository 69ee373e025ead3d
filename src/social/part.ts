// What this part gives to the house: its counters, red dots, rewards and screens. It imports managers, never views.
import './rewards'
import { defineScreen } from '../framework/screens'
import { UIManager } from '../framework/UIManager'
import { WindowID } from '../framework/WindowID'
import { RankManager } from './RankManager'

defineScreen(WindowID.UIRankView, {
  prepare({ rankId }, done) {
    if (!rankId) return done()
    RankManager.Instance.preloadRankUI(rankId, () => {
      done()
      // Until the window has its own answer.
      UIManager.Instance.ShowLoading()
    })
  },
})
