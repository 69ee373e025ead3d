// What this part gives to the house: its counters, red dots, rewards and screens. It imports managers, never views.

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
    // Its layout is part of the game's script, and its pictures may come while the player looks at the town.
    if (UserManager.Instance.getGuidStepID() < guideEnd) {
      UIManager.Instance.PreloadWindows([WindowID.UINewGuideView])
    }
    done()
  },
})

onMoment(advanceGuides)
