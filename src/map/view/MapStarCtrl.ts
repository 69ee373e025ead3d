import { UserManager } from '../../data/UserManager'
import { SpriteFrame } from '../../engine/assets/types'
import { Component } from '../../engine/Component'
import { ease } from '../../engine/ease'
import type { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import { Label } from '../../engine/widgets/Label'
import { wobble } from '../../framework/acts/ActionUtils'
import { AudioManager } from '../../framework/assets/AudioManager'
import { LoaderManager } from '../../framework/assets/LoaderManager'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { MergeType } from '../../framework/tables/LevelUtils'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { isAtGuideStart } from '../../guide/script'
import { MergeManager } from '../../merge/MergeManager'
import { TaskManager } from '../../tasks/TaskManager'
import { isBuilding, type Task, TaskRowType } from '../../tasks/taskRows'
import { sparkle } from '../scene/MapPropEffect'

type Face = 'normal' | 'ticket' | 'level'

/** How many levels the map shows ahead, of those at which something new can be built. */
const advertised = 2
const hotY = 65

/** The star over the place of a building task: what it costs, or the level that it waits for. */
export class MapStarCtrl extends Component {
  /** All that floats. */
  content!: Node
  noramlNode!: Node
  ticketNode!: Node
  levelNode!: Node
  /** Tells that the player can pay. */
  hot!: Node
  id = 0
  mapClick: (() => void) | null = null
  config!: Task
  type: Face = 'normal'
  /** The player's level is too low for the task, and its star is hidden. */
  isLimit = false
  private isRegLevel = false
  private curJumpTag = false

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  /** Whether the player's level lets the task be done. */
  get isOpen(): boolean {
    return !this.isLimit && this.type !== 'level'
  }

  getCurId(): number {
    return this.id
  }

  init(taskId: RowId, mapClick: () => void, isVisible = true): void {
    this.id = taskId
    this.mapClick = mapClick
    this.config = TaskManager.Instance.getTaskDataById(taskId)!
    if (this.config.icon) {
      // Lets the task's window open with its picture.
      LoaderManager.Instance.preloadAsset('atlas', `task/icon/${this.config.icon}`, SpriteFrame)
    }
    if (this.checkLimit()) return
    this.node.active = isVisible
    this.float()
    const paysStars = this.config.type === TaskRowType.BuildByTicket
    this.showFace(paysStars ? 'ticket' : 'normal', `x${this.config.ticket}`)
    const events = EventMonitor.Instance
    events.on(paysStars ? GameEvent.OnUpdateTicket : GameEvent.ChangeItem, this.initState, this)
    events.on(GameEvent.ViewChangeScale, this.onScale, this)
    this.pointAtIt()
  }

  private showFace(face: Face, text: string): void {
    this.type = face
    const { noramlNode, ticketNode, levelNode } = this
    for (const [name, node] of Object.entries({ normal: noramlNode, ticket: ticketNode, level: levelNode })) {
      node.active = name === face
      if (name === face && face !== 'normal') node.child('num')!.getComponent(Label)!.text = text
    }
  }

  private pointAtIt(): void {
    if (isAtGuideStart() && UserManager.Instance.getEnterMergeType() === MergeType.Common) {
      showFinger(this.node, 36, 4)
    }
  }

  /** A star grows as the map shrinks. */
  private onScale(_event: string, scale: number): void {
    this.node.scale = Math.round(100 * (1 + 0.8 * (0.7 - scale))) / 100
  }

  // The player's level

  private checkLimit(): boolean {
    const isLocked = this.checkLevel()
    if (!isLocked) this.isLimit = false
    return isLocked
  }

  /** Whether the player's level is too low for the task. If so, the star shows that level, or is hidden. */
  private checkLevel(): boolean {
    const { needLevel, levelNotice } = this.config
    const level = UserManager.Instance.getLevel()
    if (level >= (needLevel || 0)) return false
    const isShown = !!levelNotice && nextLocks(level).includes(Number(needLevel))
    this.node.active = isShown
    if (isShown) this.showFace('level', `${needLevel}级解锁`)
    else this.isLimit = true
    if (!this.isRegLevel) EventMonitor.Instance.on(GameEvent.OnUpdateLevel, this.onUpdateLimit, this)
    this.isRegLevel = true
    return true
  }

  private onUpdateLimit(): void {
    if (this.checkLevel()) {
      this.isLimit = true
      return
    }
    this.isLimit = false
    const open = () => {
      EventMonitor.Instance.off(GameEvent.OnUpdateLevel, this.onUpdateLimit, this)
      this.isRegLevel = false
      this.node.opacity = 255
      this.init(this.id, this.mapClick!)
      this.showAni()
    }
    if (this.node.active) tween(this.node).to(0.2, { opacity: 0 }).call(open).start()
    else open()
  }

  // Ready to be paid for

  /** Looks again whether the player can pay. */
  initState(): void {
    this.setJump(this.type !== 'level' && TaskManager.Instance.checkTaskIsFinish(this.id))
  }

  private setJump(isReady: boolean): void {
    if (isReady === this.curJumpTag) return
    this.curJumpTag = isReady
    const { hot } = this
    hot.active = isReady
    stopTweens(hot)
    if (!isReady) return
    Object.assign(hot, { y: hotY, angle: 0 })
    wobble(hot).start()
  }

  // Movements

  private float(): void {
    const { content } = this
    stopTweens(content)
    content.y = 0
    tween(content).by(3, { y: 10 }, ease.sineInOut).by(3, { y: -10 }, ease.sineInOut).repeat().start()
  }

  showAni(then?: () => void): void {
    if (this.isLimit) {
      then?.()
      return
    }
    const { node } = this
    const { scale } = node
    // One that is there already only hops.
    if (!node.active) node.scale = 0
    node.active = true
    // In front of all others.
    node.zIndex = 1
    sparkle(node.parent!, node)
    AudioManager.Instance.playSoundEffectByName('other/sound_merge')
    tween(node)
      .to(0.2, { scale: 1.5 * scale }, ease.quadOut)
      .to(0.15, { scale: 0.85 * scale }, ease.sineInOut)
      .to(0.15, { scale }, ease.sineInOut)
      .call(() => {
        this.initState()
        then?.()
      })
      .start()
  }

  hideAni(then?: () => void): void {
    this.setJump(false)
    stopTweens(this.content)
    const end = () => {
      this.node.active = false
      this.node.destroy()
      then?.()
    }
    if (!this.node.active) end()
    else tween(this.node).to(0.7, { scale: 1.2, opacity: 0 }).call(end).start()
  }

  // Taps

  clickEvent(): void {
    this.mapClick?.()
    const data = { taskId: this.id }
    if (this.type === 'level') {
      UIManager.Instance.ShowWindow(WindowID.UINewMapLockView, data)
      return
    }
    UIManager.Instance.ShowLoading()
    MergeManager.Instance.preloadBuildingIcon(this.id, () => {
      UIManager.Instance.HideLoading()
      UIManager.Instance.ShowWindow(WindowID.UINewMapBuildingView, data)
    })
  }
}

/** The next levels at which something new can be built, as many as the map shows. */
function nextLocks(level: number): number[] {
  return ConfigManager.Instance.getDataByLimit(
    'task',
    row => isBuilding(row) && !!row.levelNotice && Number(row.needLevel) > level,
  )
    .map(row => Number(row.needLevel))
    .sort((a, b) => a - b)
    .slice(0, advertised)
}

/** Puts a small finger on something that new players should tap. */
export function showFinger(parent: Node, x: number, y: number): void {
  LoaderManager.Instance.loadPrefab('prefabs/items/fingerNode', finger => {
    if (!finger) return
    if (!parent.isValid) {
      finger.destroy()
      return
    }
    finger.setPosition(x, y)
    finger.scale = 0.8
    parent.addChild(finger)
  })
}
