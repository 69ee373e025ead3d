import type { FriendShowInfo } from '../data/contract/cards'
import type { InviteAwardClaim, InviteFriendEntry } from '../data/contract/invitations'
import { createUuid } from '../data/OnlineManager'
import { SavedSection } from '../data/SavedSection'
import { UserManager } from '../data/UserManager'
import { AppUtils } from '../framework/AppUtils'
import { ChannalID } from '../framework/channels'
import { log } from '../framework/log'
import { tell } from '../framework/registers/deeds'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { SectionStorage } from '../framework/save/SectionStorage'
import { ConfigManager, type RowOf } from '../framework/tables/ConfigManager'
import { type AwardItemInfo, ConfigUtils } from '../framework/tables/ConfigUtils'
import type { UIBase } from '../framework/windows/UIBase'
import { WindowID } from '../framework/windows/WindowID'
import { host } from '../host/Host'
import { instanceOf } from '../host/instances'
import { FurnitureSkinManager } from '../looks/FurnitureSkinManager'
import { PlatAdaptorManager } from '../platform/PlatAdaptorManager'
import { askNeighbours } from './askNeighbours'
import { giveInviteRewards } from './invite/giveInviteRewards'
import { ownCard } from './playerCard'

/** How a player was invited. */
export enum InviteChannel {
  OtherInvite = 1,
  Depot = 2,
  FriendsList = 3,
  GiftInvite = 4,
}

interface DepotFriendEntry {
  openid: string
  headerImg: string
  headFrameId: string
}

interface InviteData {
  /** Friends who each hold one more slot of the warehouse open. */
  depotFriends: DepotFriendEntry[]
  inviter: string | null
  /**
   * A claim that has had no answer yet, though the server may have granted it. It is repeated under its name.
   */
  claim?: { name: string; awardList: InviteAwardClaim[] }
}

const maxRewardedFriends = 50
const maxDepotFriends = 5
const listCacheMs = 300_000

/** Invitations: who has invited the player, whom the player has invited, and what their levels bring. */
export class InviteListManager extends SavedSection<InviteData> {
  static get Instance(): InviteListManager {
    return instanceOf(InviteListManager)
  }

  protected readonly key = 'inviteListData'
  private friends: InviteFriendEntry[] = []
  private askedAt = Number.NEGATIVE_INFINITY
  private onList: ((ok: boolean) => void) | null = null
  /** The inviter has not heard the player's name yet. */
  private isUnknown = false
  /** A claim is on its way. */
  isClaiming = false

  constructor() {
    super()
    EventMonitor.Instance.on(GameEvent.ShowUI, this.onShowUI, this)
  }

  protected fresh(): InviteData {
    return { depotFriends: [], inviter: null }
  }

  // Being invited

  /** Remembers who has invited the player, and lets them know. */
  setInviteChannelAndInviterId(inviter: string, channel: InviteChannel): void {
    this.data.inviter = inviter
    this.isUnknown = true
    this.saveData()
    if (!AppUtils.isEnableRemoteSave) return
    const data = { inviteId: inviter, channelId: channel, info: invitationCard(1) }
    askNeighbours('/invite/newInvitation', { data }, ({ code }) => log.info('newInvitation', code))
  }

  isHaveInviter(): boolean {
    return !!this.data.inviter
  }

  /** The channel tells the player's name only after the invitation has been accepted. */
  reportLateName(): void {
    if (this.isUnknown) this.reportInviteUpgrade()
    this.isUnknown = false
  }

  /** Tells the inviter how far the player is. */
  reportInviteUpgrade(): void {
    if (!AppUtils.isEnableRemoteSave) return
    const level = UserManager.Instance.getLevel()
    const data = { level, info: invitationCard(level) }
    askNeighbours('/invite/upgrade', { data }, ({ code }) => log.info('invite upgrade', code))
  }

  // The list

  /** Friends are kept by the game server. */
  isOpen(): boolean {
    return AppUtils.isEnableRemoteSave
  }

  /** Refreshes the list, at most every five minutes. Without an answer `done` is not called. */
  updateInviteFriendList(done: (ok: boolean) => void): void {
    this.onList = done
    if (host.now() - this.askedAt < listCacheMs) {
      this.endList()
      return
    }
    this.askedAt = host.now()
    if (!AppUtils.isEnableRemoteSave) return
    askNeighbours('/invite/getInfo', { data: {} }, answer => {
      if (answer.code !== 0) return
      this.friends = answer.data.friends
      this.dealFriendsList()
      this.endList()
      const claim = this.openClaim
      if (claim) this.claim(claim.awardList, () => EventMonitor.Instance.Dispach(GameEvent.RefreshInviteList))
    })
  }

  /** The map's button to the list shows whether a reward waits there. */
  private onShowUI(_event: string, window: UIBase): void {
    if (this.isOpen() && window.WindowID === WindowID.UIMapView) this.updateInviteFriendList(() => {})
  }

  private endList(): void {
    const { onList } = this
    this.onList = null
    onList?.(true)
  }

  getFriendsList(): InviteFriendEntry[] {
    return this.friends
  }

  getAwardCount(): number {
    return this.friends.length
  }

