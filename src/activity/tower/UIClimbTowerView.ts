import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import { Button } from '../../engine/widgets/Button'
import { Label } from '../../engine/widgets/Label'
import type { ProgressBar } from '../../engine/widgets/ProgressBar'
import { Sprite } from '../../engine/widgets/Sprite'
import { play, type Step } from '../../framework/acts/Script'
import { AudioManager } from '../../framework/assets/AudioManager'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { TimeUtils } from '../../framework/text/TimeUtils'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { AnalyticsManager } from '../../platform/AnalyticsManager'
import { setImg1, showTipWindiow } from '../../rewards/pictures'
import { beingPaidText } from '../../rewards/purchase'
import { ClimbTowerManager, type TowerEntry, TowerType } from '../ClimbTowerManager'
import { buySweep, isFloorBeingPaid, priceOf, showFloorPrice } from './sweeps'
import { TowerFloor } from './TowerFloor'

declare module '../../framework/windows/payloads' {
  interface WindowPayloads {
    [WindowID.UIClimbTowerView]: { towerId: RowId }
  }
}

const above = 50

/** A tower: its floors in sight, the gifts at its milestones, and the broom. */
export class UIClimbTowerView extends UIBase<{ towerId: RowId }> {
  heading!: Label
  stack!: Node
  floor!: Prefab
  swept!: Label
  time!: Label
  progress!: ProgressBar
  gifts!: Node
  gift!: Prefab
  /** Shown once every gift was collected. */
  finished!: Node
  fixedGroup!: Node
  loopGroup!: Node
  commonIcon!: Sprite
  commonPrice!: Label
  nextIcon!: Sprite
  nextPrice!: Label
  loopHint!: Label
  oneIcon!: Sprite
  onePrice!: Label
  tenPrice!: Label
  private towerId: RowId = 0
  private floors: TowerFloor[] = []

  private get tower(): ClimbTowerManager {
    return ClimbTowerManager.Instance
  }

