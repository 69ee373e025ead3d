import type { Node, Point } from '../../engine/Node'
import type { Step } from '../../framework/acts/Script'
import { GameEvent } from '../../framework/registers/GameEvent'
import { MergeItemStatus } from '../../framework/tables/LevelUtils'
import type { UIBase } from '../../framework/windows/UIBase'
import { WindowID } from '../../framework/windows/WindowID'
import { area, at, fingerAt, lightAround, wholeBoard } from '../../guide/drawing'
import { GuideFinger } from '../../guide/GuideHand'
import type { Area, Drawing, GuideStep, Progress, Run } from '../../guide/shape'
import { node, type Target } from '../../guide/targets'
import { pitch } from '../view/boardPoints'
import { boardScreen, containerNeeds, holdingArea, item, orderCard } from './targets'

// What nearly all steps on the boards of activities are made of

type Bubble = (target: Point) => Drawing['bubble']
type Finger = (target: Point, overlay: Node) => Drawing['finger']

/** The target of a text that is about the whole board. */
export const boardCentre: Target = () => boardScreen() && { x: 0, y: 0 }

// Where the text stands

export const fixed =
  (x: number, y: number, isMirrored = false): Bubble =>
  () => ({ x, y, isMirrored })
export const atOffset =
  (right: number, up: number, isMirrored = false): Bubble =>
  target => ({ ...at(target, right, up), isMirrored })
/** Left of the middle, and this far above the target. */
export const above =
  (up: number): Bubble =>
  ({ y }) => ({ x: -50, y: y + up })
/** Below what stands high, and above what stands low. */
export const aboveOrBelow =
  (down: number): Bubble =>
  ({ y }) => ({ x: -50, y: y > 0 ? y - down : y + 200 })

// What the finger does

export const press =
  (right = 0, up = 0, kind = GuideFinger.Click3): Finger =>
  target =>
    fingerAt(at(target, right, up), kind)
/** Drags the target onto another one. */
export const dragTo =
  (other: Target, isMirrored = true): Finger =>
  (target, overlay) => ({ kind: GuideFinger.Drag, at: target, end: other(overlay, {}) ?? target, isMirrored })
/** Drags the target this many cells to the right and up. */
export const drag =
  (right: number, up: number, isMirrored = true): Finger =>
  target => ({ kind: GuideFinger.Drag, at: target, end: at(target, right * pitch, up * pitch), isMirrored })

/** Whether the dragged item still fits where the finger takes it: players may have moved both. */
function isPossible(drawing: Drawing | undefined, overlay: Node): boolean {
  const { at: start, end } = drawing?.finger ?? {}
  const view = boardScreen()?.checkerboardView
  if (!view || !start || !end) return true
  const cellAt = ({ x, y }: Point) => view.judgePosInCheckerboard(overlay.toWorld(x, y))
  return view.hints.fits(cellAt(start), cellAt(end))
}

/** Selects the item to tap, so that one tap uses it. */
const choose = (target: Target) => (overlay: Node) => {
  const view = boardScreen()?.checkerboardView
  const point = target(overlay, {})
  if (!view || !point) return
  const cell = view.judgePosInCheckerboard(overlay.toWorld(point.x, point.y))
  if (cell !== view.selectIndex) view.selectCell(cell)
}

// What is lit

type Light = (target: Point, overlay: Node) => Drawing['hole']

/** Lights up a whole node, in its own shape. */
const whole =
  (find: () => Node | undefined): Light =>
  (_target, overlay) => {
    const found = find()
    return found && lightAround(overlay, found, 24)
  }
export const wholeBar = whole(() => boardScreen()?.propDes.node)

/** The cell of the target, and the one that the finger goes to. */
function cells(target: Point, finger: ReturnType<Finger>): Area {
  const { at: start, end = start } = finger ?? { at: target }
  const [right, up] = [end.x - start.x, end.y - start.y]
  return area(at(target, right / 2, up / 2), 100 + Math.abs(right), 100 + Math.abs(up))
}

