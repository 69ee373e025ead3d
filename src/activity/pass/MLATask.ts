import type { scrollViewIntegrate } from '../../framework/list/scrollViewIntegrate'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { RedManager } from '../../framework/registers/RedManager'
import type { RowId } from '../../framework/tables/ConfigManager'
import { MLAManager } from '../MLAManager'
import { MLAItemBase } from './MLAItemBase'

export const headingHeight = 96

/** The tasks of the day in a season pass. */
export class MLATask extends MLAItemBase {
  scrollView!: scrollViewIntegrate
  private MLAId: RowId = 0

  override onLoad(): void {
    EventMonitor.Instance.on(GameEvent.RefreshAllMLATaskList, this.fill, this)
  }

  override onEnable(): void {
    if (this.MLAId) this.fill()
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  override init(MLAId: RowId): void {
    this.MLAId = MLAId
    this.scrollView.node.height = this.node.height - headingHeight
    this.fill()
  }

  private fill(): void {
    const { MLAId } = this
    const tasks = MLAManager.Instance.tasks.tasksOf(MLAId)
    this.scrollView.framingLoad([...tasks].sort((a, b) => (a.order ?? 0) - (b.order ?? 0)))
    RedManager.Instance.RefreshCurRedShow('toggle_task', { MLAId })
  }
}
