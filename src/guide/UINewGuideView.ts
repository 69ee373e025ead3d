import { UserManager } from '../data/UserManager'
import type { Node } from '../engine/Node'
import { screen } from '../engine/screen'
import type { RichText } from '../engine/widgets/RichText'
import { TouchBlocker } from '../engine/widgets/TouchBlocker'
import { EventMonitor } from '../framework/EventMonitor'
import { GameEvent } from '../framework/GameEvent'
import { guideEnd, TurboEventType } from '../framework/LevelUtils'
import { log } from '../framework/log'
import { windowsAhead } from '../framework/start'
import { UIBase, UIType } from '../framework/UIBase'
import { UIManager } from '../framework/UIManager'
import { WindowID } from '../framework/WindowID'
import { findItem } from '../merge/Board'
import { MergeManager } from '../merge/boards'
import type { MergeCellData } from '../merge/types'
import { AnalyticsManager } from '../platform/AnalyticsManager'
import { TurboManager } from '../platform/TurboManager'
import { GuideFinger, type GuideHand } from './GuideHand'
import { GuideManager, type GuideStepParam } from './GuideManager'
import { type Area, type Drawing, mainSteps } from './mainSteps'
import type { mask_circle } from './mask_circle'

const moveSeconds = 0.5
const corner = 10
const softEdge = 12
/** Steps that need a free cell. */
const productions = [6, 15, 31, 32, 33]
/** Cards further right than this can't be seen whole. */
const stripEnd = 600
const chest = 4801
/** Hints that a tap beside them sends away. */
const dismissable = [40, 41]

/**
 * Draws one step of a guide over all other windows: everything dark but for what the player is to touch, a finger
 * and a few words. It doesn't know what comes next: whoever sees the step done saves it and shows the next one.
 */
export class UINewGuideView extends UIBase<GuideStepParam> {
  mask!: mask_circle
  /** Where touches go through. Its first child takes all others. */
  clickView!: Node
  finger!: GuideHand
  /** What is said. */
  content!: Node
  head!: Node
  label!: RichText
  skipGuideNode!: Node
  step = 0
  /** The guide steps aside for other windows, and ends with the board. */
  isNonMandatory = false
  /** Windows for which it has stepped aside. */
  private openViewArr: string[] = []
  /** A tap beside the touch window, or anywhere without one, ends the step. */
  private isEndedByTap = false
  private headX = 0
  private labelX = 0

