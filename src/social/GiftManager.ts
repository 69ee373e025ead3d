import type { Answered, Asked } from '../data/contract/contract'
import { gameDay } from '../data/contract/days'
import type { gifts, ShareGiftRecord, ShareGiftSlot } from '../data/contract/gifts'
import { type ServerAnswer, switchedOff, unreachable } from '../data/gameServer'
import { UserManager } from '../data/UserManager'
import { AppUtils } from '../framework/AppUtils'
import { gameNow } from '../framework/gameClock'
import { tell } from '../framework/registers/deeds'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { SectionStorage } from '../framework/save/SectionStorage'
import { ConfigManager } from '../framework/tables/ConfigManager'
import { DropTpye, guideEnd } from '../framework/tables/LevelUtils'
import type { UIBase } from '../framework/windows/UIBase'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { instanceOf } from '../host/instances'
import { AccountManager } from '../platform/AccountManager'
import { PlatAdaptorManager } from '../platform/PlatAdaptorManager'
import type { ShareLinkQuery } from '../platform/ShareLink'
import { grantAndShowAwards } from '../rewards/awards'
import { askNeighbours } from './askNeighbours'
import { isPause, secondsLeft } from './gift/days'
import { drawGifts } from './gift/drawGifts'
import { addPendingTake, type PendingTake, pendingTakes, removePendingTake } from './gift/pendingTakes'

declare module '../framework/registers/deeds' {
  interface Deeds {
    shareGifts: undefined
    takeFriendsGift: undefined
  }
}
declare module '../framework/windows/payloads' {
  interface WindowPayloads {
    /** Whose board it is; without it, the player's own. */
    [WindowID.UIShareGiftView]: Partial<ShareLinkQuery> | undefined
  }
}

type Asker = (error: ServerAnswer | null, code?: number, board?: ShareGiftRecord) => void
type GiftPath = keyof typeof gifts
type Gift = Pick<ShareGiftSlot, 'type' | 'id' | 'num'>
type Taken = Answered<'/gift/select'>

/** The player's own board, with what only this device knows. */
interface OwnBoard extends ShareGiftRecord {
  /** Friends whose gift the player has taken today, one from each. */
  takenFrom?: string[]
}

/** Stands for a player without a picture. */
const noPicture = 'normalAvatar'
const claimed = 2
/** How many gifts must have been taken for each of the owner's rewards. */
export const milestones = [
  { gifts: 2, diamonds: 5 },
  { gifts: 4, diamonds: 5 },
  { gifts: 6, diamonds: 40 },
]
const maxRetries = 3

function give({ type, id, num }: Gift): void {
  grantAndShowAwards({ msg: 'gift', data: [{ itemType: type, itemId: id, Num: num }], isHead: true })
}

export const isTaken = ({ avatar, openid }: ShareGiftSlot): boolean => !!avatar || !!openid

/** The board of gifts that friends share, new every day. It needs the game server. */
export class GiftManager {
  static get Instance(): GiftManager {
    return instanceOf(GiftManager)
  }

  constructor() {
    EventMonitor.Instance.on(GameEvent.EnterMain, this.initGetdata, this)
    EventMonitor.Instance.on(GameEvent.ShowUI, this.onShowUI, this)
  }

  /** Address of the player's avatar as the channel last told it. */
  recordIconUrl = ''
  /** The board as the save has it. */
  private saved: OwnBoard | null = null
  private board: OwnBoard | null = null
  /** Friends whose gift was asked for and has had no answer yet. */
  private readonly taking = new Set<string>()
  /** The friend's card that the game was opened with, until the board has been seen. */
  private link: Partial<ShareLinkQuery> = {}
  /** The last card that has led to a board. The channel reports it again and again. */
  private followed = ''
  /** How often a request of each kind was sent again in this run. */
  private readonly repeats: Record<GiftPath, number> = {
    '/gift/upload': 0,
    '/gift/getInfo': 0,
    '/gift/select': 0,
  }

  init(saved: ShareGiftRecord | null): void {
    this.saved = Array.isArray(saved?.items) ? saved : null
  }

  getData(): ShareGiftRecord | null {
    return this.board ?? this.saved
  }

  // The player's own board

