import { ActivitGuidType } from '../../framework/tables/LevelUtils'
import { UIManager } from '../../framework/windows/UIManager'
import { at, fingerAt } from '../../guide/drawing'
import { GuideFinger } from '../../guide/GuideHand'
import { boardStep, sharedStep } from '../../guide/progress'
import type { Guide } from '../../guide/shape'
import { AnalyticsManager } from '../../platform/AnalyticsManager'
import { propOf } from '../rules/kinds'
import { atOffset, boardCentre, drag, fixed, press, say, showContainerNeeds } from './boardSteps'
import { cell, item, levelPanel, reportedCell } from './targets'

// The skewer stall, and what all boards of activities have in common

const who = 'yule'
const stall = 101
const experience = 310
const timeMachine = 21401
const pot = cell(38)
const end = 10

const reportEnd = (step: number) =>
  AnalyticsManager.Instance.sendEvent('activity_guideEnd', { step, type: 'act' })

export const activity: Guide = {
  system: 'activity',
  board: stall,
  isFestive: true,
  runs: [
    {
      progress: boardStep,
      end,
      canSkip: true,
      calmUntil: 9,
      onEnd: () => reportEnd(end),
      // Players who come back to the stall skip the rest.
      otherCues: [
        {
          at: 'boardShown',
          from: [1, 2, 3, 4, 5, 6, 7, 8, 9],
          first: () => {
            reportEnd(boardStep.get())
            boardStep.set(end)
          },
        },
      ],
      steps: {
        0: say(
          '在这里获取食材，食材投入涮锅，收获美味串串！',
          boardCentre,
          { who, lit: 'board', bubble: fixed(-50, 230) },
          { isFree: true, startsOn: [{ at: 'boardShown' }], tap: { save: 1, show: 1 } },
        ),
        1: say(
          '从购物车里拿出！',
          cell(24),
          { who, lit: 'board', finger: press(), bubble: fixed(-50, 230) },
          { isFree: true, next: { produced: { save: 2, show: 2, report: 'act101_guide1' } } },
        ),
        2: say(
          '拖动合成高级的食材！',
          cell(31),
          { who, lit: 'board', finger: drag(1, 1), bubble: fixed(-50, 230) },
          {
            isFree: true,
            refuses: to => to === 17,
            next: { merged: { save: 3, show: 3, report: 'act101_guide2' } },
          },
        ),
        3: say(
          '拖动合成高级的食材！',
          cell(25),
          { who, lit: 'board', finger: drag(0, -1), bubble: fixed(-50, 230) },
          {
            isFree: true,
            refuses: to => to !== 32,
            next: { merged: { save: 4, show: 4, report: 'act101_guide3' } },
          },
        ),
        4: say(
          '这是禾苒刚买的涮锅！',
          pot,
          { who, lit: [110, 110], bubble: fixed(-50, 230) },
          { isFree: true, next: { itemChosen: { show: 5 } } },
        ),
        5: showContainerNeeds(
          '看看现在需要放什么食材？哦！是娃娃菜！',
          { who, bubble: fixed(0, -200, true) },
          { isFree: true, tap: { save: 6, show: 6 } },
        ),
        6: say(
          '把需要的食材放进涮锅！',
          cell(32),
          { who, lit: 'board', finger: drag(-1, -1), bubble: fixed(-50, 230) },
          {
            isFree: true,
            refuses: () => true,
            next: { filled: { save: 7, show: 7, report: 'act101_guide4' } },
          },
        ),
        7: say(
          '煮好了！快把串串拿出来吧！',
          pot,
          { who, lit: [110, 110], bubble: fixed(-50, 230), touch: () => undefined },
          { isFree: true, next: { merged: 8 }, tap: { save: 8, show: 8 } },
        ),
        8: say(
          '好吃的串串，高级的串串可以起到宣传作用哦！',
          pot,
          { who, lit: 'board', finger: press(), bubble: fixed(-50, 230) },
          { next: { produced: { save: 9, show: 9, report: 'act101_guide5' } } },
        ),
        9: say(
          '接下来请自行探索吧！加油开店赚钱买车哦！',
          boardCentre,
          { who, lit: 'board', bubble: fixed(-50, 230) },
          { isFree: true, tap: { save: end } },
        ),
      },
    },
  ],
}

const lower = -370
/** Above what lies low on the board, and below all else. */
const nearby = (y: number) => (y < lower ? 220 : -220)

export const activityXp: Guide = {
  system: 'activityXp',
  runs: [
    {
      progress: sharedStep(ActivitGuidType.Xp),
      end: 1,
      canSkip: true,
      steps: {
        0: say(
          '点击活动经验可以收集，也可以合成更高等级的经验哦~',
          reportedCell,
          {
            who,
            lit: 'board',
            finger: press(0, 0, GuideFinger.Click1),
            bubble: ({ y }) => ({ x: 0, y: y + nearby(y) }),
            touch: () => undefined,
          },
          {
            isFree: true,
            startsOn: [
              {
                at: 'itemShown',
                isReady: true,
                when: ({ id }) => propOf(id)?.itemGroup === experience,
              },
            ],
            tap: { save: 1, show: 1 },
          },
        ),
        1: say(
          '升级之后就可以获得任务道具咯~',
          levelPanel.middle,
          { who, lit: (_place, overlay) => levelPanel.light(overlay), bubble: atOffset(0, -200, true) },
          { startsOn: [{ at: 'experienceTaken', save: 1 }], tap: {} },
        ),
      },
    },
  ],
}

const tip = () => UIManager.Instance.ShowTips('领取成功！获得的道具已投放至主线棋盘')

export const activityUp: Guide = {
  system: 'activityUp',
  runs: [
    {
      progress: sharedStep(ActivitGuidType.Up),
      end: 2,
      canSkip: true,
      // The rewards went to the main board, where the player may not look for them.
      otherCues: [{ at: 'rewardsTaken', from: 1, first: tip, save: 2 }],
      steps: {
        0: {
          who,
          text: '恭喜升级！快领取道具吧！',
          target: levelPanel.middle,
          draw: (target, overlay) => {
            const [panel, button] = [levelPanel.light(overlay), levelPanel.button(overlay)]
            return {
              hole: panel,
              finger: { ...fingerAt(button, GuideFinger.Click2), button },
              bubble: { ...at(target, 0, -250), isMirrored: true },
              touch: panel,
            }
          },
          startsOn: [{ at: 'actLevelShown', isReady: true }],
          next: { actLevelTaken: { save: 1 } },
          tap: { save: 2 },
        },
      },
    },
  ],
}

export const activityAcc: Guide = {
  system: 'activityAcc',
  board: stall,
  runs: [
    {
      progress: sharedStep(ActivitGuidType.Acc),
      end: 1,
      canSkip: true,
      steps: {
        0: say(
          '哇！你发现了时间机器，在机器附近的道具时间都会变成2倍速哦！',
          item(timeMachine),
          {
            who,
            lit: [110, 110],
            finger: press(),
            bubble: target => ({ ...at(target, 0, nearby(target.y)), isMirrored: true }),
            touch: () => undefined,
          },
          { startsOn: [{ at: 'itemShown', of: timeMachine, isReady: true }], tap: { save: 1 } },
        ),
      },
    },
  ],
}