  override onLoad(): void {
    this.UIType = UIType.Dialog
    const events = EventMonitor.Instance
    events.on(GameEvent.TowerUpdate, this.initProgress, this)
    events.on(GameEvent.OnMainUpdate, this.tick, this)
    events.on(GameEvent.PaymentsChanged, this.showBtn, this)
    events.on(GameEvent.TowerMoneyPayFinish, (_event, { getData }) => this.descend(getData.newTower), this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  override Show({ towerId }: { towerId: RowId }): void {
    super.Show({ towerId })
    this.towerId = towerId
    this.heading.text = ConfigManager.Instance.getDataByID('toweract', towerId)?.towername ?? ''
    this.tower.openTotal(towerId)
    this.tick()
    this.buildFloors()
    this.showBtn()
    this.tower.setIsEntrer(towerId)
    this.initProgress()
  }

  private tick(): void {
    const seconds = this.tower.secondsLeft(this.towerId)
    if (seconds > 0) {
      TimeUtils.setTime(seconds, this.time)
      return
    }
    this.tower.sendReward(this.towerId)
    UIManager.Instance.ShowTips('活动结束')
    this.onBackClicked()
  }

  // Floors

  private addFloor(): TowerFloor {
    const node = this.floor.create()
    // Each stands in front of the one above it.
    this.stack.addChild(node, -this.floors.length)
    const floor = node.getComponent(TowerFloor)!
    this.floors.push(floor)
    return floor
  }

  private get special(): RowId | undefined {
    return ConfigManager.Instance.getDataByID('toweract', this.towerId)?.spaward
  }

  /** Puts the floors where they belong, one on top of the other. */
  private arrange(): void {
    let y = 0
    for (const [index, entry] of this.tower.getCurAllTowerData(this.towerId).entries()) {
      const floor = this.floors[index] ?? this.addFloor()
      floor.show(entry, index, this.special)
      floor.node.setPosition(0, y)
      floor.node.zIndex = -index
      y += floor.height
    }
  }

  private buildFloors(): void {
    this.arrange()
    const steps: Step[] = this.floors.flatMap(({ node }, index) => {
      const { y } = node
      node.opacity = 0
      const land = tween(node).to(0.1, { y, opacity: 255 })
      return [() => node.setPosition(0, y + above), land, this.floors[index]!.squash()]
    })
    play(steps, { mask: 'tower', node: this.node })
  }

  /** New floors come from above as those that were swept sink away. */
  private descend(entries: TowerEntry[]): void {
    const steps = entries.flatMap((entry): Step[] => [
      () => this.lower(entry),
      0.1,
      { decide: () => this.floors.at(-1)!.squash() },
    ])
    play([...steps, () => this.arrange(), () => this.showBtn()], { mask: 'tower', node: this.node })
  }

  private lower(entry: TowerEntry): void {
    const [bottom, ...others] = this.floors
    const top = others.at(-1)!
    AudioManager.Instance.playSoundEffectByName('other/task_finish')
    const { height } = bottom!
    for (const { node } of others)
      tween(node)
        .to(0.1, { y: node.y - height })
        .start()
    const y = top.node.y + top.height - height
    // The bottom floor has sunk away, and is reused at the top.
    this.floors = [...others, bottom!]
    bottom!.show(entry, others.length, this.special)
    bottom!.node.zIndex = top.node.zIndex - 1
    bottom!.node.setPosition(0, y + height + above)
    tween(bottom!.node).to(0.1, { y }).start()
  }

  // Prices

  private showBtn(): void {
    const { tower, towerId } = this
    const row = ConfigManager.Instance.getDataByID('toweract', towerId)
    const isLoop = tower.getCurProgress(towerId) >= tower.layerCount(towerId)
    this.fixedGroup.active = !isLoop
    this.loopGroup.active = isLoop
    showFloorPrice(tower.getCurTowerData(towerId), this.commonIcon, this.commonPrice)
    if (isFloorBeingPaid(towerId)) this.commonPrice.text = beingPaidText
    const next = tower.getNextTowerData(towerId)
    if (next?.towerType === TowerType.Loop) {
      this.nextIcon.node.active = false
      this.nextPrice.text = '高级清扫'
    } else showFloorPrice(next, this.nextIcon, this.nextPrice)
    this.loopHint.text = `再清扫${(row?.mugengacha ?? 0) - tower.getNextShowSpaward(towerId)}次后必出高级层`
    const isFree = tower.getFreeRewardCount(towerId) > 0
    this.oneIcon.frame = isFree ? 'atlas:common/adIcon' : 'ui/common/icon_diamond'
    this.onePrice.text = isFree ? '免费' : String(row?.mugenonedrop ?? '')
    this.tenPrice.text = String(row?.mugentendrop ?? '')
  }

  OnCommonClearBtn(): void {
    if (!this.takesTaps) return
    this.report()
    buySweep(this.towerId, priceOf(this.towerId, 1), 1)
  }

  onOneClearBtn(): void {
    if (!this.takesTaps) return
    this.report()
    const { tower, towerId } = this
    if (tower.getFreeRewardCount(towerId) > 0) {
      AnalyticsManager.Instance.sendEvent('toweradv', {
        towerId,
        clickCount: tower.getUsedFreeRewardCount(towerId),
      })
      buySweep(towerId, 'video', 1)
    } else this.buyLoop(1)
  }

  onTenClearBtn(): void {
    if (!this.takesTaps) return
    this.report()
    this.buyLoop(10)
  }

  private buyLoop(payCount: 1 | 10): void {
    const { tower, towerId } = this
    const [oneDraw, tenDraw] = [tower.getOneDrawCount(towerId), tower.getTenDrawCount(towerId)]
    AnalyticsManager.Instance.sendEvent('towergacha', { towerId, oneDraw, tenDraw })
    if (tower.getIsNoTip(towerId)) buySweep(towerId, priceOf(towerId, payCount), payCount)
    else UIManager.Instance.ShowWindow(WindowID.UIPayClearCountView, { towerId, payCount })
  }

  private report(): void {
    const progress = this.tower.getCurProgress(this.towerId)
    AnalyticsManager.Instance.sendEvent('towerclimb', { towerId: this.towerId, progress })
  }

  // Gifts at milestones

  private initProgress(): void {
    const { tower, towerId } = this
    const count = tower.getCurProgress(towerId)
    this.swept.text = String(count)
    const isFinished = tower.judgeIsAllReward(towerId)
    this.finished.active = isFinished
    this.progress.node.active = !isFinished
    this.gifts.active = !isFinished
    const gifts = tower.milestones(towerId)
    const last = gifts.at(-1)?.floors ?? 1
    this.progress.ratio = count / last
    const { width } = this.progress.node
    for (const [index, gift] of gifts.entries()) {
      const node = this.gifts.children[index] ?? this.addGift()
      node.x = (width * gift.floors) / last - width / 2
      this.showGift(node, gift)
    }
  }

  private addGift(): Node {
    const node = this.gift.create()
    this.gifts.addChild(node)
    return node
  }

  private showGift(node: Node, gift: { floors: number; dropId: number }): void {
    const { tower, towerId } = this
    const isReached = tower.getCurProgress(towerId) >= gift.floors
    const isTaken = tower.judgeIsReceived(towerId, gift.floors)
    const [award] = ConfigUtils.getItemInfoByDropId(gift.dropId, 'drop')
    const tile = node.child('tile')!
    const picture = tile.child('picture')!
    if (award) setImg1(award.itemType, award.itemId, picture)
    picture.getComponent(Sprite)!.grey = !isReached
    tile.opacity = isTaken ? 120 : 255
    node.child('floors')!.getComponent(Label)!.text = `第${gift.floors}层`
    node.child('tick')!.active = isTaken
    node.child('dot')!.active = isReached && !isTaken
    stopTweens(tile)
    tile.angle = 0
    const isDue = isReached && !isTaken
    if (isDue)
      tween(tile)
        .to(0.2, { angle: 5 })
        .to(0.2, { angle: -5 })
        .to(0.2, { angle: 0 })
        .delay(0.5)
        .repeat()
        .start()
    tile.getComponent(Button)!.onClick = () => {
      if (isTaken || !award) return
      if (isDue) {
        tower.claimGift(towerId, gift.floors)
        this.initProgress()
      } else showTipWindiow(award.itemType, award.itemId ?? 0)
    }
  }

  // Ways out

  onHelpBtnClicked(): void {
    const { towername: title, towerhelp: des } =
      ConfigManager.Instance.getDataByID('toweract', this.towerId) ?? {}
    UIManager.Instance.ShowWindow(WindowID.UICommonHelpView, { title, des })
  }

  onBackClicked(): void {
    // A purchase there would sweep a tower that the player has left.
    UIManager.Instance.DestroyWindow(WindowID.UIPayClearCountView)
    const change = { preWindows: [WindowID.UIClimbTowerView], nextWindow: WindowID.UIMapView }
    UIManager.Instance.ShowWindow(WindowID.UICrossingView, change)
  }
}
