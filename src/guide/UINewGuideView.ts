import type { Node, Point } from '../engine/Node'
import { screen } from '../engine/screen'
import { stopTweens, tween } from '../engine/Tween'
import type { RichText } from '../engine/widgets/RichText'
import type { Sprite } from '../engine/widgets/Sprite'
import { TouchBlocker } from '../engine/widgets/TouchBlocker'
import { log } from '../framework/log'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { tellGuides } from '../framework/registers/moments'
import { UIBase, UIType } from '../framework/windows/UIBase'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { AnalyticsManager } from '../platform/AnalyticsManager'
import { at, wholeBoard } from './drawing'
import { GuideFinger, type GuideHand } from './GuideHand'
import { GuideManager, type GuideStepParam } from './GuideManager'
import type { mask_circle } from './mask_circle'
import { answerTap, type Entry, findStep, skip } from './script'
import type { Area, Drawing, Finger, GuideStep } from './shape'
import { isTouchBlocked } from './townFree'

const moveSeconds = 0.5
/** The radius of a light's corners, unless the light has its own. */
const corner = 18
const softEdge = 8
/** How dark it is around the light. */
const darkness = 165
/** How large the touch window over a cell is. */
const cellSize = 100
/** How much room the hand takes below the point that it shows. */
const handRoom = 84
/** The gap between the text and what it is about. */
const textGap = 14
/** Seconds that a step waits for its target to appear, and to stand still. Touches are blocked meanwhile. */
const maxWaitSeconds = { missing: 0.3, moving: 3 }
const restFrames = 2
/** One touch usually leads on. After more than this many, any guide can be skipped. */
const vainTouches = 5

/**
 * Draws one step of a guide over all other windows: darkens everything but the target, and shows a finger and
 * a short text. What comes next is in the step's own row.
 */
export class UINewGuideView extends UIBase<GuideStepParam> {
  mask!: mask_circle
  /** Lets touches through. Its first child blocks all others. */
  clickView!: Node
  finger!: GuideHand
  /** Frames around the item to touch, and around the place that it is dragged to. */
  lights: Node[] = []
  /** The text, with the speaker's portrait. */
  content!: Node
  head!: Node
  frame!: Sprite
  /** The paper behind the text: of usual guides, and of festive ones. */
  frameBg: string[] = []
  label!: RichText
  skipGuideNode!: Node
  private entry?: Entry
  /** The guide steps aside for other windows, and ends with the board. */
  isNonMandatory = false
  /** Windows for which it has stepped aside. */
  private openViewArr: string[] = []
  /** The step has been drawn completely. */
  private isDrawn = false
  /** The drawing that the light is moving to. */
  private drawing?: Drawing
  private param: GuideStepParam = {}
  /** How often the player has touched the screen since the step came. */
  private touched = 0
  private headX = 0
  private labelX = 0

