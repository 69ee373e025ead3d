import type { Prefab } from '../../engine/jsx/build'
import type { Node } from '../../engine/Node'
import { tween } from '../../engine/Tween'
import { Button } from '../../engine/widgets/Button'
import { Label } from '../../engine/widgets/Label'
import { Sprite } from '../../engine/widgets/Sprite'
import { LoaderManager } from '../../framework/assets/LoaderManager'
import { gameNow } from '../../framework/gameClock'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { tellGuides } from '../../framework/registers/moments'
import { ConfigManager } from '../../framework/tables/ConfigManager'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { GuideManager } from '../../guide/GuideManager'
import { PlatAdaptorManager } from '../../platform/PlatAdaptorManager'
import { InviteListManager } from '../../social/InviteListManager'
import { PlayerHeaderManager } from '../../social/PlayerHeaderManager'
import { MergeManager } from '../MergeManager'
import type { FreeDepotData, MergeCellData } from '../types'

declare module '../../framework/windows/payloads' {
  interface EventPayloads {
    /** The items that went back to the board, by their cells there. */
    [GameEvent.DepotPushToMain]: [cells: Record<string, unknown>]
  }
}

/** Tiles on each shelf. */
const shelf = 5
/** How many shelves are seen at once, how high one is, and what the frame around them adds. */
const visibleShelves = { min: 2, max: 4 }
const shelfHeight = 153
const cabinetFrame = 30
/** How high the paper is without cabinet, friends and buttons, and what these take. */
const bareHeight = 160
const friendsHeight = 224
const buttonsHeight = 188
/** Items go to the free cell nearest to this one, the lower right one. */
const landingCell = 62

/** The warehouse with all its slots: takes items out, and sells more room. */
export class UIMergeDepotView extends UIBase {
  uiNode!: Node
  cabinet!: Node
  content!: Node
  /** One slot: img, btn_i, gezi, getType, img_yiguoqi, lock. */
  itemTemp!: Prefab
  /** The picture of a shelf. */
  desk!: Prefab
  /** The tile that sells the next slot. */
  itemEnd!: Prefab
  coinOpen!: Button
  coinCount!: Label
  inviteBtn!: Button
  friendsNode!: Node
  /** What was taken out while the window is open, by its cell. */
  private pushToMainCache: Record<string, MergeCellData> = {}

  override onLoad(): void {
    this.UIType = UIType.Dialog
    if (PlatAdaptorManager.Instance.offers('shareDepot')) return
    // Nobody can be invited from here.
    this.friendsNode.active = false
    this.inviteBtn.node.active = false
    this.coinOpen.node.x = 0
  }

  override Show(data?: unknown): void {
    super.Show(data)
    const platform = PlatAdaptorManager.Instance
    platform.showbox()
    platform.showbannerinter()
    this.showFriends()
    this.showSlots()
  }

  /** The live list of what is stored. */
  private get userData(): MergeCellData[] {
    return MergeManager.Instance.getData().mergeDepot
  }

  // Slots

  private showSlots(): void {
    const { content } = this
    const manager = MergeManager.Instance
    const price = manager.depotPrice
    const count = manager.getRealDepotNum()
    const extra = manager.getFreeDepotDataList()
    content.destroyChildren()
    for (let slot = 0; slot < count; slot++) {
      this.addSlot(slot, this.userData[slot], extra[slot - manager.getBaseDepotNum()])
    }
    const end = this.add(this.itemEnd.create())
    end.child('add')!.active = price !== undefined
    end.getComponentInChildren(Label)!.text = String(price ?? '')
    while (price !== undefined && content.children.length % shelf > 0) {
      const node = this.add(this.itemTemp.create())
      node.child('lock')!.active = true
    }
    const shelves = Math.ceil(content.children.length / shelf)
    const { min, max } = visibleShelves
    this.cabinet.height = shelfHeight * Math.min(Math.max(shelves, min), max) + cabinetFrame
    this.coinOpen.node.active = price !== undefined
    this.uiNode.height =
      this.cabinet.height +
      bareHeight +
      (this.friendsNode.active ? friendsHeight : 0) +
      (this.coinOpen.node.active || this.inviteBtn.node.active ? buttonsHeight : 0)
    this.coinCount.text = String(price ?? '')
    if (price === undefined) this.inviteBtn.node.x = 0
  }

