import type { Node, Point } from '../engine/Node'
import { MergeItemStatus } from '../framework/LevelUtils'
import type { UIBase } from '../framework/UIBase'
import { UIManager } from '../framework/UIManager'
import { WindowID } from '../framework/WindowID'
import type { UIMergeView } from '../merge/screen/UIMergeView'
import type { UINewMergePathView } from '../merge/screen/UINewMergePathView'
import { pitch } from '../merge/view/places'
import type { UITopView } from '../shell/UITopView'
import type { UIStrengthInfoView } from '../shop/energy/UIStrengthInfoView'
import { GuideFinger } from './GuideHand'

/** A rectangle around its middle. */
export interface Area extends Point {
  width: number
  height: number
}

/** How a step is drawn, in the space of the guide's window. */
export interface Drawing {
  /** What stays bright: a rectangle or a circle. Without one the screen isn't dimmed. */
  hole?: Area | (Point & { radius: number })
  /** Width of the hole's soft edge. */
  feather?: number
  finger?: { kind: GuideFinger; at: Point; end?: Point; isMirrored?: boolean }
  bubble?: Point & { isMirrored?: boolean }
  /** Where touches reach what lies below. Without one a tap anywhere ends the step. */
  touch?: Area
}

export interface MainStep {
  text: string
  /** The middle of what the step is about; none while it isn't on the screen. */
  target(overlay: Node): Point | undefined
  draw(target: Point): Drawing
}

const board: Area = { x: 0, y: -85, width: 740, height: 940 }

const at = ({ x, y }: Point, right: number, up: number): Point => ({ x: x + right, y: y + up })
const area = ({ x, y }: Point, width: number, height: number): Area => ({ x, y, width, height })

// What steps are about

const find = <T extends UIBase>(id: WindowID) => {
  const window = UIManager.Instance.FindWindow<T>(id)
  return window?.isOpen ? window : undefined
}
const merge = () => find<UIMergeView>(WindowID.UIMergeView)

const middleOf = (node: Node | null | undefined, overlay: Node): Point | undefined => {
  if (!node?.isValid) return undefined
  const { x, y } = node.toWorld()
  return overlay.toLocal(x, y)
}

/** The first of these items that lies on the board in this state. */
const item =
  (ids: number[], state = MergeItemStatus.Normal) =>
  (overlay: Node): Point | undefined => {
    const places = ids.map(id => merge()?.getAppointidGetPos(id, state))
    const place = places.find(one => one && (one.x !== 0 || one.y !== 0))
    return place && overlay.toLocal(place.x, place.y)
  }
const star =
  (taskId: number) =>
  (overlay: Node): Point | undefined => {
    const map = find<UIBase & { starCache: Record<number, Node> }>(WindowID.UIMapView)
    const place = middleOf(map?.starCache?.[taskId], overlay)
    return place && at(place, 0, 40)
  }
const dialog =
  (id: WindowID) =>
  (overlay: Node): Point | undefined =>
    middleOf(find(id)?.node.child('uiNode'), overlay)
const infoBar = (overlay: Node) => middleOf(merge()?.propDes.node, overlay)

// How they are drawn

const tap = (point: Point, kind = GuideFinger.Click3, isMirrored = false) => ({ kind, at: point, isMirrored })
const drag = (item: Point, right: number, up: number, isMirrored = false) => ({
  kind: GuideFinger.Drag,
  at: at(item, 0, 20),
  end: at(item, right, 20 + up),
  isMirrored,
})
const aboveBoard: Point = { x: -50, y: 230 }

/** A merge that the finger shows. The cells to go, to the right and up. */
const dragItem = (
  text: string,
  id: number,
  [right, up]: [number, number],
  { isMirrored = false, isDim = true, bubble = (_item: Point): Point => aboveBoard } = {},
): MainStep => ({
  text,
  target: item([id]),
  draw: place => ({
    hole: isDim ? board : undefined,
    finger: drag(place, right * pitch, up * pitch, isMirrored),
    bubble: bubble(place),
    touch: area(place, 100, 100),
  }),
})
const tapItem = (
  text: string,
  ids: number[],
  { isDim = true, state = MergeItemStatus.Normal, bubble = (_item: Point): Point => aboveBoard } = {},
): MainStep => ({
  text,
  target: item(ids, state),
  draw: place => ({
    hole: isDim ? board : undefined,
    finger: tap(at(place, 0, 20), GuideFinger.Click1),
    bubble: bubble(place),
    touch: area(place, 100, 100),
  }),
})

