import { MergeItemStatus } from '../../framework/tables/LevelUtils'
import { area, at, wholeBoard } from '../../guide/drawing'
import { guideMark } from '../../guide/progress'
import type { Guide } from '../../guide/shape'
import { node, shifted } from '../../guide/targets'
import { MergeManager } from '../MergeManager'
import {
  atOffset,
  boardCentre,
  fixed,
  press,
  say,
  showContainerNeeds,
  takeOut,
  takeOutAndFill,
  wholeBar,
} from './boardSteps'
import { boardScreen, holdingArea, infoBar, item } from './targets'

// Season passes, which play on the main board

/** There is no portrait of this name, so the text stands alone. */
const milkTea = 'naichamei'
const toggleOf = (key: number) => guideMark(107, key)

export const mainLineAct107: Guide = {
  system: 'mainLineAct107',
  board: 0,
  runs: [
    {
      progress: toggleOf(2),
      end: 1,
      canSkip: true,
      steps: {
        2: takeOut('快点击暂存区，取出道具~', holdingArea, milkTea, {
          startsOn: [{ at: 'orderPaid', of: 303123, save: 1 }],
          next: { itemTaken: { of: 35001 } },
        }),
      },
    },
    {
      progress: toggleOf(3),
      end: 1,
      canSkip: true,
      steps: {
        3: say('哇，做出了好可爱的花灯！', item(35202, MergeItemStatus.Activity), {
          who: milkTea,
          finger: press(),
          bubble: ({ y }) => ({ x: -50, y: y > 0 ? y - 200 : y + 200 }),
        }),
        4: showContainerNeeds(
          '花灯上有灯谜？嗯，谜底是什么呢？',
          { who: milkTea, bubble: fixed(-50, 200) },
          { tap: { save: 1 } },
        ),
      },
    },
  ],
}

const dreamMark = (key: number) => guideMark(110, key)
const [flowerpot, rabbit, cauldron] = [39301, 40201, 40401]
/** A flowerpot needs two cells, one above the other. */
const hasRoom = () => (boardScreen()?.getPotEmptyIndex() ?? -1) >= 0

/** Starts a step as the board is shown, if this item is next in the queue. */
const waitsNext = (id: number) => [
  { at: 'boardShown' as const, when: () => MergeManager.Instance.getMergeCache()[0] === id },
]

/** From the left end of the orders to the edge of the screen. */
const strip = () => boardScreen()?.mergeTaskCtrl.mainScrollView.node
const stripWidth = () => 575 - ((strip()?.x ?? 0) + 295.65) + 20
const aboutOrders = (text: string, tap: { save: number } | { show: number }) =>
  say(
    text,
    node(strip),
    {
      lit: ({ x, y }) => ({ x: x + stripWidth() / 2, y, width: stripWidth(), height: strip()?.height ?? 0 }),
      bubble: fixed(0, 200, true),
    },
    { tap },
  )

/** The journey into dreams. */
export const dream: Guide = {
  system: 'dream',
  board: 0,
  runs: [
    {
      progress: dreamMark(1),
      end: 1,
      canSkip: true,
      steps: {
        1: aboutOrders('在梦境旅游活动期间，会出现很多活动任务。', { show: 2 }),
        2: aboutOrders('完成活动任务，可以赚取梦境币哦', { show: 3 }),
        3: aboutOrders('部分活动任务还可以掉落主线建造星星！', { save: 1 }),
      },
    },
    {
      progress: dreamMark(2),
      end: 3,
      canSkip: true,
      steps: {
        4: say(
          '从暂存区拿出合成花盆！',
          holdingArea,
          {
            finger: press(30, 0),
            bubble: atOffset(100, 200),
            touch: target => (hasRoom() ? area(target, 100, 100) : undefined),
          },
          { progress: 0, startsOn: waitsNext(flowerpot), tap: { when: () => !hasRoom(), show: 12 } },
        ),
        5: say(
          '将玫瑰花、荷花、藤蔓、树、蘑菇拖入花盆，可以产生奇妙的变化哦！',
          shifted(item(flowerpot, MergeItemStatus.Flowerpot), 0, -52),
          {
            lit: [110, 214],
            bubble: target => ({ ...at(target, 0, target.y < -370 ? 220 : -220), isMirrored: true }),
            touch: () => undefined,
          },
          { startsOn: [{ at: 'itemShown', of: flowerpot, isReady: true }], tap: { save: 3 } },
        ),
        12: say(
          '位置不够，请空出2个竖着的格子，取出合成花盆！',
          boardCentre,
          { lit: () => wholeBoard, bubble: fixed(0, 200, true) },
          { tap: { save: 3 } },
        ),
      },
    },
    takeOutAndFill(dreamMark(3), 6, {
      id: rabbit,
      startsOn: waitsNext(rabbit),
      says: ['从暂存区拿兔子容器！', '点击兔子容器'],
      wants: showContainerNeeds(
        '拖动投入兔子需要的道具哦！',
        { bubble: fixed(0, 200) },
        { tap: { save: 3 } },
      ),
    }),
    takeOutAndFill(dreamMark(4), 9, {
      id: cauldron,
      state: MergeItemStatus.TrashCan,
      startsOn: waitsNext(cauldron),
      says: ['从暂存区拿炼药锅！', '点击炼药锅'],
      wants: say(
        '投入不要的道具。进度条满后可生产！',
        infoBar,
        { lit: wholeBar, bubble: fixed(0, 159) },
        { tap: { save: 3 } },
      ),
    }),
  ],
}
