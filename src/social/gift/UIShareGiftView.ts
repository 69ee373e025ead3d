import type { ShareGiftRecord, ShareGiftSlot } from '../../data/contract/gifts'
import type { Node } from '../../engine/Node'
import { stopTweens, tween } from '../../engine/Tween'
import type { Button } from '../../engine/widgets/Button'
import type { Label } from '../../engine/widgets/Label'
import type { ProgressBar } from '../../engine/widgets/ProgressBar'
import { escapeRichText, type RichText } from '../../engine/widgets/RichText'
import { AppUtils } from '../../framework/AppUtils'
import { log } from '../../framework/log'
import { EventMonitor } from '../../framework/registers/EventMonitor'
import { GameEvent } from '../../framework/registers/GameEvent'
import { TimeUtils } from '../../framework/text/TimeUtils'
import { UIBase, UIType } from '../../framework/windows/UIBase'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import { AccountManager } from '../../platform/AccountManager'
import { PlatAdaptorManager } from '../../platform/PlatAdaptorManager'
import type { ShareLinkQuery } from '../../platform/ShareLink'
import { GiftManager, isTaken, milestones } from '../GiftManager'
import { shortName } from '../playerCard'
import { GiftState, type UIShareGiftItem } from './UIShareGiftItem'

/** How many gifts can be taken from friends in a day. */
const takesPerDay = 2
const maxNameLength = 10
/** The server's code for a gift that somebody else has taken meanwhile. */
const late = 2

/** A board of six gifts: the player's own, to take one and share the rest, or a friend's, to take one. */
export class UIShareGiftView extends UIBase<Partial<ShareLinkQuery> | undefined> {
  cells: UIShareGiftItem[] = []
  board!: Node
  placeholder!: Node
  myInfo!: Node
  otherInfo!: Node
  progress!: ProgressBar
  numDes!: Label
  numDes1!: Label
  otherPlayerDes!: RichText
  timeDes!: Label
  btnGet!: Node
  btnShare!: Node
  btnReset!: Node
  /** What the owner gets at each milestone of taken gifts. */
  btnGetDiamond: Button[] = []

  /** Whose board it is; empty for the player's own. */
  private owner = ''
  /** Positions count from 1; 0 for none. */
  private chosen = 0
  private locked = 0
  private startTime = 0

  private get gifts(): GiftManager {
    return GiftManager.Instance
  }

  override onLoad(): void {
    this.UIType = UIType.Dialog
    const events = EventMonitor.Instance
    events.on(GameEvent.RefreshShareGiftData, this.refresh, this)
    events.on(GameEvent.OnMainUpdate, this.showTime, this)
  }

  override onDestroy(): void {
    EventMonitor.Instance.ClearTarget(this)
  }

  override Show(data?: Partial<ShareLinkQuery>): void {
    super.Show(data)
    const { user_invite_openid: owner = '', player_name: name = '' } = data ?? {}
    this.owner = owner === AccountManager.Instance.OpenId ? '' : owner
    this.startTime = 0
    this.chosen = 0
    for (const node of [this.board, this.myInfo, this.otherInfo, this.btnGet, this.btnShare])
      node.active = false
    this.placeholder.active = true
    this.btnReset.active = AppUtils.hasDevHooks
    // The name comes from another player, and may contain markup.
    const written = escapeRichText(shortName(name, maxNameLength))
    this.otherPlayerDes.text = `邻居<color=#c7686a>${written}</color>在派发礼物耶\n选择一个拿走吧~`
    if (this.gifts.isCanShowBtn()) this.gifts.initGetdata()
    else this.end('活动刷新中，请6点后再来！')
  }

  private end(reason?: string): void {
    if (reason) UIManager.Instance.ShowTips(reason)
    this.gifts.setRecordOpenId('')
    UIManager.Instance.DestroyWindow(WindowID.UIShareGiftView)
  }

  private refresh(): void {
    if (!this.owner) {
      this.showOwn()
      return
    }
    const { owner } = this
    this.gifts.reqGetData(owner, (_error, code, board) => {
      if (!this.isValid || owner !== this.owner) return
      if (code === 0 && board) this.showFriends(board)
      else this.end(code === 1 ? '分享已过期' : undefined)
    })
  }

