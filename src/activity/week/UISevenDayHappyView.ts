import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { screen } from '../../engine/screen'
import { stopTweens, tween } from '../../engine/Tween'
import { Button } from '../../engine/widgets/Button'
import { Label } from '../../engine/widgets/Label'
import type { ProgressBar } from '../../engine/widgets/ProgressBar'
import { Sprite } from '../../engine/widgets/Sprite'
import { AppUtils } from '../../framework/AppUtils'
import type { DCList } from '../../framework/list/DCList'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { defineLanding } from '../../framework/registers/landings'
import { ConfigManager, type RowOf } from '../../framework/tables/ConfigManager'
import { phrase } from '../../framework/text/phrases'
import { TimeUtils } from '../../framework/text/TimeUtils'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { SevenDayHappyManager, type SevenTask } from '../SevenDayHappyManager'
import { SDHItem } from './SDHItem'

const days = 7
/** The distance of the list from the top of the screen. */
export const listTop = 690
const [openColour, shownColour, farColour] = [0xa8641c, 0x6b3f1d, 0x8d7c64]
const [reachedColour, aheadColour] = [0xd2386f, 0x8a6a44]

/** The fair of the first week: a tab for each day, its tasks, and the gifts for all the blossoms. */
export class UISevenDayHappyView extends UIBase {
  /** Where blossoms fly to. */
  xpNode!: Node
  selectView!: Node
  /** A tab: label, red, tag, lock. */
  selectBtn!: Prefab
  scrollView!: DCList
  integralProgressBar!: ProgressBar
  giftView!: Node
  /** A milestone: hua, integral, tick, gift. */
  giftItem!: Prefab
  integralTotal!: Label
  coolDown!: Label
  selectIndex = 1
  private taskList: SevenTask[] = []

  private get event(): SevenDayHappyManager {
    return SevenDayHappyManager.Instance
  }

