import { ActivityManager } from '../../activity/ActivityManager'
import { MLAManager } from '../../activity/MLAManager'
import { MLABtn } from '../../activity/pass/MLABtn'
import { IntegralBtn } from '../../activity/stripButtons'
import { UserManager } from '../../data/UserManager'
import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import type { Label } from '../../engine/widgets/Label'
import { Layout } from '../../engine/widgets/Layout'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { RedManager } from '../../framework/registers/RedManager'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { guideEnd, MLAType } from '../../framework/tables/LevelUtils'
import { TagFingers } from '../../guide/TagFingers'
import { GiftBagManager } from '../../shop/GiftBagManager'
import { UIBtnGiftItem } from '../../shop/UIBtnGiftItem'
import { MergeTaskCtrl } from './MergeTaskCtrl'
import { stackInPairs } from './stackInPairs'

const fingerTag = 'taskFinger'
const fingerLevel = 7
/** How long the stars take to fly here. */
const flightSeconds = 1.5
/** `showEnterIcon` of an activity whose orders pay points. Others have a board with its own rewards. */
const pointsEntry = 1

/** The orders of the main board, with the player's stars and the buttons of passes and activities beside them. */
export class mergeMainLineTask extends MergeTaskCtrl {
  ticketBtn!: Node
  ticketNum!: Label
  mergePassBtn!: Prefab
  christmasBtn!: Prefab
  IntegralView!: Node
  btnRewardMerge!: Prefab
  rewardMergeView!: Node
  giftNode!: Node

  override onLoad(): void {
    EventMonitor.Instance.on(GameEvent.OnUpdateTicket, this.onUpdateTicket, this)
    EventMonitor.Instance.on(GameEvent.RefreshLevelGiftBtn, this.refreshLevelGiftBtn, this)
    EventMonitor.Instance.on(GameEvent.OnUpdateRed, this.onUpdateRed, this)
    // The buttons of events disappear by themselves when those end.
    EventMonitor.Instance.on(GameEvent.OnMainUpdate, this.refreshMainScrollView, this)
  }

  mergeMainLineInit(withPasses = true): void {
    this.init()
    this.ticketNum.text = String(UserManager.Instance.getTicket())
    this.pointAtTasks(RedManager.Instance.updateRedTag('TaskRed'))
    if (withPasses) this.refreshPassBtn()
    if (UserManager.Instance.getGuidStepID() >= guideEnd) this.refreshIntegralBtn()
    this.refreshLevelGiftBtn()
  }

  private onUpdateRed(_event: string, tag: string, isDue: boolean): void {
    if (tag === 'TaskRed') this.pointAtTasks(isDue)
  }

  /** New players are led to what they can build. */
  private pointAtTasks(isDue: boolean): void {
    if (UserManager.Instance.getLevel() < fingerLevel) {
      TagFingers.Instance.showFinger(this.ticketBtn, fingerTag, isDue, true)
      return
    }
    TagFingers.Instance.hideFinger(fingerTag)
    EventMonitor.Instance.off(GameEvent.OnUpdateRed, this.onUpdateRed, this)
  }

  /** Stars that fly count once they have arrived. */
  private onUpdateTicket(_event: string, { inAni }: { inAni?: boolean } = {}): void {
    const show = () => {
      this.ticketNum.text = String(UserManager.Instance.getTicket())
    }
    if (!inAni) show()
    else
      this.scheduleOnce(() => {
        show()
        stopTweens(this.ticketBtn)
        tween(this.ticketBtn).to(0.1, { scale: 1.2 }).to(0.1, { scale: 1 }).start()
      }, flightSeconds)
  }

  // Beside the cards

  refreshPassBtn(): void {
    for (const { node } of this.rootNode.getComponentsInChildren(MLABtn)) node.destroy()
    for (const id of MLAManager.Instance.getActivity(MLAType.Open)) {
      if (!ConfigManager.Instance.getDataByID('MainlineActivity', id)?.enterType) continue
      const node = this.mergePassBtn.create()
      this.rootNode.insertChild(node, 1)
      node.getComponent(MLABtn)!.render(id)
    }
  }

  refreshIntegralBtn(): void {
    for (const view of this.views) view.destroyChildren()
    const config = ConfigManager.Instance
    const openLevel = Number(config.getDataByID('system', 'activity')?.openLevel)
    const isOpen = UserManager.Instance.getLevel() >= openLevel
    const current = ActivityManager.Instance.getRunningAndUpcoming()
    for (const { id, showEnterIcon } of config.getDataByLimit('act', row => !!row.showEnterIcon)) {
      if (!isOpen || !current.includes(id)) continue
      const [button, view] =
        showEnterIcon === pointsEntry
          ? [this.christmasBtn, this.IntegralView]
          : [this.btnRewardMerge, this.rewardMergeView]
      const node = button.create()
      view.addChild(node)
      node.getComponent(IntegralBtn)!.init(id)
    }
  }

  private get views(): Node[] {
    return [this.IntegralView, this.rewardMergeView]
  }

  override refreshMainScrollView(): void {
    const { views, ticketBtn, mainScrollView } = this
    const entries = this.rootNode.children
      .filter(node => node !== ticketBtn && node !== mainScrollView.node)
      .flatMap(node => (views.includes(node) ? node.children : [node]))
    stackInPairs(entries.filter(({ active }) => active))
    for (const view of views) view.getComponent(Layout)!.arrange()
    super.refreshMainScrollView()
  }

  /** Offers the last of the gifts that levels have brought. */
  refreshLevelGiftBtn(): void {
    const gift = GiftBagManager.Instance.getMainViewBtns().at(-1)
    this.giftNode.active = gift !== undefined
    if (gift !== undefined) this.giftNode.getComponent(UIBtnGiftItem)!.SetData(gift, true)
    this.refreshMainScrollView()
  }
}
