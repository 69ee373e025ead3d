import type { Step } from '../../framework/acts/Script'
import { MergeItemStatus } from '../../framework/tables/LevelUtils'
import { boardStep, finished, guideMark } from '../../guide/progress'
import type { Guide, GuideStep } from '../../guide/shape'
import { isTalkQueued, talk } from '../../guide/story/talk'
import type { Target } from '../../guide/targets'
import {
  above,
  aboveOrBelow,
  atOffset,
  boardCentre,
  drag,
  dragTo,
  fixed,
  handIn,
  press,
  rewardsSeen,
  say,
  showContainerNeeds,
  takeOut,
  takeOutAndFill,
} from './boardSteps'
import { cell, holdingArea, item } from './targets'

// The boards of festivals

/** Starts a step as the board is shown, even for those who come back to it. */
const opening = (from = 0) => [{ at: 'boardShown' as const, from }]
/** The same for the first step. On the first visit, a conversation introduces the festival. */
const welcome = (activity: number, talkId: number) => {
  const told = guideMark(activity, 20)
  const first: Step = { decide: () => (told.get() ? [] : [talk(talkId), () => told.set(1)]) }
  return [{ at: 'boardShown' as const, from: 0, when: () => !isTalkQueued(talkId), first }]
}
/**
 * `waits` starts a step when an item comes to the holding area, as soon as the player has closed the rewards.
 * `seen` starts one when an item comes onto the board.
 */
const waits = (of: number) => [{ at: 'itemWaits' as const, of, play: rewardsSeen }]
const seen = (of: number) => [{ at: 'itemShown' as const, of, isReady: true }]
/** Starts when an item comes onto the board, and lasts until the player selects it. */
const untilChosen = (of: number, show: number) => ({
  progress: 0,
  startsOn: seen(of),
  next: { itemChosen: { of, show } },
})

const container = (id: number) => item(id, MergeItemStatus.Activity)
const handsIn = (who?: string) => ({ who, bubble: atOffset(100, -200, true) })

// Christmas

const captain = 'guchangfeng'
const gift = (text: string, id: number, from: number) =>
  takeOut(text, holdingArea, captain, {
    // Earlier steps count, too: the order that brings it may be unfinished, or the last text was cut off.
    startsOn: waits(id).map(cue => ({ ...cue, from: [from - 3, from - 2, from - 1, from], save: from })),
    next: { itemTaken: { of: id, save: from + 1, show: from + 1 } },
  })
const listOf = (text: string, show: number) =>
  showContainerNeeds(text, { who: captain, bubble: fixed(-50, 0) }, { tap: { show } })
const closing = (text: string, save: number) =>
  say(
    text,
    boardCentre,
    { who: captain, lit: 'board', bubble: fixed(-50, 0) },
    { isFree: true, tap: { save } },
  )

export const christmas: Guide = {
  system: 'christmasActivity',
  board: 201,
  isFestive: true,
  runs: [
    {
      progress: boardStep,
      end: 5,
      canSkip: true,
      steps: {
        1: say(
          '雪人会生产毛线、圣诞树、糖果等道具。',
          cell(3),
          { who: captain, finger: press(), bubble: fixed(-50, 130) },
          { isFree: true, progress: 0, startsOn: welcome(201, 9101), next: { produced: 2 } },
        ),
        2: say(
          '2个一样的道具，可以合成更高级的道具。',
          cell(10),
          { who: captain, finger: drag(-1, 0, false), bubble: fixed(-50, 0) },
          { isFree: true, startsOn: opening(2), refuses: to => to === 2, next: { merged: 3 } },
        ),
        3: say(
          '2个一样的道具，可以合成更高级的道具。',
          cell(9),
          { who: captain, finger: drag(2, 0, false), bubble: fixed(-50, 0) },
          { isFree: true, startsOn: opening(3), next: { merged: { save: 4 } } },
        ),
        4: handIn('合成出来任务所需的道具，可以交任务获得积分。', 211301, handsIn(captain), {
          startsOn: [{ at: 'orderShown', of: 211301, from: 4, isReady: true }],
          next: { orderPaid: { of: 211301, save: 5 } },
        }),
      },
    },
    {
      progress: boardStep,
      end: 9,
      canSkip: true,
      steps: {
        5: gift('点击可以取出暂存区内的道具。', 32401, 5),
        6: say(
          '圣诞袜需要投入道具才能装满',
          container(32401),
          { who: captain, finger: press(), bubble: fixed(-50, 0) },
          { next: { itemChosen: 7 } },
        ),
        7: listOf('嗯。圣诞袜需要投入圣诞帽lv6和圣诞树lv4.', 8),
        8: closing('合成圣诞袜需要的道具，投进去看看吧。', 9),
      },
    },
    {
      progress: boardStep,
      end: 13,
      canSkip: true,
      steps: {
        9: gift('点击可以取出暂存区内的道具。', 32501, 9),
        10: say(
          '礼物盒需要投入道具才能装满',
          container(32501),
          { who: captain, bubble: fixed(-50, 0) },
          { next: { itemChosen: 11 } },
        ),
        11: listOf('嗯。礼物盒需要投入糖果lv5和圣诞树lv4', 12),
        12: closing('合成礼物盒需要的道具，投进去看看吧。', 13),
      },
    },
  ],
}