  private add(node: Node): Node {
    if (this.content.children.length % shelf === 0) {
      const desk = this.desk.create()
      node.insertChild(desk, 0)
    }
    this.content.addChild(node)
    return node
  }

  private addSlot(slot: number, item?: MergeCellData, source?: FreeDepotData): void {
    const node = this.add(this.itemTemp.create())
    if (source) this.showSource(node, source)
    const picture = node.child('img')!
    node.child('btn_i')!.active = !!item
    if (!item) return
    ConfigUtils.showItem(item.id, picture.getComponent(Sprite)!)
    node.on('touchstart', () => tween(picture).to(0.1, { scale: 1.2 }).start())
    node.on('touchcancel', () => tween(picture).to(0.1, { scale: 1 }).start())
    node.on('touchend', () => this.takeOut(slot, picture))
    node.child('btn_i')!.on('touchend', touch => {
      if (GuideManager.Instance.curGuideState === 'depot') return
      touch.stop()
      tween(picture).to(0.1, { scale: 1 }).start()
      UIManager.Instance.ShowWindow(WindowID.UINewMergePathView, { propId: item.id })
    })
  }

  /** Marks a granted slot with its source, and with a stamp once it has expired. */
  private showSource(node: Node, { id, startTime, depotTime }: FreeDepotData): void {
    const row = ConfigManager.Instance.getDataByID('house', id)
    const now = gameNow()
    const isOver = depotTime !== -1 && startTime + depotTime * 60_000 < now
    node.child('getType')!.active = row?.bindType === 1
    node.child('img_yiguoqi')!.active = isOver
    const sprite = node.child('gezi')!.getComponent(Sprite)!
    if (isOver) sprite.frame = 'atlas:ui/common/img_ck_gezi_time_up'
    else if (row?.imgGezi) sprite.frame = `atlas:${row.imgGezi}`
  }

  private takeOut(slot: number, picture: Node): void {
    const manager = MergeManager.Instance
    const cell = manager.calcNewIdx(landingCell)
    const item = cell < 0 ? undefined : manager.pushItemToMainFromDepot(slot, cell)
    if (!item) {
      tween(picture).to(0.1, { scale: 1 }).start()
      return
    }
    this.pushToMainCache[cell] = item
    EventMonitor.Instance.Dispach(GameEvent.UpdateMergeDepot)
    this.showSlots()
    tellGuides('depotTaken')
  }

  itemEndClickEvent(): void {
    if (!this.takesTaps) return
    this.PlayClickAudio()
    MergeManager.Instance.buyDepotSlot(outcome => outcome === 'paid' && this.showSlots())
  }

  // Friends, each of whom holds one more slot open

  private showFriends(): void {
    const friends = InviteListManager.Instance.getDepotFriendsList()
    for (const [n, head] of this.friendsNode.child('friends')!.children.entries()) {
      const friend = friends[n]
      for (const name of ['zhezhao', 'jiahao']) head.child(`${name}${n + 1}`)!.active = !friend
      head.getComponent(Button)!.enabled = !friend
      if (!friend) continue
      const show = (name: string) => {
        const sprite = head.child(`${name}${n + 1}`)!.getComponent(Sprite)!
        return (frame: Sprite['frame']) => {
          if (sprite.isValid) sprite.frame = frame
        }
      }
      const { headerImg, headFrameId } = friend
      if (headerImg && headerImg !== 'test') LoaderManager.Instance.loadRemoteAsset(headerImg, show('header'))
      PlayerHeaderManager.Instance.getHeadFrameSFById(Number(headFrameId) - 1, show('headFrame'))
    }
  }

  shareBtnClick(): void {
    this.PlayClickAudio()
    PlatAdaptorManager.Instance.shareDepot({
      suc: () => UIManager.Instance.ShowTips('分享成功了，让好友帮你点一下吧'),
    })
  }

  onCloseBtnClick(): void {
    this.PlayClickAudio()
    EventMonitor.Instance.Dispach(GameEvent.DepotPushToMain, this.pushToMainCache)
    this.pushToMainCache = {}
    UIManager.Instance.DestroyWindow(WindowID.UIMergeDepotView)
    tellGuides('depotLeft')
  }
}