/** The button of the first order card. */
const claim = (text: string, x: number, bubbleX: number): MainStep => ({
  text,
  target: overlay => {
    const strip = middleOf(merge()?.mergeTaskCtrl.node, overlay)
    return strip && { x, y: strip.y }
  },
  draw: place => ({
    hole: area(place, 188, 111),
    finger: tap(at(place, 60, -30)),
    bubble: { ...at(place, bubbleX, -200), isMirrored: true },
    touch: area(place, 188, 111),
  }),
})
const tapStar = (text: string, taskId: number, bubbleX: number): MainStep => ({
  text,
  target: star(taskId),
  draw: place => ({
    hole: area(place, 100, 100),
    finger: tap(at(place, 30, 0)),
    bubble: text ? at(place, bubbleX, -200) : undefined,
    touch: area(place, 100, 100),
  }),
})
const buildingButton: Area = { x: 0, y: -230.313, width: 300, height: 150 }
const build = (text: string): MainStep => ({
  text,
  target: dialog(WindowID.UINewMapBuildingView),
  draw: place => ({
    hole: buildingButton,
    finger: tap(at(place, 80, -340)),
    bubble: text ? at(place, -100, -520) : undefined,
    touch: buildingButton,
  }),
})
/** The button at the right end of the info bar. */
const tapBar = (text: string, bubble: (bar: Point) => Drawing['bubble']): MainStep => ({
  text,
  target: infoBar,
  draw: bar => ({
    hole: { x: 0, y: bar.y - 5, width: 722, height: 80 },
    finger: tap(at(bar, 260, -10), GuideFinger.Click3, true),
    bubble: bubble(bar),
    touch: area(at(bar, 296, 0), 95, 70),
  }),
})
/** An item that is used by tapping it again. What is said stands above low items, and below all others. */
const useItem = (text: string, ids: number[]): MainStep => ({
  text,
  target: item(ids),
  draw: place => ({
    hole: board,
    finger: tap(at(place, -20, -20), GuideFinger.Click3, true),
    bubble: { x: 0, y: place.y + (place.y < -370 ? 220 : -270) },
    touch: area(place, 100, 100),
  }),
})

