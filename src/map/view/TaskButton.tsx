import { UserManager } from '../../data/UserManager'
import { Component } from '../../engine/Component'
import type { Node } from '../../engine/Node'
import { stopTweens } from '../../engine/Tween'
import type { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { ActionUtils } from '../../framework/acts/ActionUtils'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { edges, ink, white } from '../../framework/widgets/look'
import { nextBuilding } from '../../tasks/nextBuilding'
import { findTaskPicture } from '../../tasks/taskPicture'

const news = [GameEvent.OnUpdateTicket, GameEvent.ChangeItem, GameEvent.TaskFinish, GameEvent.OnUpdateLevel]

/** The button of the building tasks shows which one is next, and how far the player's stars go. */
class TaskButton extends Component {
  open!: Node
  ready!: Node
  /** Takes the place of the picture while there is none. */
  list!: Node
  picture!: Sprite
  stars!: Node
  count!: Label
  call!: Node
  private taskId = 0

  override onEnable(): void {
    for (const event of news) EventMonitor.Instance.on(event, this.refresh, this)
    this.refresh()
  }

  override onDisable(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  private refresh(): void {
    const next = nextBuilding()
    const isReady = !!next?.isReady
    this.ready.active = isReady
    this.open.active = !isReady
    this.call.active = isReady
    this.stars.active = !isReady
    const stars = UserManager.Instance.getTicket()
    const price = next?.task.ticket
    this.count.text = price ? `${stars}/${price}` : String(stars)
    this.showPicture(next?.task)
    const { node } = this.picture
    stopTweens(node)
    node.scale = 1
    if (isReady) ActionUtils.breathingAction(node)
  }

  private showPicture(task: Parameters<typeof findTaskPicture>[0] | undefined): void {
    const id = task?.id ?? 0
    if (!task) this.picture.frame = null
    this.list.active = !this.picture.frame
    if (!task || id === this.taskId) return
    this.taskId = id
    findTaskPicture(task, picture => {
      if (!this.isValid || this.taskId !== id) return
      this.picture.frame = picture
      this.list.active = false
    })
  }
}

const [width, height] = [146, 156]

export const TaskEntry = () => (
  <tap name="taskBtn" component={TaskButton} width={width} height={height} onClick="onTaskBtnClick">
    <sprite nodeRef="open" frame="ui/common/card" width={width} height={height} />
    <sprite nodeRef="ready" frame="ui/common/card_ready" width={width} height={height} active={false} />
    <sprite nodeRef="list" frame="atlas:entry/tasks" y={28} width={100} />
    <sprite ref="picture" y={22} fit={96} />
    <node nodeRef="stars" y={-50}>
      <sprite frame="atlas:ui/mergeItem/star" x={-42} width={34} />
      <label ref="count" x={18} width={84} height={38} size={28} color={ink} />
    </node>
    <sprite nodeRef="call" frame="ui/common/btn_green" y={-48} width={122} height={50} active={false}>
      <label text="去建造" y={2} size={28} color={white} shadow={edges.green} />
    </sprite>
    <redDot tag="TaskRed" x={60} y={68} />
  </tap>
)
