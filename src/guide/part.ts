// What this part registers with the rest of the game. It imports managers, never views.

import { UserManager } from '../data/UserManager'
import { onMoment } from '../framework/registers/moments'
import { defineStartStep } from '../framework/registers/start'
import { guideEnd } from '../framework/tables/LevelUtils'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { advanceGuides } from './script'

defineStartStep({
  name: 'guide',
  failure: 'PreloadGuide fail',
  run(done) {
    // The layout comes with the game's code, and the pictures may load while the player looks at the town.
    if (UserManager.Instance.getGuidStepID() < guideEnd) {
      UIManager.Instance.PreloadWindows([WindowID.UINewGuideView])
    }
    done()
  },
})

onMoment(advanceGuides)