  override onLoad(): void {
    this.UIType = UIType.Guide
    this.headX = this.head.x
    this.labelX = this.label.node.x
    this.blocker.on('touchend', this.onTapAnywhere, this)
    UIManager.Instance.CanvasNode?.on('touchstart', this.onTouch, this, true)
    EventMonitor.Instance.on(GameEvent.ShowUI, this.collectOpenWindow, this)
    EventMonitor.Instance.on(GameEvent.CloseUI, this.closeGuideView, this)
    EventMonitor.Instance.on(GameEvent.HideUI, this.closeGuideView, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
    UIManager.Instance.CanvasNode?.off('touchstart', this.onTouch, this)
  }

  override Show(param: GuideStepParam = {}): void {
    super.Show(param)
    const guide = GuideManager.Instance
    const { step = 0, system = 'new' } = param
    this.unscheduleAll()
    this.finger.setFinger(GuideFinger.None)
    this.isDrawn = false
    this.isNonMandatory = false
    this.openViewArr = []
    this.param = param
    if (param.hide) {
      guide.curGuideState = ''
      UIManager.Instance.HideWindow(WindowID.UINewGuideView)
      this.mask.onRestore()
      return
    }
    log.info('进入引导', step, param.system)
    Object.assign(guide, { curGuideState: system, step })
    this.skipGuideNode.active = false
    this.content.active = false
    for (const light of this.lights) light.active = false
    // A new dialog shouldn't be seen through the darkness of the last step.
    if (UIManager.Instance.hasNewDialog) this.mask.node.active = false
    const entry = findStep(system, step)
    if (entry !== this.entry) this.touched = 0
    this.entry = entry
    if (system === 'new') AnalyticsManager.Instance.sendNewUserEvent('new', { step })
    this.waitForTarget(param)
  }

  /** The target may be elsewhere now. */
  override onOrientationChange(): void {
    this.unscheduleAll()
    this.waitForTarget(this.param)
  }

  /** Draws the step once its target is visible and stands still: windows may still open, and lists scroll. */
  private waitForTarget(param: GuideStepParam): void {
    // Nothing can be touched until the step has been drawn.
    this.isDrawn = false
    this.drawing = undefined
    this.setClickViewPos()
    let seconds = 0
    let resting = 0
    let last: Point | undefined
    const watch = (dt: number) => {
      // Nothing can be measured while the guide has stepped aside.
      if (this.node.scale === 0) return
      const { step } = this.entry ?? {}
      if (seconds === 0) step?.prepare?.(this.node)
      seconds += dt
      const target = step?.target(this.node, param)
      const isStill = !isTouchBlocked() && !UIManager.Instance.isHoldingBack
      resting = target && last && isSame(target, last) && isStill ? resting + 1 : 0
      last = target
      const isReady = target
        ? resting >= restFrames || seconds > maxWaitSeconds.moving
        : seconds > maxWaitSeconds.missing
      if (step && !isReady) return
      this.unschedule(watch)
      this.draw(target)
    }
    this.schedule(watch)
  }

  private draw(target?: Point): void {
    const { entry } = this
    const drawing = target && entry?.step.draw(target, this.node)
    const isLost = entry?.step.isPossible?.(drawing, this.node) === false
    if (isLost) skip(entry)
    // Without a target the guide ends: it must not lock the screen.
    if (!entry || isLost || !drawing) {
      this.end()
      return
    }
    const { guide, step, run } = entry

    this.isNonMandatory = !!(step.isFree || run.isHint || run.canSkip)
    // The guide of a festival points at nothing in dialogs, so it never has to cover one.
    if (step.isFree || guide.board) this.stepAside()
    this.mask.node.active = !!drawing.hole
    this.skipGuideNode.active = this.canSkip
    this.drawing = drawing
    this.moveHole(drawing, () => {
      if (this.isOpen && this.drawing === drawing) this.point(drawing, step)
    })
  }

  private moveHole({ hole }: Drawing, done: () => void): void {
    if (!hole) {
      done()
      return
    }
    const { mask } = this
    const isRound = 'radius' in hole
    // A light of another shape closes in from the whole screen, not from its own last place.
    if (isRound !== mask.isCircle) mask.onRestore()
    if (mask.isFullScreen) tween(mask.node).set({ opacity: 0 }).to(moveSeconds, { opacity: darkness }).start()
    if (isRound) mask.circleTo(moveSeconds, hole, hole.radius, softEdge, done)
    else mask.rectTo(moveSeconds, hole, hole.width, hole.height, hole.round ?? corner, softEdge, done)
  }

  private point(drawing: Drawing, { text, who = '', missed, endsOnAnyTouch }: GuideStep): void {
    const { finger, bubble, touch } = drawing
    this.showLights(drawing)
    if (finger) this.showFinger(finger, touch)
    this.setContent(bubble && clearOf(drawing, bubble, this.content), who, bubble?.isMirrored ?? false, text)
    this.setClickViewPos(touch)
    this.isDrawn = true
    if (endsOnAnyTouch) this.letPass(this.entry!)
    const moment = missed?.()
    if (moment) tellGuides(moment)
  }

  /** The hand stands at a lower corner of what it points at, so that the target stays visible. */
  private showFinger({ kind, at: point, end, button, isMirrored }: Finger, touch?: Area): void {
    const thing = button ?? touch
    const tip = thing ? cornerOf(thing, isMirrored) : point
    this.finger.setFinger(kind, tip, end && at(end, tip.x - point.x, tip.y - point.y), isMirrored)
  }

  private showLights({ hole, finger, touch, grid }: Drawing): void {
    const isCell = touch?.width === cellSize && touch.height === cellSize
    if (!grid || !isCell || !finger || (hole && !('width' in hole && hole.width > grid))) return
    const [from, to] = this.lights as [Node, Node]
    light(from, touch)
    if (finger.end) light(to, finger.end)
  }

  /** The game goes on below, as if there were no guide. */
  private letPass(entry: Entry): void {
    skip(entry)
    GuideManager.Instance.curGuideState = ''
    this.clickView.active = false
    const { parent } = this.node
    const onTouch = () => {
      parent!.off('touchstart', onTouch)
      if (this.isValid && this.entry === entry) this.end()
    }
    parent!.on('touchstart', onTouch, undefined, true)
  }

  private get canSkip(): boolean {
    const { run } = this.entry!
    return !!(run.isHint || run.canSkip) || this.touched > vainTouches
  }

  private onTouch(): void {
    if (!this.isDrawn || this.node.scale === 0 || UIManager.Instance.isOpening) return
    this.touched++
    this.skipGuideNode.active = this.canSkip
  }

  private onTapAnywhere(): void {
    const { entry } = this
    const { tap } = entry?.step ?? {}
    if (tap?.when?.({}) === false) return
    if (!this.isDrawn || !entry || !(tap || entry.run.isHint)) return
    this.isDrawn = false
    if (tap) answerTap(entry, tap)
    else skip(entry)
    if (tap?.show === undefined) this.end()
  }

  private end(): void {
    GuideManager.Instance.curGuideState = ''
    UIManager.Instance.DestroyWindow(WindowID.UINewGuideView)
  }

  skipGuideBtnClicked(): void {
    skip(this.entry!)
    this.end()
  }

  // What is drawn

  private get blocker(): Node {
    return this.clickView.children[0]!
  }

  /** Lets touches through here, and blocks all others. */
  setClickViewPos({ x, y, width, height }: Area = { x: 0, y: 0, width: 0, height: 0 }): void {
    const { clickView, blocker } = this
    clickView.active = true
    clickView.setPosition(x, y)
    clickView.setSize(width, height)
    blocker.setPosition(-x, -y)
    const hole = width > 0 ? { x: x - width / 2, y: y - height / 2, width, height } : null
    blocker.getComponent(TouchBlocker)!.hole = hole
  }

  setContent(
    point: { x: number; y: number } | undefined,
    speaker: string,
    isMirrored: boolean,
    text: string,
  ): void {
    const { content, head, label } = this
    content.active = !!point && text !== ''
    if (!point || !content.active) return
    // Keeps the text on the screen.
    const [sideways, upwards] = [screen.width - content.width - 20, screen.height - content.height - 20]
    content.setPosition(within(point.x, sideways / 2), within(point.y, upwards / 2))
    this.frame.frame = this.frameBg[this.entry?.guide.isFestive ? 1 : 0] ?? null
    for (const portrait of head.children) portrait.active = portrait.name === speaker
    head.active = head.children.some(portrait => portrait.active)
    label.text = text
    const side = isMirrored ? -1 : 1
    head.x = side * this.headX
    head.scaleX = side
    label.node.x = head.active ? side * this.labelX : 0
  }

  // Other windows

  private collectOpenWindow(_event: string, { node }: UIBase): void {
    if (!this.isNonMandatory || node === this.node || node.name === 'UIEffectView') return
    this.openViewArr.push(node.name)
    this.node.scale = 0
  }

  /** A dialog that was requested on the last screen may have opened late, just before the step. */
  private stepAside(): void {
    for (const window of UIManager.Instance.FindAllWindow().values()) {
      if (window.isOpen && window.isAnimated) this.collectOpenWindow('', window)
    }
  }

  private closeGuideView(_event: string, { node }: UIBase): void {
    if (node === this.node) return
    // Whoever closed the window may open another one first.
    this.scheduleOnce(this.checkTarget, 0)
    if (this.openViewArr.length === 0) return
    // A window may have been shown twice, or opened anew before the old one has gone.
    const windows = UIManager.Instance.FindAllWindow()
    this.openViewArr = this.openViewArr.filter(name => windows.get(name)?.isOpen)
    if (this.openViewArr.length === 0) this.node.scale = 1
  }

  /** Ends the step when its target has gone. One that is about to be drawn still looks for it. */
  private readonly checkTarget = () => {
    const isLooking = !this.isDrawn && this.node.scale > 0
    if (!isLooking && !this.entry?.step.target(this.node, this.param)) this.end()
  }
}

function light(frame: Node, { x, y }: Point): void {
  frame.active = true
  frame.setPosition(x, y)
  stopTweens(frame)
  frame.opacity = 255
  tween(frame).to(0.6, { opacity: 120 }).to(0.6, { opacity: 255 }).repeat().start()
}

const isSame = (one: Point, other: Point) => Math.hypot(one.x - other.x, one.y - other.y) < 0.01

const within = (value: number, max: number) => Math.min(Math.max(value, -max), max)

/** The lower right corner of an area, or the lower left one; higher up at the bottom of the screen. */
const cornerOf = ({ x, y, width, height }: Area, isMirrored = false): Point => ({
  x: x + (isMirrored ? -1 : 1) * Math.max(width / 2 - 16, 0),
  y: Math.max(y - Math.max(height / 2 - 16, 0), handRoom - screen.height / 2),
})

/** Moves the text up or down until it covers neither the target nor the place to drag it to. */
function clearOf({ hole, touch, finger }: Drawing, words: Point, { height }: Node): Point {
  const lit = hole && 'width' in hole && hole.width < wholeBoard.width ? hole : undefined
  const thing = touch ?? lit
  if (!thing) return words
  const ends = [thing.y, thing.y + (finger?.end ? finger.end.y - finger.at.y : 0)]
  const top = Math.max(...ends) + thing.height / 2 + textGap + height / 2
  const bottom = Math.min(...ends) - thing.height / 2 - textGap - height / 2 - (finger ? handRoom : 0)
  if (words.y >= top || words.y <= bottom) return words
  const reach = (screen.height - height) / 2
  const isAbove = top - words.y < words.y - bottom ? top <= reach : bottom < -reach
  return { x: words.x, y: isAbove ? top : bottom }
}