  private showBoard(slots: ShareGiftSlot[], startTime: number): void {
    const me = AccountManager.Instance.OpenId
    this.startTime = startTime
    this.placeholder.active = false
    this.board.active = true
    this.myInfo.active = !this.owner
    this.otherInfo.active = !!this.owner
    this.locked = slots.findIndex(({ openid }) => openid === me) + 1
    this.chosen = 0
    for (const [index, cell] of this.cells.entries()) {
      const slot = slots[index]
      if (!slot) continue
      const isMine = index + 1 === this.locked
      cell.show(slot, isMine ? GiftState.Mine : isTaken(slot) ? GiftState.Taken : GiftState.Free)
    }
    this.showTime()
  }

  // The player's own board

  private showOwn(): void {
    const board = this.gifts.getMyShareInfo()
    if (!board) return
    this.showBoard(this.gifts.getShareItems(), board.startDate)
    this.btnGet.active = !this.locked
    this.btnShare.active = !!this.locked
    const count = this.gifts.takenCount()
    this.numDes.text = `${count}/${this.cells.length}`
    this.progress.ratio = count / this.cells.length
    for (const [index, { node }] of this.btnGetDiamond.entries()) {
      const isReached = count >= milestones[index]!.gifts
      const isDone = !!this.gifts.getAwardState(index)
      const light = node.child('light')!
      light.active = isReached && !isDone
      node.child('done')!.active = isDone
      stopTweens(node)
      node.scale = 1
      stopTweens(light)
      light.angle = 0
      if (!light.active) continue
      tween(node).to(1, { scale: 1.12 }).to(1, { scale: 1 }).repeat().start()
      const isForAll = milestones[index]!.gifts === this.cells.length
      if (isForAll) tween(light).by(4, { angle: 360 }).repeat().start()
    }
  }

  onBtnGetDiamond({ data }: Button): void {
    const index = Number(data)
    if (this.gifts.takenCount() < milestones[index]!.gifts) return
    this.PlayClickAudio()
    if (!this.gifts.claimMilestone(index)) UIManager.Instance.ShowTips('已经领取完了')
    this.showOwn()
  }

  onBtnShare(): void {
    this.PlayClickAudio()
    UIManager.Instance.ShowLoading()
    const note = (what: string) => (answer?: unknown) => log.info('shareGift', what, answer)
    const callbacks = { suc: note('suc'), fail: note('fail'), complete: note('complete') }
    PlatAdaptorManager.Instance.shareGift(this.gifts.getShareList(), callbacks)
    this.gifts.setIsShare()
  }

  /** For those who try the game out: a new board has new gifts. */
  onBtnReset(): void {
    if (AppUtils.hasDevHooks) this.gifts.resetData()
  }

  // A friend's board

  private showFriends(board: ShareGiftRecord): void {
    if (!board.items.some(({ openid }) => openid === this.owner)) {
      this.end('分享已过期')
      return
    }
    this.showBoard(board.items, board.startDate)
    const taken = this.gifts.getHasgetNums()
    this.btnShare.active = false
    this.btnGet.active = !this.locked && taken < takesPerDay && this.cells.some(({ isFree }) => isFree)
    this.numDes1.text = `今日已领取${taken}/${takesPerDay}次`
  }

  // Taking one

  onCellClick({ data }: Button): void {
    const position = Number(data)
    if (this.locked || !this.cells[position - 1]!.isFree) return
    this.PlayClickAudio()
    this.chosen = position
    for (const cell of this.cells) cell.setSelected(cell.position === position)
  }

  onBtnGet(): void {
    const { chosen, owner } = this
    if (!chosen) {
      UIManager.Instance.ShowTips('先选一个礼物吧')
      return
    }
    this.PlayClickAudio()
    this.btnGet.active = false
    this.locked = chosen
    if (!owner) {
      this.gifts.takeOwnGift(chosen)
      return
    }
    this.gifts.takeFriendsGift(owner, chosen, (error, code) => {
      if (!this.isValid || owner !== this.owner) return
      if (error) {
        this.btnGet.active = true
        this.locked = 0
      } else if (code) {
        if (code === late) UIManager.Instance.ShowTips('慢了一步，换一个吧')
        this.refresh()
      }
    })
  }

  // Ways out

  private showTime(): void {
    if (!this.startTime) return
    const seconds = this.gifts.dealShareTimeIsOut(this.startTime)
    if (seconds > 0) this.timeDes.text = TimeUtils.cdTimeToString(Math.floor(seconds))
    else this.end(this.owner ? '分享已过期' : '活动刷新中，请6点后再来！')
  }

  onBtnClose(): void {
    this.PlayClickAudio()
    this.end()
  }
}