// New Year

const mother = 'mama'
const newYearRun = (progress: ReturnType<typeof finished>, steps: Record<number, GuideStep>) => ({
  progress,
  end: 1,
  canSkip: true,
  steps: Object.fromEntries(Object.entries(steps).map(([step, row]) => [step, { progress: 0, ...row }])),
})

export const newYear: Guide = {
  system: 'newYearActivity',
  board: 202,
  runs: [
    newYearRun(finished(0), {
      0: say(
        '宝贝女儿要准备年夜饭啦~点击这里取出食材吧~',
        item(33401),
        { who: mother, finger: press(), bubble: fixed(0, 100) },
        { startsOn: welcome(202, 9201), next: { produced: { save: 1 } } },
      ),
    }),
    newYearRun(finished(1), {
      1: handIn('提交物品完成任务，可以获得元宝~', 214011, handsIn(mother), {
        startsOn: [{ at: 'orderShown', of: 214011, isReady: true }],
        next: { orderPaid: { of: 214011, save: 1 } },
      }),
    }),
    newYearRun(finished(2), {
      2: takeOut('年夜饭要包饺子，妈妈把家里切菜的砧板传承给你~', holdingArea, mother, {
        startsOn: waits(33805),
        next: { itemTaken: { of: 33805, save: 1 } },
      }),
    }),
    newYearRun(finished(3, 4), {
      3: say(
        '面团发酵好啦，这团面要包成什么馅的饺子呢？',
        container(33506),
        { who: mother, finger: press(), bubble: aboveOrBelow(200) },
        untilChosen(33506, 4),
      ),
      4: showContainerNeeds(
        '需要一个韭菜鸡蛋馅！记得用妈妈给的砧板剁菜和肉噢~',
        { who: mother, bubble: fixed(0, 200) },
        { startsOn: [{ at: 'itemUsed', of: 33506 }], tap: { save: 1 } },
      ),
    }),
    newYearRun(finished(5), {
      5: takeOut('财神送福到！宝贝真棒，加油完成任务吧，奖励在积分商城等你哟~~', holdingArea, mother, {
        startsOn: waits(34401),
        next: { itemTaken: { of: 34401, save: 1 } },
      }),
    }),
  ],
}

// Valentine's day

/** What a container wants, which ends the run. */
const explain = (text: string, save: number, startsOn?: GuideStep['startsOn']) =>
  showContainerNeeds(text, { bubble: fixed(0, 200) }, { startsOn, tap: { save } })
const choose = (text: string, target: Target, rest: Partial<GuideStep>, up = -200) =>
  say(text, target, { finger: press(), bubble: above(up) }, rest)
/** A part merges into the cobweb above or beside it, which frees the next one. */
const shop = (id: number, step: number, look: Parameters<typeof say>[2]) =>
  say(
    '先去采购一点原料~',
    item(id),
    { lit: 'board', ...look },
    { startsOn: opening(step), next: { merged: step + 1 } },
  )
const first = guideMark(203, 1)