  getMaxAwardCount(): number {
    return maxRewardedFriends
  }

  // Slots of the warehouse

  getDepotFriendsList(): DepotFriendEntry[] {
    return this.data.depotFriends
  }

  /** Those who came to help with the warehouse each hold a slot open, as soon as they can be shown there. */
  private dealFriendsList(): void {
    const { depotFriends } = this.data
    const before = depotFriends.length
    for (const { openid, channel, info } of this.friends) {
      const { headerImg, headFrameId } = info
      if (channel !== InviteChannel.Depot || headerImg === undefined || headFrameId === undefined) continue
      const known = depotFriends.find(friend => friend.openid === openid)
      if (known) Object.assign(known, { headerImg, headFrameId })
      else if (depotFriends.length < maxDepotFriends) depotFriends.push({ openid, headerImg, headFrameId })
    }
    tell('helpWithWarehouse', depotFriends.length - before, depotFriends.length)
    this.saveData()
  }

  // Rewards

  private rewardRows(): RowOf<'inviteAwardLevel'>[] {
    return ConfigManager.Instance.getDataByLimit('inviteAwardLevel', () => true)
  }

  /** The levels that bring a reward, up to this one. */
  getAwardArr(level: number): number[] {
    return this.rewardRows()
      .map(row => row.levelNeed)
      .filter(need => need <= level)
  }

  /** Unclaimed rewards that a friend has brought. Only the first `maxRewardedFriends` in the list bring any. */
  owedBy(friend: InviteFriendEntry): number[] {
    const index = this.friends.indexOf(friend)
    if (index < 0 || index >= maxRewardedFriends) return []
    return this.getAwardArr(Number(friend.level)).slice(friend.awardGet.length)
  }

  isHaveAward(): boolean {
    return this.friends.some(friend => this.owedBy(friend).length > 0)
  }

  /** The reward for a level, as often as it is owed. */
  rewardFor(levelNeed: number, times = 1): AwardItemInfo | undefined {
    const row = this.rewardRows().find(row => row.levelNeed === levelNeed)
    const [first] = row ? ConfigUtils.getItemInfoByDropId(row.LevelAward, 'drop') : []
    return first && { ...first, Num: first.Num * times }
  }

  /** Claims one reward. `done` hears whether the player has it. */
  getAwardSingle(openid: string, levelNeed: number, done: (ok: boolean) => void): void {
    this.claim([{ friendsOpenid: openid, awardLevel: [levelNeed] }], ok => done(ok))
  }

  /** Claims everything. */
  getAllAward(done: (ok: boolean, rewards: AwardItemInfo[]) => void): void {
    const claims = this.friends
      .map(friend => ({ friendsOpenid: friend.openid, awardLevel: this.owedBy(friend) }))
      .filter(({ awardLevel }) => awardLevel.length > 0)
    if (claims.length === 0) {
      done(false, [])
      return
    }
    this.claim(claims, done)
  }

  /** What a claim brings. Rewards for the same level are added up. */
  private rewardsOf(claims: InviteAwardClaim[]): AwardItemInfo[] {
    const levels = claims.flatMap(({ awardLevel }) => awardLevel)
    return this.rewardRows().flatMap(({ levelNeed }) => {
      const times = levels.filter(level => level === levelNeed).length
      return (times > 0 && this.rewardFor(levelNeed, times)) || []
    })
  }

  private get openClaim(): InviteData['claim'] {
    const { claim } = this.data
    return claim?.name && Array.isArray(claim.awardList) ? claim : undefined
  }

  /**
   * Claims rewards, and gives them in the same save that ends the claim. A claim without an answer is
   * repeated first, under its old name.
   */
  private claim(awardList: InviteAwardClaim[], done: (ok: boolean, rewards: AwardItemInfo[]) => void): void {
    if (this.isClaiming) return
    this.isClaiming = true
    const claim = this.openClaim ?? { name: createUuid(), awardList }
    this.data.claim = claim
    this.saveData()
    askNeighbours('/invite/getAward', { data: { awardList: claim.awardList, claim: claim.name } }, answer => {
      this.isClaiming = false
      if (answer.code >= 0) delete this.data.claim
      if (answer.code > 0 && claim.awardList !== awardList) {
        this.claim(awardList, done)
        return
      }
      const rewards = answer.code === 0 ? this.rewardsOf(claim.awardList) : []
      if (answer.code === 0) this.friends = answer.data
      SectionStorage.Instance.inOneSave(() => {
        giveInviteRewards(rewards)
        this.saveData()
      })
      done(answer.code === 0, rewards)
    })
  }

  /** Asks the server to forget the player's invitations. */
  deleteInviteList(): void {
    if (AppUtils.isEnableRemoteSave)
      askNeighbours('/invite/delInfo', { data: {} }, ({ code }) => log.info('delInfo', code))
  }
}

/** What inviters see of their friends. */
function invitationCard(level: number): FriendShowInfo {
  const card = ownCard()
  const isKnown = PlatAdaptorManager.Instance.AppPlatform === ChannalID.WX
  return {
    ...card,
    headerImg: isKnown ? card.headerImg : 'test',
    level,
    furnitureScore: FurnitureSkinManager.Instance.getCurrentScore(),
  }
}
