import type { Node, Point } from '../../engine/Node'
import { tell } from '../../framework/registers/deeds'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import type { Moment } from '../../framework/registers/moments'
import { preloadedWindows } from '../../framework/registers/start'
import { guideEnd, MergeItemStatus } from '../../framework/tables/LevelUtils'
import type { UIBase } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { area, at, fingerAt, lightAround, wholeBoard } from '../../guide/drawing'
import { GuideFinger } from '../../guide/GuideHand'
import { guideMark, mainStep } from '../../guide/progress'
import type { Answer, Area, Guide, GuideStep } from '../../guide/shape'
import { findOpenWindow, node, paperOf, type Target } from '../../guide/targets'
import { AnalyticsManager } from '../../platform/AnalyticsManager'
import type { UIStrengthInfoView } from '../../shop/energy/UIStrengthInfoView'
import { TaskManager } from '../../tasks/TaskManager'
import { findItem } from '../Board'
import { MergeManager } from '../MergeManager'
import type { UINewMergePathView } from '../screen/UINewMergePathView'
import { pitch } from '../view/boardPoints'
import { boardCentre, drag } from './boardSteps'
import { boardScreen, holdingArea, infoBar, item, orderCard } from './targets'

const chest = 4801
const floor = 2001
const pipe = 2002
const firstFlower = 1402
const flowerOrder = 1005

const talks = { who: 'mama' }
const aboveBoard: Point = { x: 0, y: 230 }

// Where a step begins anew after a restart

const comesWith = (at: Moment, more?: Answer) => (step: number) => [{ at, from: step, ...more }]
const onBoard = comesWith('boardShown')
const inTown = comesWith('townShown')
/** Not when the map was opened for a task: it then moves to the star by itself. */
const atStar = comesWith('townShown', { of: 0 })

// The guide ends where the player can't do what a step asks for

const itemsOnBoard = () => MergeManager.Instance.getData().mergeMain
/** Whether an item is still on the board: it may have been used up or sold. */
const has =
  (id: number, state = MergeItemStatus.Normal) =>
  () =>
    itemsOnBoard().some(item => item?.id === id && (item.state ?? MergeItemStatus.Normal) === state)
/** Nothing comes out of a producer, or out of the queue, while the board is full. */
const hasRoom = () => MergeManager.Instance.board.hasFreeCell()
const canProduce = (id: number) => () => has(id)() && hasRoom()
const hasChest = () => findItem(itemsOnBoard(), chest) >= 0
const canTakeChest = () => MergeManager.Instance.getMergeCache().includes(chest) && hasRoom()
const isUnbuilt = (task: number) => () => !TaskManager.Instance.checkIsTaskFnish(task)

/** The queue gives its first item first, and things that the player has bought may be ahead of the chest. */
function bringChestForward(): void {
  const queue = MergeManager.Instance.getMergeCache()
  const index = queue.indexOf(chest)
  if (index <= 0) return
  queue.splice(index, 1)
  MergeManager.Instance.createItemToCache(chest, true)
}

/** Selects an item, so that the info bar shows it and one tap uses it. */
const select = (id: number) => () => {
  const view = boardScreen()?.checkerboardView
  const cell = findItem(itemsOnBoard(), id)
  if (view && cell >= 0 && cell !== view.selectIndex) view.selectCell(cell)
}

// How steps are drawn

/** A merge that the finger shows, with how many cells it goes to the right and up. */
const dragItem = (
  text: string,
  id: number,
  [right, up]: [number, number],
  { isMirrored = false, isDim = true } = {},
): GuideStep => ({
  ...talks,
  text,
  target: item(id),
  isPossible: has(id),
  isFree: !isDim,
  draw: (target, overlay) => ({
    hole: isDim ? wholeBoard : undefined,
    finger: drag(right, up, isMirrored)(target, overlay),
    bubble: aboveBoard,
    touch: area(target, 100, 100),
    grid: pitch,
  }),
})
const tapItem = (
  text: string,
  id: number,
  { isDim = true, state = MergeItemStatus.Normal } = {},
): GuideStep => ({
  ...talks,
  text,
  prepare: state === MergeItemStatus.Normal ? select(id) : undefined,
  target: item(id, state),
  isPossible: has(id, state),
  isFree: !isDim,
  draw: target => ({
    hole: isDim ? wholeBoard : undefined,
    finger: fingerAt(target, GuideFinger.Click1),
    bubble: aboveBoard,
    touch: area(target, 100, 100),
    grid: pitch,
  }),
})

