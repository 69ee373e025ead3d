import { UserManager } from '../../data/UserManager'
import { Component } from '../../engine/Component'
import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { screen } from '../../engine/screen'
import type { Label } from '../../engine/widgets/Label'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { TaskManager } from '../../tasks/TaskManager'
import { MapManager } from '../../world/MapManager'
import type { MapCloudCtrl } from '../scene/MapCloudCtrl'
import { MapStarCtrl } from './MapStarCtrl'

/** How many of the next clouds show the level at which they go. */
const advertised = 2
/** How much of the screen the bar of wallets covers, and how far above its middle a lock reaches. */
const [bar, reach] = [132, 43]
/** The distance over which it fades as it comes under the bar. */
const fadeWay = 40

/** Shows on a cloud from which level players can build below it. */
export class CloudLock extends Component {
  num!: Label
  taskId = 0

  init(taskId: number): void {
    this.taskId = taskId
    this.num.text = `${TaskManager.Instance.getTaskDataById(taskId)!.needLevel}级解锁`
    this.onScale('', MapManager.Instance.getViewScale())
    EventMonitor.Instance.on(GameEvent.ViewChangeScale, this.onScale, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  /** Keeps the text readable at any zoom. */
  private onScale(_event: string, scale: number): void {
    this.node.scale = Math.min(0.85 / scale, 1.9)
  }

  /** Fades out under the bar of wallets, since it couldn't be read between them. */
  override update(): void {
    const covered = this.node.toWorld().y + reach - (screen.height - bar)
    this.node.opacity = 255 * Math.min(Math.max(1 - covered / fadeWay, 0), 1)
  }

  onClick(): void {
    UIManager.Instance.ShowWindow(WindowID.UINewMapLockView, { taskId: this.taskId })
  }
}

/** What a tap on the lock or star over a task's clouds does; undefined if there is none. */
export function tapActionOfBadge(layer: Node, taskId: number): (() => void) | undefined {
  const lock = layer.getComponentsInChildren(CloudLock).find(one => one.taskId === taskId)
  if (lock) return () => lock.onClick()
  const star = layer.getComponentsInChildren(MapStarCtrl).find(one => one.id === taskId)
  return star?.node.active ? () => star.clickEvent() : undefined
}

/** Puts locks on the next clouds that wait for a level, except those that have a star already. */
export function showLocks(layer: Node, prefab: Prefab, { cloudMap }: MapCloudCtrl): void {
  for (const lock of layer.getComponentsInChildren(CloudLock)) lock.node.destroy()
  const tasks = TaskManager.Instance
  const levelOf = (id: number) => Number(tasks.getTaskDataById(id)?.needLevel)
  const waiting = [...cloudMap.keys()]
    .filter(id => tasks.getTaskDataById(id)?.levelNotice && levelOf(id) > UserManager.Instance.getLevel())
    .sort((a, b) => levelOf(a) - levelOf(b))
    .slice(0, advertised)
  const offered = tasks.getCurTaskList()
  for (const id of waiting.filter(id => !offered.includes(id))) {
    const node = prefab.create()
    const { x, y } = cloudMap.get(id)!
    node.setPosition(x, y)
    layer.addChild(node)
    node.getComponent(CloudLock)!.init(id)
  }
}
