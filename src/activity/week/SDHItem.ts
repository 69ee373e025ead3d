import type { Label } from '../../engine/widgets/Label'
import type { ProgressBar } from '../../engine/widgets/ProgressBar'
import type { Sprite } from '../../engine/widgets/Sprite'
import { AppUtils } from '../../framework/AppUtils'
import { DCItemBase } from '../../framework/list/DCItemBase'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import type { RowId } from '../../framework/tables/ConfigManager'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { BtnStatus } from '../../framework/tables/LevelUtils'
import type { TextButton } from '../../framework/widgets/buttons'
import { UIManager } from '../../framework/windows/UIManager'
import type { RewardIcon } from '../../rewards/RewardIcon'
import { SevenDayHappyManager, type SevenTask } from '../SevenDayHappyManager'
import { goTo, titleOf } from './weekTasks'

/** A task of the first week: how far it is, what it pays, and the way there. */
export class SDHItem extends DCItemBase {
  card!: Sprite
  title!: Label
  progressBar!: ProgressBar
  bar!: Label
  button!: TextButton
  done!: Label
  rewards: RewardIcon[] = []
  btnStatus = BtnStatus.Unlocked
  private row!: SevenTask

  override init(row: SevenTask): void {
    this.row = row
    this.title.text = titleOf(row.taskType, this.target, row.taskNum)
    const awards = ConfigUtils.getItemInfoByDropId(row.taskAward, 'drop')
    for (const [index, reward] of this.rewards.entries()) reward.show(awards[index])
    this.initProgress()
    this.initBtn()
  }

  override addEvent(): void {
    EventMonitor.Instance.on(GameEvent.RefreshSevenDayHappyBar, this.onProgress, this)
  }

  override removeEvent(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  private get target(): number {
    return SevenDayHappyManager.Instance.getTaskNum(this.row.taskType, this.row.taskNum)
  }

  private onProgress(_event: string, { taskId }: { taskId: RowId }): void {
    if (taskId === this.row.id) this.initProgress()
  }

  private initProgress(): void {
    const count = SevenDayHappyManager.Instance.getCurProgress(this.row.dayStart, this.row.id)
    this.progressBar.ratio = count / this.target
    this.bar.text = `${count}/${this.target}`
  }

  private initBtn(): void {
    const { dayStart, id } = this.row
    const event = SevenDayHappyManager.Instance
    this.btnStatus = event.judgeIsReceive(dayStart, id)
      ? BtnStatus.Close
      : event.isDue(dayStart, id)
        ? BtnStatus.Open
        : BtnStatus.Unlocked
    const isClaimed = this.btnStatus === BtnStatus.Close
    const isDue = this.btnStatus === BtnStatus.Open
    this.card.frame = `ui/common/${isClaimed ? 'card_locked' : isDue ? 'card_ready' : 'card'}`
    this.progressBar.node.active = !isClaimed
    this.done.node.active = isClaimed
    this.button.node.active = !isClaimed
    this.button.wear(isDue ? 'green' : 'orange')
    this.button.text = isDue ? '领取' : '前往'
  }

  onBtnClicked(): void {
    if (this.btnStatus === BtnStatus.Close) UIManager.Instance.ShowTips('已领取')
    else if (this.btnStatus === BtnStatus.Open || AppUtils.isTest) this.claim()
    else goTo(this.row.taskType)
  }

  private claim(): void {
    SevenDayHappyManager.Instance.claimTask(this.row.dayStart, this.row.id)
    this.initBtn()
  }
}