/** The button of an order's card. The whole card is lit. */
const claim = (text: string, task: number): GuideStep => {
  const card = () => orderCard(task)
  return {
    ...talks,
    text,
    target: node(() => card()?.btn_wancheng.node),
    isPossible: isUnbuilt(task),
    draw: (target, overlay) => ({
      hole: lightAround(overlay, card()!.paper, 24),
      finger: fingerAt(target),
      bubble: { ...at(target, 100, -200), isMirrored: true },
      touch: area(target, 124, 66),
    }),
  }
}

const star =
  (task: number): Target =>
  (overlay, param) => {
    const map = findOpenWindow<UIBase & { starCache: Record<number, Node> }>(WindowID.UIMapView)
    const point = node(() => map?.starCache?.[task])(overlay, param)
    return point && at(point, 0, 40)
  }
const tapStar = (text: string, task: number): GuideStep => ({
  ...talks,
  text,
  target: star(task),
  isPossible: isUnbuilt(task),
  prepare: () => EventMonitor.Instance.Dispach(GameEvent.MoveMapByTask, task),
  draw: target => ({
    hole: { ...target, radius: 66 },
    finger: fingerAt(target),
    bubble: text ? at(target, 0, -200) : undefined,
    touch: area(target, 100, 100),
  }),
})
/** The button of a dialog, which darkens what is around it and needs no other light. */
const tapInDialog = (text: string, id: WindowID, button: Area): GuideStep => ({
  ...talks,
  text,
  target: paperOf(id),
  draw: () => ({
    finger: fingerAt(button),
    bubble: text ? at(button, 0, -200) : undefined,
    touch: button,
  }),
})
const build = (text: string) =>
  tapInDialog(text, WindowID.UINewMapBuildingView, { x: 0, y: -230.313, width: 350, height: 112 })
/** The button at the right end of the info bar. */
const tapBar = (text: string): GuideStep => ({
  ...talks,
  text,
  target: infoBar,
  draw: (bar, overlay) => ({
    hole: lightAround(overlay, boardScreen()!.propDes.node, 24),
    finger: fingerAt(at(bar, 296, 0), GuideFinger.Click3, true),
    bubble: at(bar, 0, 150),
    touch: area(at(bar, 296, 0), 95, 70),
  }),
})
/** An item that is used by tapping it again. The text stands above low items, and below all others. */
const useItem = (text: string, ids: number[]): GuideStep => ({
  ...talks,
  text,
  target: item(ids),
  isFree: true,
  draw: target => ({
    hole: wholeBoard,
    finger: fingerAt(target, GuideFinger.Click3, true),
    bubble: { x: 0, y: target.y + (target.y < -370 ? 220 : -270) },
    touch: area(target, 100, 100),
    grid: pitch,
  }),
  startsOn: [{ at: 'itemShown', of: ids, isReady: true, save: 1 }],
  next: { itemUsed: { of: ids } },
})

// What is special about the chest

const isChestOpen = () => {
  const record = itemsOnBoard()[findItem(itemsOnBoard(), chest)]
  return !!record && record.state !== MergeItemStatus.Lock && !record.lockTime
}

const boardButton = () =>
  findOpenWindow(WindowID.UIMapView)?.node.children[0]?.child('mergeFrame')?.child('mergebbb')