/** Waits until the player has closed the rewards. */
export const rewardsSeen: Step = {
  event: GameEvent.CloseUI,
  accepts: (window: UIBase) => window.WindowID === WindowID.UINewGetAwardView,
  free: true,
}

interface StepLook {
  who?: string
  /** What stays bright: a box around the target, the board or something else. Usually the cells that matter. */
  lit?: [width: number, height: number] | 'board' | Light
  finger?: Finger
  bubble: Bubble
  /** What can be touched; usually a cell around the target where the finger points. */
  touch?: (target: Point) => Area | undefined
}

export function say(
  text: string,
  target: Target,
  { who = 'normal', lit, finger, bubble, touch }: StepLook,
  rest: Partial<GuideStep> = {},
): GuideStep {
  const cell = (point: Point) => (finger || rest.next ? area(point, 100, 100) : undefined)
  const light: Light = (point, overlay) => {
    if (lit === 'board') return wholeBoard
    if (typeof lit === 'function') return lit(point, overlay)
    return lit ? area(point, ...lit) : cells(point, finger?.(point, overlay))
  }
  return {
    who,
    text,
    target,
    draw: (point, overlay) => ({
      hole: light(point, overlay),
      finger: finger?.(point, overlay),
      bubble: bubble(point),
      touch: (touch ?? cell)(point),
      grid: pitch,
    }),
    isPossible,
    ...(rest.next?.produced && { prepare: choose(target) }),
    ...rest,
  }
}

/** Asks the player to take out the item that waits beside the board. */
export const takeOut = (text: string, target: Target, who: string, rest: Partial<GuideStep>): GuideStep =>
  say(
    text,
    target,
    { who, finger: press(30, 0), bubble: atOffset(100, 200), touch: point => area(point, 100, 100) },
    rest,
  )

/** Explains what a container wants. */
export const showContainerNeeds = (
  text: string,
  look: Pick<StepLook, 'who' | 'bubble'>,
  rest: Partial<GuideStep>,
): GuideStep =>
  say(text, containerNeeds, { ...look, lit: whole(() => boardScreen()?.propDes.inputPropTipView) }, rest)

interface Gift {
  id: number
  state?: MergeItemStatus
  startsOn: GuideStep['startsOn']
  /** The texts while it waits, and once it lies on the board. */
  says: [take: string, look: string]
  who?: string
  /** How far below the item the text stands. */
  down?: number
  /** The step that shows what the item wants, which ends the run. */
  wants: GuideStep
}

/** An item that is taken out, looked at and filled, in three steps from `first` on. */
export const takeOutAndFill = (
  progress: Progress,
  first: number,
  { id, state = MergeItemStatus.Activity, startsOn, says: [take, look], who, down = 200, wants }: Gift,
): Run => ({
  progress,
  end: 3,
  canSkip: true,
  steps: {
    [first]: takeOut(take, holdingArea, 'normal', { startsOn }),
    [first + 1]: say(
      look,
      item(id, state),
      { who, finger: press(), bubble: aboveOrBelow(down) },
      {
        progress: 1,
        startsOn: [{ at: 'itemTaken', of: id, save: 1 }],
        next: { itemChosen: { of: id, show: first + 2 } },
      },
    ),
    [first + 2]: wants,
  },
})

/** The button of an order's card. The whole card is lit. */
export const handIn = (
  text: string,
  order: number,
  look: Pick<StepLook, 'who' | 'bubble'>,
  rest: Partial<GuideStep>,
): GuideStep =>
  say(
    text,
    node(() => orderCard(order)?.btn_linqu.node),
    {
      ...look,
      lit: whole(() => orderCard(order)?.paper),
      finger: press(),
      touch: target => area(target, 124, 66),
    },
    { isFree: true, prepare: () => boardScreen()?.mergeTaskCtrl.showCard(order), ...rest },
  )
