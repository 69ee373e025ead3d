// What this part gives to the house: its counters, red dots, rewards and screens. It imports managers, never views.
import './rewards'
import { defineRedDot } from '../framework/RedManager'
import { defineScreen } from '../framework/screens'
import { UIManager } from '../framework/UIManager'
import { WindowID } from '../framework/WindowID'
import { MailManager } from './mail/MailManager'
import { RankManager } from './RankManager'

defineRedDot('MailRed', () => MailManager.Instance.checkMailData())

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