  /** Brings the board up to date: a new one for a new day, or what friends have taken from a shared one. */
  initGetdata(): void {
    if (!AppUtils.isEnableRemoteSave) return
    if (!this.board && this.saved) {
      this.board = this.saved
      this.store()
    }
    this.askForOpenTakes()
    if (isPause()) {
      this.closeForPause()
      return
    }
    if (this.board && secondsLeft(this.board.startDate) <= 0) {
      this.resetData()
      return
    }
    // A new device may find today's board on the server.
    if (this.board && !this.board.isShare) {
      EventMonitor.Instance.Dispach(GameEvent.RefreshShareGiftData)
      return
    }
    this.reqGetData(AccountManager.Instance.OpenId, (error, code, board) => this.takeOwn(error, code, board))
  }

  /** Takes over what the server has of the player's own board. */
  private takeOwn(error: ServerAnswer | null, code?: number, board?: ShareGiftRecord): void {
    if (error) this.close()
    else if (code === 0 && board) {
      this.addTakes(board)
      EventMonitor.Instance.Dispach(GameEvent.RefreshShareGiftData)
    } else if (code === 1 || code === 2 || code === 5) this.resetData()
    else this.close()
    this.askForOpenTakes()
  }

  /** Adds the gifts that friends have taken. The rest stays: the server may have missed an upload. */
  private addTakes(known: ShareGiftRecord): void {
    if (this.board?.startDate !== known.startDate) this.board = known
    const items = this.board.items.map((slot, index) => (isTaken(slot) ? slot : known.items[index]!))
    this.board = { ...this.board, items }
    this.store()
  }

  private close(): void {
    UIManager.Instance.DestroyWindow(WindowID.UIShareGiftView)
    this.setRecordOpenId('')
  }

  /** Mentions the pause only to somebody who wants to see a board. */
  private closeForPause(): void {
    const isWanted = this.getRecordOpenId() || UIManager.Instance.FindWindow(WindowID.UIShareGiftView)
    if (isWanted) UIManager.Instance.ShowTips('礼物刷新中')
    this.close()
  }

  /** Draws a new board. */
  resetData(): void {
    if (!AccountManager.Instance.OpenId) return
    this.board = {
      startDate: gameNow(),
      isShare: 0,
      items: drawGifts(),
      hasGetNum: 0,
      isGetAward: 0,
      getAwardItem: [],
      isVip: 0,
    }
    this.saveData(true)
  }

  private store(): void {
    SectionStorage.Instance.setLocalStorage('giftData', this.board)
  }

  /** Announces the board once it is saved: on the server, too, if it is shared or `isForced`. */
  saveData(isForced = false): void {
    this.store()
    const announce = () => EventMonitor.Instance.Dispach(GameEvent.RefreshShareGiftData)
    if (isForced || this.board?.isShare) this.reqUploadData(error => error || announce())
    else announce()
  }

  getMyShareInfo(): ShareGiftRecord | null {
    return this.board
  }

  getShareItems(): ShareGiftSlot[] {
    return this.board?.items ?? []
  }

  /** The gift that somebody has taken from the player's board, counted from 1; 0 for none. */
  getMyShareBagIndex(openid: string): number {
    return this.getShareItems().findIndex(slot => slot.openid === openid) + 1
  }

  /** The player takes a gift from their own board, once. */
  takeOwnGift(position: number): boolean {
    const slot = this.getShareItems()[position - 1]
    return SectionStorage.Instance.inOneSave(() => {
      const isNew = this.setMyShareBagIndex(position, AccountManager.Instance.OpenId)
      if (isNew) give(slot!)
      return isNew
    })
  }

  private setMyShareBagIndex(position: number, openid: string): boolean {
    const slot = this.getShareItems()[position - 1]
    if (!this.board || !slot || this.board.isGetAward || isTaken(slot)) return false
    Object.assign(slot, { openid, avatar: this.recordIconUrl || noPicture })
    this.board.isGetAward = 1
    this.saveData(true)
    return true
  }

  /** Marks the board as shared with friends. */
  setIsShare(): void {
    if (!this.board) return
    tell('shareGifts')
    this.board.isShare = 1
    this.saveData(true)
  }

  /** How many gifts the player has taken from friends today. */
  getHasgetNums(): number {
    return this.board?.hasGetNum ?? 0
  }

  setOtherShareBagIndex(): void {
    if (!this.board) return
    this.board.hasGetNum++
    this.saveData(true)
  }

