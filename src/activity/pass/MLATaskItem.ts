import type { Label } from '../../engine/widgets/Label'
import type { ProgressBar } from '../../engine/widgets/ProgressBar'
import type { Sprite } from '../../engine/widgets/Sprite'
import { scrollViewItemBase } from '../../framework/list/scrollViewItemBase'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import type { RowId, RowOf } from '../../framework/tables/ConfigManager'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { TaskStatus } from '../../framework/tables/LevelUtils'
import type { TextButton } from '../../framework/widgets/buttons'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { setImg1 } from '../../rewards/pictures'
import type { RewardIcon } from '../../rewards/RewardIcon'
import { MLAManager } from '../MLAManager'
import { claimTask } from './claims'

/** A task of the day in a season pass. */
export class MLATaskItem extends scrollViewItemBase {
  card!: Sprite
  titla!: Label
  progressBar!: ProgressBar
  bar!: Label
  btn!: TextButton
  done!: Label
  rewards: RewardIcon[] = []
  private row!: RowOf<'entrust'>

  override onLoad(): void {
    EventMonitor.Instance.on(GameEvent.refreshMLATaskList, this.onChange, this)
    EventMonitor.Instance.on(GameEvent.RefreshMLATaskprogressBar, this.onCount, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  override init(row: RowOf<'entrust'>): void {
    this.row = row
    this.titla.text = row.text
    const awards = ConfigUtils.getItemInfoByDropId(row.dropId, 'drop')
    for (const [index, reward] of this.rewards.entries()) {
      reward.show(awards[index])
      // Each pass has draw coins of its own.
      const { itemType, itemId } = awards[index] ?? {}
      if (itemType) setImg1(itemType, itemId, reward.picture.node, { MLAid: row.actId })
    }
    this.refresh()
  }

  private onChange(_event: string, { taskId }: { taskId: RowId }): void {
    if (taskId === this.row?.id) this.refresh()
  }

  /** The event is sent just before the count changes, so this waits for the next frame. */
  private onCount(_event: string, { key }: { key: RowId }): void {
    if (key === this.row?.id) this.scheduleOnce(() => this.refresh())
  }

  private get status(): TaskStatus {
    const { tasks } = MLAManager.Instance
    if (tasks.data(this.row.actId, this.row.id).Received) return TaskStatus.Received
    return tasks.isFinished(this.row) ? TaskStatus.CanReceived : TaskStatus.NotReceived
  }

  private refresh(): void {
    const { tasks } = MLAManager.Instance
    const target = tasks.targetOf(this.row)
    const count = Math.min(tasks.data(this.row.actId, this.row.id).count, target)
    const { status } = this
    const [isDue, isClaimed] = [status === TaskStatus.CanReceived, status === TaskStatus.Received]
    this.progressBar.node.active = target >= 1 && !isClaimed
    this.progressBar.ratio = count / target
    this.bar.text = `${count}/${target}`
    this.card.frame = `ui/common/${isClaimed ? 'card_locked' : isDue ? 'card_ready' : 'card'}`
    this.done.node.active = isClaimed
    this.btn.node.active = !isClaimed
    this.btn.wear(isDue ? 'green' : 'orange')
    this.btn.text = isDue ? '可领取' : '前往'
  }

  onBtnClicked(): void {
    if (this.status === TaskStatus.NotReceived) {
      const change = { preWindows: [WindowID.UIMLAView], nextWindow: WindowID.UIMergeView }
      UIManager.Instance.ShowWindow(WindowID.UICrossingView, change)
      return
    }
    claimTask(this.row, () => {
      if (this.isValid) this.refresh()
    })
  }
}