export const valentine: Guide = {
  system: 'valentineActivity',
  board: 203,
  runs: [
    {
      progress: first,
      end: 7,
      canSkip: true,
      steps: {
        1: choose('情人节要到了，做点什么好呢？', item(35601), {
          progress: 0,
          startsOn: welcome(203, 9301),
          next: { produced: 2 },
        }),
        2: shop(35701, 2, { finger: drag(0, 1), bubble: fixed(-50, 230) }),
        3: shop(35702, 3, { finger: drag(0, 1), bubble: fixed(-50, 250) }),
        4: shop(35703, 4, { finger: drag(1, 0), bubble: fixed(-50, -50) }),
        5: shop(35704, 5, { finger: drag(0, 1), bubble: fixed(-50, -50) }),
        6: choose('取出新鲜水果！', item(35705), { startsOn: opening(6), next: { produced: { save: 7 } } }),
      },
    },
    {
      progress: guideMark(203, 2),
      end: 1,
      canSkip: true,
      steps: {
        7: choose('做什么味道的甜品呢？', container(36801), {
          progress: 0,
          startsOn: [{ at: 'produced', when: () => first.get() === 7 }],
          next: { itemChosen: { of: 36801, show: 8 } },
        }),
        8: explain('把草莓放进烤箱吧~', 1),
      },
    },
    {
      progress: guideMark(203, 3),
      end: 1,
      canSkip: true,
      steps: {
        9: choose('一个精致的玻璃盏~放点什么东西好呢？', container(36201), untilChosen(36201, 10), 200),
        10: explain('将玫瑰种进去吧！', 1, [{ at: 'itemUsed', of: 36201 }]),
      },
    },
  ],
}

// Spring

const springGift = (
  key: number,
  first: number,
  id: number,
  [take, look, fill]: [string, string, string],
  down?: number,
) =>
  takeOutAndFill(guideMark(204, key), first, {
    id,
    startsOn: waits(id),
    says: [take, look],
    who: 'doubt',
    down,
    wants: explain(fill, 3),
  })

export const springSong: Guide = {
  system: 'springSong',
  board: 204,
  runs: [
    {
      progress: guideMark(204, 1),
      end: 4,
      canSkip: true,
      steps: {
        0: choose('春日小店营业啦！！', item(37201), { startsOn: welcome(204, 9401), next: { produced: 1 } }),
        1: say(
          '合成可以得到高等级的果核',
          cell(10),
          { finger: drag(-1, 0), bubble: above(-200) },
          { startsOn: opening(1), next: { merged: 2 } },
        ),
        2: say(
          '合成可以得到高等级的果核',
          cell(9),
          { finger: drag(0, 1), bubble: above(-200) },
          { startsOn: opening(2), next: { merged: { save: 3 } } },
        ),
        3: handIn('提交任务可以获得花苞币，可以用来兑换皮肤哦！', 218001, handsIn(), {
          startsOn: [{ at: 'orderShown', of: 218001, from: 3, isReady: true }],
          next: { orderPaid: { of: 218001, save: 4 } },
        }),
      },
    },
    springGift(2, 4, 37901, ['点击这里取出盆栽吧~', '看看种植盆栽需要什么？', '放入种子和露水吧！']),
    springGift(3, 7, 38901, ['点击这里取出野餐垫吧~', '看看野餐需要带什么？', '放入果汁和零食吧！'], 250),
    springGift(4, 10, 39101, ['点击这里取出时光胶囊吧~', '看看时光胶囊需要带什么？', '放入昆虫和蜂蜜吧！']),
  ],
}

// Summer

const look = (text: string, target: Target, rest: Partial<GuideStep>, who = 'doubt') =>
  say(text, target, { who, finger: press(), bubble: aboveOrBelow(200) }, rest)

export const summer: Guide = {
  system: 'smallCitySummer',
  board: 205,
  runs: [
    {
      progress: guideMark(205, 1),
      end: 2,
      canSkip: true,
      steps: {
        1: look('夏天要来啦！看看储物柜里有什么？', item(40601), {
          progress: 0,
          startsOn: welcome(205, 9501),
          next: { produced: { save: 1, show: 2 } },
        }),
        2: say(
          '零件可以合成冰箱哦！',
          item(40701),
          { finger: drag(0, 1, false), bubble: fixed(0, 200) },
          { progress: 1, startsOn: opening(1), next: { merged: { save: 2 } } },
        ),
      },
    },
    {
      progress: guideMark(205, 2),
      end: 3,
      canSkip: true,
      steps: {
        3: look('看看需要什么材料？', container(42101), {
          progress: 0,
          startsOn: seen(40905),
          next: { itemChosen: { of: 42101, save: 2, show: 4 } },
        }),
        4: say(
          '把冰块放入刨冰机里！',
          item(40905),
          { finger: dragTo(container(42101), false), bubble: fixed(0, -350) },
          { progress: 2, startsOn: opening(2), next: { filled: { of: 40905, save: 3 } } },
        ),
      },
    },
    {
      progress: guideMark(205, 3),
      end: 2,
      canSkip: true,
      steps: {
        5: look('点击空空的花盆', container(41501), untilChosen(41501, 6), 'normal'),
        6: explain('投入发芽的种子，可以种向日葵哦！', 2, [{ at: 'itemUsed', of: 41501 }]),
      },
    },
  ],
}