  override onLoad(): void {
    this.UIType = UIType.Dialog
    defineLanding('sevenDayHappy', { point: () => this.xpNode.toWorld() }, this)
    const events = EventMonitor.Instance
    events.on(GameEvent.OnMainUpdate, this.tick, this)
    events.on(GameEvent.SevenDayHappyAddExp, this.showPoints, this)
    events.on(GameEvent.OpenSevenDayHappyNewList, this.initSelectView, this)
    events.on(GameEvent.RefreshSevenDayHappyList, this.initTaskView, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  override Show(data?: unknown): void {
    super.Show(data)
    this.onOrientationChange()
    if (!this.event.judgeIfCanOpen()) {
      this.onCloseClickCallBack()
      return
    }
    this.initSelectView()
    this.initTaskView()
    this.tick()
    this.showPoints()
  }

  /** The list takes what is left of the screen. */
  override onOrientationChange(): void {
    this.scrollView.node.height = screen.height - listTop
  }

  private tick(): void {
    const seconds = this.event.getSurplusTime()
    if (seconds > 0) TimeUtils.setTime(seconds, this.coolDown)
    else this.onCloseClickCallBack()
  }

  // Days

  private initSelectView(): void {
    for (let day = 1; day <= days; day++) {
      const tab = this.selectView.children[day - 1] ?? this.addTab(day)
      const [isOpen, isShown] = [day <= this.event.getOpenDay(), day === this.selectIndex]
      tab.child('tag')!.active = isShown
      tab.child('red')!.active = !isShown && this.event.getSpecialDayExistRed(day) === 1
      tab.child('lock')!.active = !isOpen
      tab.getComponent(Sprite)!.grey = !isOpen
      tab.child('label')!.color = isShown ? shownColour : isOpen ? openColour : farColour
    }
  }

  private addTab(day: number): Node {
    const tab = this.selectBtn.create()
    tab.child('label')!.getComponent(Label)!.text = `第${day}天`
    tab.getComponent(Button)!.onClick = () => this.onClickSelectBtn(day)
    this.selectView.addChild(tab)
    return tab
  }

  private onClickSelectBtn(day: number): void {
    if (day > this.event.getOpenDay()) {
      UIManager.Instance.ShowTips('下一天的任务将在今晚24时开启')
      return
    }
    if (day === this.selectIndex) return
    this.PlayClickAudio()
    this.selectIndex = day
    this.event.reordSelectRedClick(day)
    this.initTaskView()
    this.initSelectView()
  }

  // Tasks

  /** What can be claimed comes first, what has been claimed last. */
  private initTaskView(): void {
    const day = this.selectIndex
    const rankOf = ({ id }: SevenTask) =>
      this.event.judgeIsReceive(day, id) ? 2 : this.event.isDue(day, id) ? 0 : 1
    this.taskList = Object.keys(this.event.getTaskData(day))
      .map(id => ConfigManager.Instance.getDataByID('sevenTask', Number(id)))
      .filter(row => row !== undefined)
      .sort((a, b) => rankOf(a) - rankOf(b))
    this.scrollView.numItems = this.taskList.map(() => 1)
    this.scrollView.refreshList()
  }

  onItemRender(index: number, _group: number, list: DCList): void {
    list.getItemRootComponet(SDHItem, index)?.init(this.taskList[index]!)
  }

  // Blossoms and their gifts

  private showPoints(): void {
    const points = this.event.getExp()
    const rows = ConfigManager.Instance.getDataByLimit('totalAward', () => true)
    const maxExperience = Math.max(...rows.map(({ experience }) => experience))
    this.integralTotal.text = String(points)
    this.integralProgressBar.ratio = Math.min(points / maxExperience, 1)
    const { width } = this.integralProgressBar.node
    for (const [index, row] of rows.entries()) {
      const mark = this.giftView.children[index] ?? this.addMilestone()
      mark.x = (row.experience / maxExperience) * width - width / 2 - 10
      this.showMilestone(mark, row, index)
    }
  }

  private addMilestone(): Node {
    const mark = this.giftItem.create()
    this.giftView.addChild(mark)
    return mark
  }

  private showMilestone(mark: Node, row: RowOf<'totalAward'>, index: number): void {
    const isReached = row.experience <= this.event.getExp()
    const isClaimed = this.event.judgeGiftIsReceive(row.id)
    mark.child('hua')!.getComponent(Sprite)!.frame = `prefabs:sevenDays/blossom${isReached ? '' : '_far'}`
    const number = mark.child('integral')!
    number.getComponent(Label)!.text = String(row.experience)
    number.color = isReached ? reachedColour : aheadColour
    mark.child('tick')!.active = isClaimed
    const gift = mark.child('gift')!
    gift.active = !isClaimed
    gift.getComponent(Sprite)!.frame = `prefabs:sevenDays/gift${1 + (index % 3)}`
    stopTweens(gift)
    gift.angle = 0
    if (isReached && !isClaimed) tween(gift).to(0.2, { angle: 12 }).to(0.2, { angle: -12 }).repeat().start()
    gift.getComponent(Button)!.onClick = () => this.onGiftClick(row)
  }

  private onGiftClick({ id, experience }: RowOf<'totalAward'>): void {
    if (experience > this.event.getExp()) {
      UIManager.Instance.ShowTips('积分不足!完成下面任务,可获得积分')
      return
    }
    this.event.claimGift(id)
    this.showPoints()
  }

  onHuaClicked(): void {
    if (AppUtils.isTest) this.event.addExp(10)
  }

  // Ways out

  onHelpClickCallBack(): void {
    UIManager.Instance.ShowWindow(WindowID.UICommonHelpView, { des: phrase('events.sevenDays') })
  }

  onCloseClickCallBack(): void {
    this.PlayClickAudio()
    const change = { preWindows: [WindowID.UISevenDayHappyView], nextWindow: WindowID.UIMapView }
    UIManager.Instance.ShowWindow(WindowID.UICrossingView, change)
  }
}
