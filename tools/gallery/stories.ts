import { UserManager } from '../../src/data/UserManager'
import { play } from '../../src/framework/acts/Script'
import { guideEnd } from '../../src/framework/tables/LevelUtils'
import { UIManager } from '../../src/framework/windows/UIManager'
import { WindowID } from '../../src/framework/windows/WindowID'
import type { UINewDialogPanel } from '../../src/guide/story/UINewDialogPanel'
import { storySteps } from '../../src/map/view/mapStory'
import type { UIMapView } from '../../src/map/view/UIMapView'
import { dressed } from './dressed'

/** A conversation over the town, some lines later. The last line is typed out. */
const talk =
  (id: number, more = 0, answer?: number) =>
  () => {
    UserManager.Instance.getData().lastGuidStepID = guideEnd
    const ui = UIManager.Instance
    const talkOn = () => {
      const window = ui.FindWindow<UINewDialogPanel>(WindowID.UINewDialogPanel)
      // Words can't be skipped before the picture of the box around them has loaded.
      if (!window?.node.view.renderable) {
        ui.scheduleOnce(talkOn, 0.1)
        return
      }
      for (let taps = 0; taps < 2 * more; taps++) window.OnClickBtnNext()
      window.StopTextShow()
      if (answer !== undefined) window.answerPres[answer]?.onClick()
    }
    ui.ShowWindow<UIMapView>(WindowID.UIMapView, undefined, map => play([1, storySteps(map.camera, id)]))
    talkOn()
  }

export const stories = {
  UINewDialogPanel_dressed: dressed(talk(101, 4)),
  UINewGuideView_heroine: dressed(() =>
    UIManager.Instance.ShowWindow(WindowID.UINewGuideView, { system: 'shop', step: 2 }),
  ),
  UINewDialogPanel: talk(1201, 1),
  UINewDialogPanel_answers: talk(1201, 2),
  UINewDialogPanel_answered: talk(1201, 2, 0),
  UINewDialogPanel_chat: talk(4101, 7),
}