/** All steps of the main guide, and the hints that follow it from 36 on. */
export const mainSteps: Record<number, MainStep | undefined> = {
  2: dragItem('把这两堆钢材拖放在一起', 1001, [1, 0], {
    isDim: false,
    isMirrored: true,
    bubble: place => at(place, 0, 200),
  }),
  3: dragItem('再把这两堆相同的钢材拖放在一起', 1002, [1, 0], { isDim: false }),
  4: dragItem('有小推车了，轻松不少！拖给蛛网里的推车', 1003, [-2, -1], { isDim: false, isMirrored: true }),
  5: tapItem('出现星光，点击它试试', [1004], { isDim: false }),
  6: tapItem('掉出了一只小扳手\n再看看有什么', [1004], { isDim: false }),
  7: dragItem('有2个相同的抹布，拖在一起', 1101, [0, 1], { isDim: false }),
  8: dragItem('再把水桶也合成了吧', 1102, [1, 0], { isMirrored: true }),
  9: claim('获得手套了，可以干活了', -158, 150),
  10: tapStar('咱们先清理地板吧，太脏了', 2001, 0),
  11: build('点击完成清理'),
  13: tapStar('再清理清理小镇这屋子吧', 2002, -100),
  14: build('哦！咱们需要一根水管'),
  15: tapItem('再看看清洁车里有什么', [1004], { bubble: () => ({ x: -50, y: 100 }) }),
  16: dragItem('继续合成吧', 1102, [-2, 0], { isMirrored: true }),
  17: dragItem('看看手套的更高级是什么', 1103, [3, -1], {
    isMirrored: true,
    bubble: () => ({ x: -50, y: 130 }),
  }),
  18: claim('有水管啦，快去清理屋子', -160, 200),
  19: tapStar('', 2002, 0),
  20: build(''),
  21: {
    text: '刚干活累了吗，别忘了先升级',
    target: overlay => middleOf(find<UITopView>(WindowID.UITopView)?.root.child('level'), overlay),
    draw: place => ({
      hole: { ...place, radius: 50 },
      finger: tap(at(place, 40, -10)),
      bubble: { ...at(place, 250, -200), isMirrored: true },
      touch: area(place, 100, 100),
    }),
  },
  22: {
    text: '升级的奖励，可以助你更轻松',
    target: dialog(WindowID.UILevelInfoView),
    draw: place => ({
      hole: { x: 0, y: -44, width: 500, height: 600 },
      finger: tap(at(place, 80, -290)),
      bubble: at(place, -100, -520),
      touch: { x: 0, y: -189.2, width: 220, height: 100 },
    }),
  },
  23: {
    text: '去看看奖励有什么',
    target: overlay => middleOf(find(WindowID.UIMapView)?.node.children[0]?.child('mergebbb'), overlay),
    draw: place => ({
      hole: { ...place, radius: 80 },
      finger: tap(at(place, 30, -20)),
      bubble: at(place, 200, 200),
      touch: area(place, 120, 120),
    }),
  },
  24: {
    text: '获得的道具会放到暂存区哦',
    target: overlay => middleOf(merge()?.mergeCacheCtrl, overlay),
    draw: place => ({
      hole: area(place, 100, 100),
      finger: tap(at(place, 30, 0)),
      bubble: at(place, 100, 200),
      touch: area(place, 100, 100),
    }),
  },
  25: tapItem('箱子被锁住了，点击它看看', [4801], {
    state: MergeItemStatus.Lock,
    bubble: place => at(place, 0, 200),
  }),
  26: tapBar('点击解锁箱子，需要等一段时间哦', () => aboveBoard),
  30: tapBar('升级的前几次加速是免费的，记得用啊', bar => at(bar, -50, 150)),
  31: tapItem('宝箱可以打开了，点击试试', [4801]),
  32: tapItem('再点一下？好像掉落的物品会不同！', [4801]),
  33: tapItem('再点一下！是按概率掉落的吧！', [4801]),
  34: {
    text: '把相同的物品合在一起，接下来你就自行探索吧！',
    target: () => ({ x: 0, y: 0 }),
    draw: () => ({ hole: board, bubble: aboveBoard }),
  },

  36: {
    text: '这个道具没有见过！点击看看',
    target: overlay => middleOf(merge()?.mergeTaskCtrl.getNodeByTaskId(1005), overlay),
    draw: place => ({
      hole: area(place, 175, 100),
      finger: tap(at(place, 0, -50), GuideFinger.Click3, true),
      bubble: { x: 0, y: 230, isMirrored: true },
      touch: area(place, 175, 100),
    }),
  },
  37: {
    text: '这里可以查看生产它的道具哦！',
    target: overlay =>
      middleOf(find<UINewMergePathView>(WindowID.UINewMergePathView)?.gainScrollList.node, overlay),
    draw: place => ({ hole: area(place, 640, 150), bubble: at(place, 0, -210) }),
  },
  38: tapBar('点击这里，可以加速生产道具！', () => aboveBoard),
  39: {
    text: '体力不足了，可以购买体力哦！',
    target: overlay =>
      middleOf(find<UIStrengthInfoView>(WindowID.UIStrengthInfoView)?.diamondBtn.node, overlay),
    draw: place => ({
      hole: area(place, 225, 110),
      finger: tap(at(place, 0, -10), GuideFinger.Click3, true),
      // Below the dialog.
      bubble: { x: -50, y: place.y - 230 },
      touch: area(place, 225, 110),
    }),
  },
  40: useItem('双击使用，可以获得大量体力！', [5305]),
  41: useItem('双击使用，让棋盘上的cd时间减少哦！', [21101, 21102, 21103]),
}