  // Rewards for what was given away

  takenCount(): number {
    return this.getShareItems().filter(isTaken).length
  }

  getAwardState(index: number): number | null | undefined {
    return this.board?.getAwardItem[index]
  }

  private isDue(index: number): boolean {
    return this.takenCount() >= milestones[index]!.gifts && this.getAwardState(index) !== claimed
  }

  /** Pays a reward, once. */
  claimMilestone(index: number): boolean {
    return SectionStorage.Instance.inOneSave(() => {
      const isDue = this.getAwardAfterShare(index)
      const diamonds = { itemType: DropTpye.Diamonds, itemId: 0, Num: milestones[index]!.diamonds }
      if (isDue) grantAndShowAwards({ msg: 'giftSelf', data: [diamonds], isHead: true })
      return isDue
    })
  }

  private getAwardAfterShare(index: number): boolean {
    if (!this.board || !this.isDue(index)) return false
    this.board.getAwardItem[index] = claimed
    this.saveData()
    return true
  }

  // The way there

  dealHasRed(): boolean {
    if (!this.board) return false
    return !this.board.isGetAward || milestones.some((_, index) => this.isDue(index))
  }

  dealShareTimeIsOut(start: number): number {
    return secondsLeft(start)
  }

  isCanShowBtn(): boolean {
    return AppUtils.isEnableRemoteSave && !isPause()
  }

  /** Whether the player's level is high enough for gift boards. */
  refreshShareBtn(): boolean {
    const { openLevel = 4 } = ConfigManager.Instance.getDataByID('system', 'shareGift') ?? {}
    return UserManager.Instance.getLevel() >= openLevel
  }

  /** What the shared card shows: what each gift for friends is, and whether it is still there. */
  getShareList(): [key: number, free: 0 | 1][] {
    const own = AccountManager.Instance.OpenId
    const used = new Set<number>()
    return this.getShareItems().flatMap((slot, index): [number, 0 | 1][] => {
      if (slot.openid === own) return []
      const key = slot.type === DropTpye.Prop ? slot.id : slot.type + (used.has(slot.type) ? 10 * index : 0)
      used.add(slot.type)
      return [[key, isTaken(slot) ? 0 : 1]]
    })
  }

  // Friends' boards

  setRecordOpenId(owner: string): void {
    this.link.user_invite_openid = owner
  }

  getRecordOpenId(): string {
    return this.link.user_invite_openid ?? ''
  }

  /** Follows a friend's card to their board. It waits if the player can't see the board yet. */
  dealShareClick(query: Partial<ShareLinkQuery>, isDeferred = false): void {
    if (!query.user_invite_openid || !AppUtils.isEnableRemoteSave) return
    if (isDeferred && keyOf(query) === this.followed) return
    if (!isGood(query)) {
      UIManager.Instance.ShowTips('分享已经过期了')
      return
    }
    this.link = { ...query }
    // The channel may report the card only after the map has opened.
    const isOnMap = UIManager.Instance.FindWindow(WindowID.UIMapView)?.isOpen
    if (UserManager.Instance.getGuidStepID() >= guideEnd && (!isDeferred || isOnMap)) this.openLink()
  }

  /** Opens the friend's board that waits, when the map is shown. */
  refreshPanelShow(): void {
    if (!this.getRecordOpenId() || UserManager.Instance.getGuidStepID() < guideEnd) return
    if (isGood(this.link)) {
      this.openLink()
      return
    }
    UIManager.Instance.ShowTips('分享已经过期了')
    this.setRecordOpenId('')
  }

  private openLink(): void {
    if (!this.refreshShareBtn()) {
      UIManager.Instance.ShowTips('4级开启')
      this.setRecordOpenId('')
      return
    }
    const card = { ...this.link }
    this.followed = keyOf(card)
    PlatAdaptorManager.Instance.getUserInfo(() =>
      UIManager.Instance.ShowWindow(WindowID.UIShareGiftView, card),
    )
  }

  /** Takes a gift from a friend's board, if nobody was faster. `position` counts from 1. */
  takeFriendsGift(
    owner: string,
    position: number,
    done: (error: ServerAnswer | null, code?: number) => void,
  ): void {
    if (this.taking.has(owner)) return
    this.taking.add(owner)
    const take = { owner, position, askedAt: gameNow() }
    addPendingTake(take)
    this.reqSelectItem(owner, position - 1, this.recordIconUrl, (error, code, targetData) => {
      this.taking.delete(owner)
      const isPaid = code !== undefined && code >= 0 && this.endTake(take, { code, targetData })
      done(error, isPaid ? 0 : code)
    })
  }

