import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { area } from '../../guide/drawing'
import { GuideFinger } from '../../guide/GuideHand'
import { GuideManager } from '../../guide/GuideManager'
import type { Cue, Guide, GuideStep, Progress } from '../../guide/shape'
import { findOpenWindow, node, type Target } from '../../guide/targets'
import { AnalyticsManager } from '../../platform/AnalyticsManager'
import { MergeManager } from '../MergeManager'
import type { UIMergeView } from '../screen/UIMergeView'
import { boardCentre, fixed, press, say } from './boardSteps'

// Guides through the shop and the warehouse of the main board. Nothing starts them yet.

/** Nothing of them is saved. */
const unsaved: Progress = { get: () => 0, set: () => {} }
const report = (step: string) => AnalyticsManager.Instance.sendNewUserEvent('new', { step })
const isRunning = (system: string) => () => GuideManager.Instance.curGuideState === system
const merge = () => findOpenWindow<UIMergeView>(WindowID.UIMergeView)

type Bubble = Parameters<typeof say>[2]['bubble']
/** A text that a tap anywhere continues. */
const tell = (text: string, who: string, bubble: Bubble, tap: GuideStep['tap']) =>
  say(text, boardCentre, { who, lit: target => area(target, 0, 0), bubble }, { tap })
const closeButton = (id: WindowID): Target =>
  node(() => UIManager.Instance.FindWindow(id)?.node.child('uiNode')?.child('btnClose'))
const closeIt = (id: WindowID, who: string, bubble: Bubble) =>
  say('点击这里关闭', closeButton(id), {
    who,
    lit: [110, 110],
    finger: press(-50, -10, GuideFinger.Click2),
    bubble,
  })

const right: Bubble = fixed(85, 230, true)
const left: Bubble = fixed(-85, 230)
const shopStep = (step: GuideStep, also?: string): GuideStep => ({
  ...step,
  prepare: () => {
    report('shopStart')
    if (also) report(also)
  },
})
const goesOn = (system: string, at: Cue['at'], show: number): Cue => ({ at, when: isRunning(system), show })

export const shop: Guide = {
  system: 'shop',
  board: 0,
  runs: [
    {
      progress: unsaved,
      end: 0,
      canSkip: true,
      onEnd: isSkipped => report(isSkipped ? 'shopSkip' : 'shopEnd'),
      otherCues: [goesOn('shop', 'itemWaits', 5), goesOn('shop', 'shopLeft', 7)],
      steps: {
        0: shopStep(
          tell('小糖，咱家附近的<color=red>【商店】</color>开了，\n去逛逛看吧', 'mama', right, { show: 1 }),
        ),
        1: shopStep(tell('商店？正好，我想去买点东西！', 'normal', left, { show: 2 })),
        2: shopStep(tell('商店在哪呢？', 'doubt', left, { show: 3 })),
        3: shopStep(
          say(
            '在这里~',
            node(() => merge()?.shopBtn.node),
            {
              who: 'mama',
              lit: [97, 97],
              finger: press(0, 40, GuideFinger.Click1),
              bubble: right,
            },
          ),
        ),
        4: shopStep(
          say('点击免费按钮领取', () => ({ x: -85, y: -385 }), {
            who: 'mama',
            lit: () => ({ x: -80, y: -330, width: 160, height: 260 }),
            finger: press(0, 0, GuideFinger.Click1),
            bubble: fixed(80, 0, true),
          }),
        ),
        5: shopStep(
          say(
            '商店每天都有可以免费领的物品，记得来薅羊毛啊',
            () => ({ x: 0, y: -310 }),
            { who: 'mama', lit: [350, 310], bubble: fixed(85, 0, true) },
            { tap: { show: 6 } },
          ),
          'shopFinish',
        ),
        6: shopStep(closeIt(WindowID.UINewShopPanelView, 'mama', fixed(-50, 150))),
        7: shopStep(tell('如果以后缺东西了，记得去商店买点', 'mama', right, { show: 8 })),
        8: shopStep(tell('商店什么都有，你就自力更生吧，就别轻易来打扰我啦', 'mama', right, { show: 9 })),
        9: shopStep(tell('你这......我到底是不是你亲生的啊', 'doubt', left, { show: 10 })),
        10: shopStep(tell('走吧，继续干活吧', 'mama', right, { save: 0 })),
      },
    },
  ],
}

const strip = () => merge()?.mergeDepotCtrl
/** Without anything to store, there is nothing to explain. */
const plainItem: Target = () => {
  const { mergeMain } = MergeManager.Instance.getData()
  const hasAny = mergeMain.some(item => item && !item.state && !item.storgeTime)
  return hasAny ? { x: 0, y: 0 } : undefined
}

export const depot: Guide = {
  system: 'depot',
  board: 0,
  runs: [
    {
      progress: unsaved,
      end: 0,
      canSkip: true,
      onEnd: isSkipped => report(isSkipped ? 'depotSkip' : 'depotEnd'),
      otherCues: [
        { ...goesOn('depot', 'depotShown', 6), play: 0.1 },
        goesOn('depot', 'depotTaken', 7),
        goesOn('depot', 'depotLeft', 8),
      ],
      steps: {
        0: say(
          '有时候位置不够用，怎么办啊',
          plainItem,
          { who: 'doubt', lit: target => area(target, 0, 0), bubble: fixed(-50, 200) },
          { tap: { show: 1 } },
        ),
        1: tell('诶？这里是仓库吗？', 'doubt', fixed(-50, 200), { show: 2 }),
        2: say(
          '往里面存东西，试试看',
          node(() => strip()?.node.children[0]),
          {
            lit: ({ x, y }) => {
              const { width = 0, height = 0 } = strip()?.node.children[0] ?? {}
              return { x: x - width / 2, y, width, height }
            },
            bubble: fixed(-50, 200, true),
          },
          { tap: { show: 3 } },
        ),
        4: tell('成功放进去了！', 'normal', fixed(100, -400, true), { show: 5 }),
        5: say(
          '点击进入仓库',
          node(() => strip()?.depotBtn),
          {
            lit: target => area(target, strip()?.depotBtn.width ?? 0, strip()?.depotBtn.height ?? 0),
            finger: press(0, 0, GuideFinger.Click1),
            bubble: fixed(-50, -200, true),
          },
        ),
        6: say('点击取出物品', () => ({ x: -208, y: 255 }), {
          lit: [130, 130],
          finger: press(50, -10, GuideFinger.Click2),
          bubble: fixed(-50, 0, true),
        }),
        7: closeIt(WindowID.UIMergeDepotView, 'normal', fixed(-50, 150, true)),
        8: tell('而且还能用金币拓展仓库格子！', 'normal', fixed(100, 255, true), { show: 9 }),
        9: tell('这下就不用担心位置不够啦', 'normal', fixed(100, 255, true), { save: 0 }),
      },
    },
  ],
}
