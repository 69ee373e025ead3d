import { UserManager } from '../data/UserManager'
import { at, fingerAt } from './drawing'
import { GuideFinger } from './GuideHand'
import type { Guide, Progress } from './shape'
import { node } from './targets'

const energyGuide: Progress = {
  get: () => Number(UserManager.Instance.getExtraData().energyGuide ?? 0),
  set: value => {
    const user = UserManager.Instance
    user.setExtraData({ ...user.getExtraData(), energyGuide: value })
  },
}

/** Points at something that gives energy, and blocks no touches. The caller passes the node. */
export const noFocus: Guide = {
  system: 'noFocus',
  runs: [
    {
      progress: energyGuide,
      end: 1,
      steps: {
        1: {
          text: '双击获取超多体力',
          target: (overlay, param) => node(() => param.node)(overlay, param),
          draw: thing => ({
            finger: fingerAt(at(thing, 0, 10), GuideFinger.Click1),
            bubble: at(thing, 0, 210),
          }),
          endsOnAnyTouch: true,
        },
      },
    },
  ],
}