const firstSteps: Record<number, GuideStep> = {
  2: {
    ...dragItem('把这两堆钢材拖放在一起', 1001, [1, 0], { isDim: false, isMirrored: true }),
    startsOn: onBoard(2),
    next: { merged: 3 },
  },
  3: {
    ...dragItem('再把这两堆相同的钢材拖放在一起', 1002, [1, 0], { isDim: false }),
    startsOn: onBoard(3),
    next: { merged: 4 },
  },
  4: {
    ...dragItem('有小推车了，轻松不少！拖给蛛网里的推车', 1003, [-2, -1], { isDim: false, isMirrored: true }),
    startsOn: onBoard(4),
    next: { merged: 5 },
  },
  5: {
    ...tapItem('出现星光，点击它试试', 1004, { isDim: false }),
    startsOn: onBoard(5),
    next: { produced: 6 },
  },
  6: {
    ...tapItem('掉出了一只小扳手\n再看看有什么', 1004, { isDim: false }),
    isPossible: canProduce(1004),
    startsOn: onBoard(6),
    next: { produced: 7 },
  },
  7: {
    ...dragItem('有2个相同的抹布，拖在一起', 1101, [0, 1], { isDim: false }),
    startsOn: onBoard(7),
    next: { merged: 8 },
  },
  8: {
    ...dragItem('再把水桶也合成了吧', 1102, [1, 0], { isMirrored: true }),
    refuses: cell => cell === 29 || cell === 36,
    startsOn: onBoard(8),
    next: { merged: 9 },
  },
  9: {
    ...claim('获得手套了，可以干活了', floor),
    startsOn: onBoard(9),
    next: { orderDone: { of: floor, save: 10 } },
  },
  10: {
    ...tapStar('咱们先清理地板吧，太脏了', floor),
    startsOn: atStar(10),
    next: { taskShown: { show: 11 }, taskTapped: { isReady: true, save: 13 } },
  },
  11: { ...build('点击完成清理'), next: { taskTapped: {} } },
  13: {
    ...tapStar('再清理清理小镇这屋子吧', pipe),
    startsOn: [...atStar(13), { at: 'townChanged', from: 13 }],
    next: { taskShown: { show: 14 }, taskTapped: { save: 15 } },
  },
  14: build('哦！咱们需要一根水管'),
  15: {
    ...tapItem('再看看清洁车里有什么', 1004),
    isPossible: canProduce(1004),
    startsOn: onBoard(15),
    next: { produced: 16 },
  },
  16: {
    ...dragItem('继续合成吧', 1102, [-2, 0], { isMirrored: true }),
    refuses: cell => cell === 36,
    startsOn: onBoard(16),
    next: { merged: 17 },
  },
  17: {
    ...dragItem('看看手套的更高级是什么', 1103, [3, -1], { isMirrored: true }),
    startsOn: onBoard(17),
    next: { merged: 18 },
  },
  18: {
    ...claim('有水管啦，快去清理屋子', pipe),
    startsOn: onBoard(18),
    next: { orderDone: { of: pipe, save: 19 } },
  },
  19: {
    ...tapStar('', pipe),
    startsOn: atStar(19),
    next: { taskShown: { show: 20 }, taskTapped: { isReady: true, save: 21 } },
  },
  20: { ...build(''), next: { taskTapped: {} } },
  21: {
    ...talks,
    text: '刚干活累了吗，别忘了先升级',
    target: node(() => findOpenWindow<UIBase & { root: Node }>(WindowID.UITopView)?.root.child('level')),
    draw: target => ({
      hole: { ...target, radius: 54 },
      finger: fingerAt(target),
      bubble: { ...at(target, 250, -200), isMirrored: true },
      touch: area(target, 100, 100),
    }),
    startsOn: [...inTown(21), { at: 'townChanged', from: 21 }],
    next: {
      levelShown: { show: 22 },
      levelReached: { save: 23 },
    },
  },
  22: tapInDialog('升级的奖励，可以助你更轻松', WindowID.UILevelInfoView, {
    x: 0,
    y: -189.2,
    width: 300,
    height: 112,
  }),
  23: {
    ...talks,
    text: '去看看奖励有什么',
    target: node(boardButton),
    draw: (target, overlay) => ({
      hole: lightAround(overlay, boardButton()!, 36),
      finger: fingerAt(target, GuideFinger.Click3, true),
      bubble: at(target, 0, 200),
      touch: area(target, boardButton()!.width, boardButton()!.height),
    }),
    startsOn: [
      ...inTown(23),
      {
        at: 'levelCelebrated',
        from: 23,
        first: () => UIManager.Instance.DestroyWindow(WindowID.UILevelInfoView),
      },
    ],
    next: { townLeft: { save: 24 } },
  },
  24: {
    ...talks,
    text: '获得的道具会放到暂存区哦',
    target: holdingArea,
    draw: target => ({
      hole: area(target, 116, 116),
      finger: fingerAt(target),
      bubble: at(target, 100, 200),
      touch: area(target, 100, 100),
    }),
    prepare: bringChestForward,
    isPossible: canTakeChest,
    startsOn: onBoard(24),
    next: { itemTaken: { of: chest, save: 25, show: 25 } },
  },
  25: {
    ...tapItem('箱子被锁住了，点击它看看', chest, { state: MergeItemStatus.Lock }),
    startsOn: onBoard(25),
    next: { itemChosen: 26, produced: { show: 26 }, chestOpened: 31 },
  },
  26: {
    ...tapBar('点击解锁箱子，需要等一段时间哦'),
    prepare: select(chest),
    isPossible: hasChest,
    startsOn: onBoard(26),
    next: { chestStarted: 30, chestOpened: 31 },
  },
  30: {
    ...tapBar('升级的前几次加速是免费的，记得用啊'),
    prepare: select(chest),
    isPossible: hasChest,
    missed: () => (isChestOpen() ? 'chestOpened' : undefined),
    // Old saves may hold the steps 27 to 29, which are gone.
    startsOn: [{ at: 'boardShown', from: [27, 28, 29, 30], save: 30 }],
    next: { chestOpened: 31, produced: 31, infoTapped: {} },
  },
  31: {
    ...tapItem('宝箱可以打开了，点击试试', chest),
    frees: ['openChest', 'lookUpChain'],
    isPossible: canProduce(chest),
    startsOn: onBoard(31),
    next: { produced: 32 },
  },
  32: {
    ...tapItem('再点一下？好像掉落的物品会不同！', chest),
    frees: ['useDepot'],
    isPossible: canProduce(chest),
    startsOn: onBoard(32),
    next: { produced: 33 },
  },
  33: {
    ...tapItem('再点一下！是按概率掉落的吧！', chest),
    isPossible: canProduce(chest),
    startsOn: onBoard(33),
    next: { produced: 34 },
  },
  34: {
    ...talks,
    text: '把相同的物品合在一起，接下来你就自行探索吧！',
    target: boardCentre,
    draw: () => ({ hole: wholeBoard, bubble: aboveBoard }),
    startsOn: onBoard(34),
    next: { produced: { save: guideEnd } },
    tap: { save: guideEnd },
  },
}

