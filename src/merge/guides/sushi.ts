import { MergeItemStatus } from '../../framework/tables/LevelUtils'
import { guideMark } from '../../guide/progress'
import type { Guide, Run } from '../../guide/shape'
import { isTalkQueued, talk } from '../../guide/story/talk'
import type { Target } from '../../guide/targets'
import { TaskManager } from '../../tasks/TaskManager'
import { ActivityMergeManager } from '../ActivityMergeManager'
import {
  above,
  aboveOrBelow,
  drag,
  dragTo,
  fixed,
  press,
  rewardsSeen,
  say,
  takeOut,
  wholeBar,
} from './boardSteps'
import { holdingArea, infoBar, item } from './targets'

// The sushi shop, whose chains are explained one by one as the board first shows them

const activity = 206
const key = (number: number) => guideMark(activity, number)
const [fishing, seafood, rice, seaweed, roll, puzzle] = [key(1), key(2), key(3), key(4), key(5), key(6)]
const isFished = () => fishing.get() >= 4

const rod = 42301
const [catch1, catch2] = [42401, 42402]
const fish = 42501
const riceBowl = 42701
const onigiri = 42704
const nori = 42801
const halfRoll = 42901
const piece = 43201

/** Whether there is rice to play with besides what the guests have ordered. */
const isSpare = () => {
  const tasks = TaskManager.Instance
  const ordered = tasks
    .getIndependentTaskList(activity)
    .flatMap(id => tasks.getTaskDataById(id)?.itemList ?? [])
  const wanted = ordered.reduce((sum, [item, count]) => sum + (item === onigiri ? count : 0), 0)
  return ActivityMergeManager.Instance.checkOneItem(onigiri) > wanted
}

const trapped = (id: number): Target => item(id, MergeItemStatus.Trap)
const range = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, n) => from + n)

/** A conversation that the first of these items starts. If it was cut off, the next one starts it again. */
const story = (number: number, items: number[], talkId: number): Run => ({
  progress: key(number),
  end: 1,
  steps: {},
  otherCues: [
    {
      at: 'itemShown',
      of: items,
      isReady: true,
      when: () => !isTalkQueued(talkId),
      first: talk(talkId),
      save: 1,
    },
  ],
})
const [rolls, boxes] = [range(43001, 43008), range(43101, 43108)]

const aboutBar = (text: string, save: number) =>
  say(text, infoBar, { lit: wholeBar, bubble: fixed(-50, 150) }, { tap: { save } })

export const sushi: Guide = {
  system: 'sushiActs',
  board: activity,
  runs: [
    {
      progress: fishing,
      end: 4,
      canSkip: true,
      holdsBack: id => (id === catch1 || id === catch2) && !isFished(),
      steps: {
        1: say(
          '快来游艇上钓鱼吧',
          item(rod),
          { who: 'guchangfeng', finger: press(), bubble: above(-200) },
          {
            startsOn: [
              { at: 'boardShown', when: () => !isTalkQueued(6001), first: talk(6001), save: 1 },
              { at: 'boardShown', from: 1 },
            ],
            next: { produced: 2 },
          },
        ),
        2: say(
          '上钩啦，咋是个海藻，合成看看',
          item(catch1),
          { finger: drag(0, -1), bubble: ({ y }) => ({ x: -100, y: y - 250 }) },
          { startsOn: [{ at: 'boardShown', from: 2 }], next: { merged: 3 } },
        ),
        3: say(
          '怎么合成了海胆，还不错，再合成看看',
          item(catch2),
          { finger: drag(0, 2), bubble: above(-200) },
          { startsOn: [{ at: 'boardShown', from: 3 }], next: { merged: { save: 4 } } },
        ),
      },
    },
    {
      progress: seafood,
      end: 2,
      canSkip: true,
      steps: {
        4: say(
          '点击海藻，开始处理海鲜咯',
          item(catch1),
          { finger: press(0, 20), bubble: above(-200) },
          {
            progress: 0,
            startsOn: [{ at: 'itemShown', of: catch1, isReady: true, when: isFished }],
            next: { produced: { of: catch1, save: 1, show: 5 } },
          },
        ),
        5: say(
          '合成高等级的海鲜再进行处理会更节约体力噢',
          item(fish),
          { finger: dragTo(trapped(fish)), bubble: above(-200) },
          {
            progress: 1,
            startsOn: [{ at: 'itemShown', of: fish, isReady: true, from: 1 }],
            next: { merged: { save: 2 } },
          },
        ),
      },
    },
    {
      progress: rice,
      end: 1,
      canSkip: true,
      steps: {
        6: say(
          '获得米饭了，一起捏寿司吧',
          item(riceBowl),
          { bubble: aboveOrBelow(200) },
          { startsOn: [{ at: 'itemShown', of: riceBowl, isReady: true }], tap: { save: 1 } },
        ),
      },
    },
    {
      progress: seaweed,
      end: 1,
      canSkip: true,
      steps: {
        10: say(
          '点击紫菜，查看详情',
          item(nori),
          { finger: press(0, 20), bubble: above(-200) },
          {
            progress: 0,
            startsOn: [{ at: 'itemShown', of: nori, isReady: true }],
            next: { itemChosen: { of: nori, show: 7 } },
          },
        ),
        7: aboutBar('获得了紫菜，可以和米饭做手卷啦，快试试吧', 1),
      },
    },
    {
      progress: roll,
      end: 2,
      canSkip: true,
      steps: {
        11: say(
          '米饭可以和紫菜合成，试试看做个手卷',
          item(onigiri),
          { finger: dragTo(trapped(nori)), bubble: above(-200) },
          {
            progress: 0,
            startsOn: [{ at: 'itemShown', of: onigiri, isReady: true, when: isSpare }],
            next: { combined: { of: onigiri, save: 1, show: 13 } },
          },
        ),
        13: say(
          '点击半成品手卷，查看详情',
          item(halfRoll),
          { finger: press(0, 20), bubble: above(-250) },
          {
            progress: 1,
            startsOn: [{ at: 'itemShown', of: halfRoll, isReady: true, from: 1 }],
            next: {
              itemChosen: { of: halfRoll, show: 8 },
              itemUsed: { of: halfRoll, show: 8 },
            },
          },
        ),
        8: aboutBar('手卷和食材合成，就是超好吃的寿司手卷', 2),
      },
    },
    {
      progress: puzzle,
      end: 2,
      // Skipping stops here, so that the last step still comes with the next piece.
      skipTo: 1,
      canSkip: true,
      steps: {
        9: takeOut('点击可以取出暂存区内的道具。', holdingArea, 'normal', {
          progress: 0,
          startsOn: [{ at: 'itemWaits', of: piece, play: rewardsSeen }],
          next: { itemTaken: { of: piece, save: 1, show: 12 } },
        }),
        12: say(
          '合成5级的拼图碎片，可以在相册中兑换部分照片噢',
          item(piece),
          { bubble: aboveOrBelow(200) },
          {
            progress: 1,
            startsOn: [{ at: 'itemShown', of: piece, isReady: true, from: 1 }],
            tap: { save: 2 },
          },
        ),
      },
    },
    story(8, [42408], 6201),
    // The guest with the red pen gives more and more points. An item that comes early also brings the earlier stories.
    story(7, [42404, ...rolls, ...boxes], 6101),
    story(11, [...rolls, ...boxes], 8401),
    story(10, boxes, 8201),
    story(9, [43107], 6301),
  ],
}
