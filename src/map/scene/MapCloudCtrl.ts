import { Component } from '../../engine/Component'
import type { Node } from '../../engine/Node'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { TaskManager } from '../../tasks/TaskManager'
import { MapSpriteCloud } from './MapSpriteCloud'

/** The clouds over areas that nobody can see before a task is finished. */
export class MapCloudCtrl extends Component {
  /** The clouds that a task takes away, by the task. */
  readonly cloudMap = new Map<number, Node>()
  /** What a tap on the clouds of a task does, if it does anything. */
  tapActionOf: (taskId: number) => (() => void) | undefined = () => undefined

  /** Shows the clouds that are still there. */
  init(): void {
    this.cloudMap.clear()
    for (const group of this.node.children) {
      const [task] = ConfigManager.Instance.getDataByField('task', 'cloudId', group.name)
      const id = Number(task?.id)
      group.active = !task || !TaskManager.Instance.checkIsTaskFnish(id)
      if (task && group.active) this.cloudMap.set(id, group)
    }
  }

  tapActionOfGroup(group: Node): (() => void) | undefined {
    const [taskId] = [...this.cloudMap].find(([, one]) => one === group) ?? []
    return taskId === undefined ? undefined : this.tapActionOf(taskId)
  }

  getCloudNode(taskId: number): Node | null {
    return this.cloudMap.get(taskId) ?? null
  }

  /** Lets the clouds of a task fly away. */
  exitAni(content: Node, taskId: number, done: () => void): void {
    const group = this.getCloudNode(taskId)
    const pieces = group?.getComponentsInChildren(MapSpriteCloud) ?? []
    let left = pieces.length + 1
    const count = () => {
      left--
      if (left > 0) return
      if (group) group.active = false
      done()
    }
    for (const piece of pieces) piece.exitAni(content, count)
    count()
  }
}
