import { UserManager } from '../../src/data/UserManager'
import { guideEnd } from '../../src/framework/LevelUtils'
import { UIManager } from '../../src/framework/UIManager'
import { WindowID } from '../../src/framework/WindowID'
import type { UINewDialogPanel } from '../../src/guide/story/UINewDialogPanel'

/** A conversation over the town, some lines later. The last line is typed out. */
const talk =
  (id: number, more = 0, answer?: number) =>
  () => {
    UserManager.Instance.getData().lastGuidStepID = guideEnd
    const ui = UIManager.Instance
    ui.ShowWindow(WindowID.UIMapView)
    ui.ShowWindow<UINewDialogPanel>(WindowID.UINewDialogPanel, id, window => {
      for (let taps = 0; taps < 2 * more; taps++) window.OnClickBtnNext()
      window.StopTextShow()
      if (answer !== undefined) window.answerPres[answer]?.onClick()
    })
  }

export const stories = {
  UINewDialogPanel: talk(1201, 1),
  UINewDialogPanel_answers: talk(1201, 2),
  UINewDialogPanel_answered: talk(1201, 2, 0),
  UINewDialogPanel_chat: talk(4101, 7),
}