/** `isEarly`: a step couldn't be done, or the player has skipped the rest. */
function endGuide(isEarly: boolean): void {
  tell('finishGuide')
  AnalyticsManager.Instance.sendEvent('activity_guideEnd', { step: isEarly ? 99 : 34, type: 'comm' })
  if (!isEarly) UIManager.Instance.PreloadWindows(preloadedWindows())
}

// Hints that come once, when the player first meets what they speak of

const chainHint: Record<number, GuideStep> = {
  36: {
    ...talks,
    text: '这个道具没有见过！点击看看',
    prepare: () => boardScreen()?.mergeTaskCtrl.showCard(flowerOrder),
    target: node(() => boardScreen()?.mergeTaskCtrl.getItemNode(flowerOrder, firstFlower)),
    isFree: true,
    draw: target => ({
      hole: area(target, 104, 104),
      finger: fingerAt(target),
      bubble: { x: 0, y: 230, isMirrored: true },
      touch: area(target, 96, 96),
    }),
    // Where a dialog hides the card, the hint waits for the next change of the board.
    startsOn: [
      {
        at: 'orderShown',
        of: flowerOrder,
        isReady: false,
        from: [0, 1],
        when: () => !UIManager.Instance.isCovered,
        save: 1,
      },
    ],
    progress: 1,
    next: { orderShown: { of: flowerOrder, isReady: true, from: [0, 1], save: 2 } },
  },
  37: {
    ...talks,
    text: '这里可以查看生产它的道具哦！',
    target: node(() => findOpenWindow<UINewMergePathView>(WindowID.UINewMergePathView)?.gainScrollList.node),
    draw: target => ({ hole: area(target, 650, 160), bubble: at(target, 0, -210) }),
    startsOn: [{ at: 'chainShown', of: firstFlower, from: [0, 1] }],
  },
}
const waitHint: Record<number, GuideStep> = {
  38: {
    ...tapBar('点击这里，可以加速生产道具！'),
    isFree: true,
    startsOn: [{ at: 'waitShown', save: 1 }],
    next: { waitPaid: {}, infoTapped: {} },
  },
}
const energyHint: Record<number, GuideStep> = {
  39: {
    ...talks,
    text: '体力不足了，可以购买体力哦！',
    target: node(() => findOpenWindow<UIStrengthInfoView>(WindowID.UIStrengthInfoView)?.diamondBtn.node),
    draw: target => ({
      finger: fingerAt(target),
      // Below the dialog.
      bubble: { x: -50, y: target.y - 230 },
      touch: area(target, 190, 90),
    }),
    startsOn: [{ at: 'energyShown', isReady: true, save: 1 }],
    next: { energyBought: {} },
  },
}

/** The main guide, and the hints that follow it. */
export const main: Guide = {
  system: 'new',
  board: 0,
  runs: [
    {
      progress: mainStep,
      end: guideEnd,
      calmUntil: guideEnd,
      steps: firstSteps,
      // Saves from before the first step.
      otherCues: [{ at: 'townLeft', save: 2 }],
      onEnd: endGuide,
    },
    { progress: guideMark(1, 1), end: 2, isHint: true, steps: chainHint },
    { progress: guideMark(1, 2), end: 1, isHint: true, steps: waitHint },
    { progress: guideMark(1, 3), end: 1, isHint: true, steps: energyHint },
    {
      progress: guideMark(1, 4),
      end: 1,
      isHint: true,
      steps: { 40: useItem('双击使用，可以获得大量体力！', [5305]) },
    },
    {
      progress: guideMark(1, 5),
      end: 1,
      isHint: true,
      steps: { 41: useItem('双击使用，让棋盘上的cd时间减少哦！', [21101, 21102, 21103]) },
    },
  ],
}