  override onLoad(): void {
    this.UIType = UIType.Guide
    this.headX = this.head.x
    this.labelX = this.label.node.x
    this.blocker.on('touchend', this.onTapAnywhere, this)
    EventMonitor.Instance.on(GameEvent.ShowUI, this.collectOpenWindow, this)
    EventMonitor.Instance.on(GameEvent.CloseUI, this.closeGuideView, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  override Show(param: GuideStepParam = {}): void {
    super.Show(param)
    this.finger.setFinger(GuideFinger.None)
    if (param.hide) {
      GuideManager.Instance.curGuideState = ''
      UIManager.Instance.HideWindow(WindowID.UINewGuideView)
      this.mask.onRestore()
      return
    }
    log.info('进入引导', param.step, param.system)
    this.step = param.step ?? 0
    this.isEndedByTap = false
    this.skipGuideNode.active = false
    this.content.active = false
    // Nothing can be touched until the step has been drawn.
    this.setClickViewPos()
    GuideManager.Instance.curGuideState = param.system ?? 'new'
    // Windows that open with this one stand in their places after a frame.
    this.scheduleOnce(() => this.scheduleOnce(() => this.draw(param)))
  }

  private draw({ step, system }: GuideStepParam): void {
    if (!this.isOpen || this.step !== step) return
    if (system) this.end()
    else this.showNewGuide(step)
  }

  // The main guide

  private showNewGuide(step: number): void {
    AnalyticsManager.Instance.sendNewUserEvent('new', { step })
    if (productions.includes(step) && this.checkerboardIsFilled()) return
    if (step === 32) UserManager.Instance.setGuidStepID(step)
    const { text, target, draw } = mainSteps[step] ?? {}
    const place = target?.(this.node)
    // What isn't there can't be pointed at, and must not lock the screen.
    if (!place || !draw || (step === 36 && this.isOutOfStrip(place.x))) {
      this.end()
      return
    }

    const drawing = draw(place)
    if (!drawing.hole || step === 8) this.openViewArr = []
    if (!drawing.hole) this.isNonMandatory = true
    else if (step >= 8) this.isNonMandatory = false
    this.mask.node.active = !!drawing.hole
    this.skipGuideNode.active = step > guideEnd
    this.moveHole(drawing, () => {
      if (!this.isOpen || this.step !== step) return
      this.point(drawing, text!)
      if (step === 30 && this.isChestOpen()) GuideManager.Instance.goTo(31)
    })
  }

  private moveHole({ hole }: Drawing, done: () => void): void {
    if (!hole) done()
    else if ('radius' in hole) this.mask.circleTo(moveSeconds, hole, hole.radius, softEdge, done)
    else this.mask.rectTo(moveSeconds, hole, hole.width, hole.height, corner, softEdge, done)
  }

  private point({ finger, bubble, touch }: Drawing, text: string): void {
    if (finger) this.finger.setFinger(finger.kind, finger.at, finger.end, finger.isMirrored)
    this.setContent(bubble, 'mama', bubble?.isMirrored ?? false, text)
    this.setClickViewPos(touch)
    this.isEndedByTap = !touch || dismissable.includes(this.step)
  }

  private onTapAnywhere(): void {
    if (!this.isEndedByTap) return
    this.isEndedByTap = false
    if (this.step === 34) {
      this.finish(this.step)
      UIManager.Instance.PreloadWindows(windowsAhead())
      return
    }
    if (this.step === 37) UserManager.Instance.setActivityGuidStep(1, 1, 2)
    this.end()
  }

  /** The hint about a card that can't be seen counts as given. */
  private isOutOfStrip(x: number): boolean {
    if (this.node.toWorld(x, 0).x < stripEnd) return false
    UserManager.Instance.setActivityGuidStep(1, 1, 2)
    return true
  }

  private isChestOpen(): boolean {
    const { mergeMain } = MergeManager.Instance.getData()
    const record = mergeMain[this.getItemIndex(chest)]
    return !!record && !record.lockTime
  }

  /** The first cell of the main board with an item that is free or locked; -1 for none. */
  getItemIndex(
    id: number,
    board: (MergeCellData | null)[] = MergeManager.Instance.getData().mergeMain,
  ): number {
    return findItem(board, id)
  }

  /** A board without a free cell ends the guide: the next step could not be done. */
  checkerboardIsFilled(): boolean {
    if (MergeManager.Instance.board.hasFreeCell()) return false
    this.finish(99)
    return true
  }

  private finish(step: number): void {
    UserManager.Instance.setGuidStepID(guideEnd)
    TurboManager.Instance.sendHandleEvent(TurboEventType.register)
    this.end()
    AnalyticsManager.Instance.sendEvent('activity_guideEnd', { step, type: 'comm' })
  }

  private end(): void {
    GuideManager.Instance.curGuideState = ''
    UIManager.Instance.DestroyWindow(WindowID.UINewGuideView)
  }

  skipGuideBtnClicked(): void {
    if (GuideManager.Instance.curGuideState === 'new') {
      const hint = Math.max(this.step - 36, 1)
      UserManager.Instance.setActivityGuidStep(1, hint, hint === 1 ? 2 : 1)
    }
    this.end()
  }

  // What is drawn

  private get blocker(): Node {
    return this.clickView.children[0]!
  }

  /** Lets touches through here, and nowhere else. */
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
    place: { x: number; y: number } | undefined,
    speaker: string,
    isMirrored: boolean,
    text: string,
  ): void {
    const { content, head, label } = this
    content.active = !!place && text !== ''
    if (!place || !content.active) return
    // Whole on every screen.
    const [sideways, upwards] = [screen.width - content.width - 20, screen.height - content.height - 20]
    content.setPosition(within(place.x, sideways / 2), within(place.y, upwards / 2))
    for (const portrait of head.children) portrait.active = portrait.name === speaker
    head.active = head.children.some(portrait => portrait.active)
    label.text = text
    const side = isMirrored ? -1 : 1
    head.x = side * this.headX
    head.scaleX = side
    label.node.x = side * this.labelX
  }

  // Other windows

  private collectOpenWindow(_event: string, { node }: UIBase): void {
    if (!this.isNonMandatory || node === this.node || node.name === 'UIEffectView') return
    this.openViewArr.push(node.name)
    this.node.scale = 0
  }

  private closeGuideView(_event: string, { node }: UIBase): void {
    if (!this.isNonMandatory) return
    if (node.name === 'UIMergeView') this.end()
    const index = this.openViewArr.indexOf(node.name)
    if (index < 0) return
    this.openViewArr.splice(index, 1)
    if (this.openViewArr.length === 0) this.node.scale = 1
  }
}

const within = (value: number, most: number) => Math.min(Math.max(value, -most), most)