  /**
   * Asks again for gifts whose answers got lost, in an earlier run or on another day. The player's own board
   * counts them, so there must be one.
   */
  private askForOpenTakes(): void {
    if (!this.board) return
    for (const take of pendingTakes()) {
      const { owner, position, askedAt } = take
      if (this.taking.has(owner)) continue
      this.taking.add(owner)
      const data = { targetOpenid: owner, itemIndex: position - 1, avatar: this.recordIconUrl, askedAt }
      askNeighbours('/gift/select', { data }, answer => {
        this.taking.delete(owner)
        if (answer.code >= 0) this.endTake(take, answer as Taken)
        EventMonitor.Instance.Dispach(GameEvent.RefreshShareGiftData)
      })
    }
  }

  /**
   * Pays what the server has granted from a friend's board, once. That may be another gift than the one asked
   * for now, if the answer to an earlier choice got lost.
   */
  private endTake(take: PendingTake, { targetData, taken }: Taken): boolean {
    const { owner, askedAt } = take
    const gift = taken ?? targetData?.items.find(({ openid }) => openid === AccountManager.Instance.OpenId)
    const isToday = gameDay(askedAt) === gameDay(gameNow())
    return SectionStorage.Instance.inOneSave(() => {
      removePendingTake(take)
      // The server grants the same gift as often as it is asked.
      if (!gift || (isToday && this.board?.takenFrom?.includes(owner))) return false
      give(gift)
      tell('takeFriendsGift')
      if (!isToday || !this.board) return true
      this.board.takenFrom = [...(this.board.takenFrom ?? []), owner]
      this.setOtherShareBagIndex()
      return true
    })
  }

  private onShowUI(_event: string, window: UIBase): void {
    if (window.WindowID !== WindowID.UIMapView) return
    this.askForOpenTakes()
    this.refreshPanelShow()
  }

  // Requests

  reqUploadData(done: (error: ServerAnswer | null, ok?: true) => void): void {
    if (!this.board) return
    this.ask('/gift/upload', { data: { gift: this.board } }, (error, answer) => {
      if (answer && answer.code >= 0) {
        done(null, true)
        return
      }
      if (answer) UIManager.Instance.ShowTips('数据获取失败，请在6点后重试！')
      done(error ?? answer)
    })
  }

  reqGetData(targetOpenid: string, done: Asker): void {
    this.ask('/gift/getInfo', { data: { targetOpenid } }, (error, answer) =>
      done(error, answer?.code, answer?.targetData),
    )
  }

  /** Takes a gift from a friend's board. `itemIndex` counts from 0. */
  reqSelectItem(targetOpenid: string, itemIndex: number, avatar: string, done: Asker): void {
    const data = { targetOpenid, itemIndex, avatar: avatar || noPicture, askedAt: 0 }
    this.ask('/gift/select', { data }, (error, answer) => {
      if (answer?.code === 1) UIManager.Instance.ShowTips('分享已过期')
      done(error, answer?.code, answer?.targetData)
    })
  }

  /** Sends a request, and repeats it a few times if no answer comes. `done` gets an error or the answer. */
  private ask<P extends GiftPath>(
    path: P,
    fields: Asked<P>,
    done: (error: ServerAnswer | null, answer: Answered<P> | null) => void,
  ): void {
    askNeighbours(path, fields, answer => {
      if (answer === switchedOff) done(switchedOff, null)
      else if (answer !== unreachable) done(null, answer as Answered<P>)
      else if (this.repeats[path] < maxRetries) {
        this.repeats[path]++
        this.ask(path, fields, done)
      } else {
        UIManager.Instance.ShowTips('网络错误，请稍后再试')
        done(unreachable, null)
      }
    })
  }
}

const keyOf = ({ user_invite_openid, curtiemsnap }: Partial<ShareLinkQuery>) =>
  `${user_invite_openid} ${curtiemsnap}`

const isGood = ({ curtiemsnap }: Partial<ShareLinkQuery>) => secondsLeft(Number(curtiemsnap)) > 0
