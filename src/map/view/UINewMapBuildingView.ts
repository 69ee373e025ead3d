import { UserManager } from '../../data/UserManager'
import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import type { Button } from '../../engine/widgets/Button'
import { Label } from '../../engine/widgets/Label'
import type { Sprite } from '../../engine/widgets/Sprite'
import { AppUtils } from '../../framework/AppUtils'
import { ActionUtils } from '../../framework/acts/ActionUtils'
import { AudioManager } from '../../framework/assets/AudioManager'
import { tellGuides } from '../../framework/registers/moments'
import type { RowId } from '../../framework/tables/ConfigManager'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { isAtGuideStart, isMainGuideShown } from '../../guide/script'
import { MergeManager } from '../../merge/MergeManager'
import { showReward } from '../../rewards/pictures'
import { TaskManager } from '../../tasks/TaskManager'
import { findOldPicture, findTaskPicture } from '../../tasks/taskPicture'
import { buildingAwards, type Task, TaskRowType } from '../../tasks/taskRows'
import { ItemTempelte } from './ItemTempelte'
import { showFinger } from './MapStarCtrl'

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UINewMapBuildingView]: { taskId: RowId }
  }
}

/** A building task: what it costs, what it pays, and the button that builds. */
export class UINewMapBuildingView extends UIBase<{ taskId: RowId }> {
  title!: Label
  /** One layout for tasks that take items, and one for those that take stars. */
  content!: Node
  itemItem!: Prefab
  /** How the place looks, and how it will. */
  before!: Sprite
  after!: Sprite
  twinkle!: Node
  price!: Node
  rewards!: Node
  rewardItem!: Prefab
  rewardContent!: Node
  closeBtn!: Button
  contentBtn!: Button
  taskId: RowId = 0
  config!: Task
  private isReady = false
  /** Until the window has gone, further taps do nothing. */
  private isDone = false

  override onLoad(): void {
    this.UIType = UIType.Dialog
    this.contentBtn.node.on('touchend', this.onBtnClick, this)
  }

  override Show(data: { taskId: RowId }): void {
    super.Show(data)
    this.taskId = data.taskId
    this.config = TaskManager.Instance.getTaskDataById(data.taskId)!
    this.title.text = this.config.title ?? ''
    const type = this.config.type
    const [items, stars] = this.content.children as [Node, Node]
    items.active = type === TaskRowType.BuildByItems
    stars.active = type === TaskRowType.BuildByTicket
    this.price.active = stars.active
    if (!stars.active) this.rewards.x = 0
    const isMet = (items.active && this.setContent1(items)) || (stars.active && this.setContent3(stars))
    this.setReward()
    this.setBtn(isMet)
    tellGuides('taskShown', { id: data.taskId })
    if (isAtGuideStart()) showFinger(this.contentBtn.node, 150, -40)
  }

  /** The guide may end while the dialog is open. */
  override update(): void {
    this.closeBtn.node.active = !isMainGuideShown()
  }

  // What it costs

  /** Shows the items that the task takes. Returns whether all of them lie on the board. */
  setContent1(layout: Node): boolean {
    setText(layout.child('des')!, this.config.des)
    const wanted = this.config.itemList
    const [several, single] = layout.child('bg')!.children as [Node, Node]
    single.active = wanted.length === 1
    several.active = !single.active
    const owned = MergeManager.Instance.checkItems(wanted.map(([id]) => id))
    for (const [index, [id, count]] of wanted.entries()) {
      const cell = this.itemItem.create()
      layout.child('itemContent')!.addChild(cell)
      cell.getComponent(ItemTempelte)!.init(id, owned[index]!, count)
    }
    return wanted.every(([, count], index) => owned[index]! >= count)
  }

  /** Shows what will be built and how many stars it takes. Returns whether the player has them. */
  setContent3(layout: Node): boolean {
    setText(layout.child('des')!, this.config.des)
    setText(this.price.child('num')!, `-${this.config.ticket}`)
    findTaskPicture(this.config, picture => {
      if (this.isValid) this.after.frame = picture
    })
    findOldPicture(this.config, picture => {
      if (this.isValid) this.before.frame = picture
    })
    tween(this.twinkle).to(0.9, { scale: 1.25 }).to(0.9, { scale: 0.9 }).repeat().start()
    return UserManager.Instance.getTicket() >= Number(this.config.ticket)
  }

  // What it pays

  private setReward(): void {
    for (const award of buildingAwards(this.config)) {
      const cell = this.rewardItem.create()
      this.rewardContent.addChild(cell)
      setText(cell.child('number')!, `x${award.Num}`)
      showReward(award, cell.child('icon')!)
    }
  }

  // The button

  setBtn(isMet: boolean): void {
    this.isReady = isMet || AppUtils.mapTest
    const { node } = this.contentBtn
    const finish = node.child('finishBtn')!
    finish.active = this.isReady
    node.child('normalBtn')!.active = !this.isReady
    this.contentBtn.enabled = this.isReady
    stopTweens(finish)
    if (this.isReady) ActionUtils.setRepeatForever(finish)
  }

  private onBtnClick(): void {
    if (this.isDone) return
    this.isDone = true
    UIManager.Instance.DestroyWindow(WindowID.UINewMapBuildingView)
    // Stars and items may have gone since the window opened.
    const isBuilt = this.isReady && this.build()
    if (!this.isReady) {
      UIManager.Instance.ShowWindow(WindowID.UICrossingView, {
        preWindows: [WindowID.UIMapView],
        nextWindow: WindowID.UIMergeView,
      })
    }
    if (isBuilt || !this.isReady) tellGuides('taskTapped', { id: this.taskId, isReady: isBuilt })
  }

  private build(): boolean {
    if (!TaskManager.Instance.taskFinish(this.taskId)) return false
    AudioManager.Instance.playSoundEffectByName('other/task_finish')
    return true
  }

  onCloseBtnClicked(): void {
    this.PlayClickAudio()
    UIManager.Instance.DestroyWindow(WindowID.UINewMapBuildingView)
  }
}

function setText(node: Node, text = ''): void {
  node.getComponent(Label)!.text = text
}
