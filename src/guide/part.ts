// What this part gives to the house: its counters, red dots, rewards and screens. It imports managers, never views.

import { UserManager } from '../data/UserManager'
import { guideEnd } from '../framework/LevelUtils'
import { onMoment } from '../framework/moments'
import { defineStartStep } from '../framework/start'
import { UIManager } from '../framework/UIManager'
import { WindowID } from '../framework/WindowID'
import { hear } from './script'

defineStartStep({
  name: 'guide',
  failure: 'PreloadGuide fail',
  run(done) {
    if (UserManager.Instance.getGuidStepID() >= guideEnd) done()
    else UIManager.Instance.PreloadWindows([WindowID.UINewGuideView], done)
  },
})

onMoment(hear)
