import { CousumeManager } from '../data/CousumeManager'
import type { PlayerShowInfo } from '../data/contract/cards'
import type { Answered, Asked } from '../data/contract/contract'
import { claimedWithKey, levelStepOf, placeClaimKey } from '../data/contract/limits'
import type { RankList, RankSelfInfo } from '../data/contract/ranks'
import { type ServerAnswer, switchedOff, unreachable } from '../data/gameServer'
import { SavedSection } from '../data/SavedSection'
import { UserManager } from '../data/UserManager'
import { SpriteFrame } from '../engine/assets/types'
import { AppUtils } from '../framework/AppUtils'
import { LoaderManager } from '../framework/assets/LoaderManager'
import { isRecord } from '../framework/isRecord'
import { log } from '../framework/log'
import { SectionStorage } from '../framework/save/SectionStorage'
import { ConfigManager, type RowId, type RowOf } from '../framework/tables/ConfigManager'
import { UIManager } from '../framework/windows/UIManager'
import { host } from '../host/Host'
import { instanceOf } from '../host/instances'
import { AccountManager } from '../platform/AccountManager'
import { type Reward, returnDropArr } from '../rewards/lists'
import { askNeighbours, type NeighbourAnswer } from './askNeighbours'
import { dayText } from './gift/days'
import { MailManager } from './mail/MailManager'
import { completeCard, ownCard } from './playerCard'
import { PointReports, type SavedReports } from './rank/PointReports'
import {
  dayList,
  isClosed,
  type RewardList,
  rankRowOf,
  runningRanks,
  tierAt,
  tiersOf,
  totalList,
} from './rank/tables'

export enum RankType {
  AllRank,
  DailyRank,
}

/** The player's group on a leaderboard: the team, and the range of levels. */
export interface RankGroupEntry {
  rankId: string
  bigGroup: number
  smallGroup: number
}

export interface RankListEntry {
  openid: string
  score: number
  info: PlayerShowInfo
}

interface RankData extends SavedReports {
  groupDataArray: RankGroupEntry[]
  /** The names of claims without an answer, by award. The server may have granted them. */
  claims?: Record<string, string>
}

type Lists = Extract<Answered<'/rank/getRankList'>, { code: 0 }>['data']

/** What the last answer said about a leaderboard. */
interface Board {
  lists: [all: RankList, day: RankList]
  self: RankSelfInfo | null
}

const listCacheMs = 300_000
const retryMs = 3000
const maxRetries = 3
const ended = -3
/** The server refuses: a reward that isn't due, or points that came too fast. */
const refused = 1
/** Marks the mails about a single day: it begins the last part of their id. */
export const dayMailPrefix = 'day'

const claimKey = (rankId: RowId, index: number, type: 'all' | 'day') => `${rankId}_${type}_${index}`
const mailOf = (rankId: RowId, index: number, type: 'all' | 'day') =>
  `rank_${rankId}_${type === 'day' ? dayMailPrefix : ''}${index}`

/** How mails name the list of a day. An older server doesn't send its date. */
const listOf = (day?: number) => `${day ? dayText(day) : ''}日榜`

/** Leaderboards: the player's teams, reports of points, lists and rewards. */
export class RankManager extends SavedSection<RankData> {
  static get Instance(): RankManager {
    return instanceOf(RankManager)
  }

  protected readonly key = 'rankData'
  private readonly boards = new Map<RowId, Board>()
  private readonly asked = new Map<RowId, number>()
  private own: Record<RowId, RankSelfInfo> = {}
  private readonly reports = new PointReports(
    () => this.data,
    () => this.saveData(),
  )
  /** Claims on their way, and those that this run has paid. */
  private readonly claiming = new Set<string>()
  private readonly paid = new Set<string>()
  private onList: ((ok: boolean) => void) | null = null
  /** Counts the repeated requests of this run, for lists and for teams on offer. */
  private retries = 0

  protected fresh(): RankData {
    return { groupDataArray: [] }
  }

  /** Drops teams that lack the id of their leaderboard. */
  protected override completed(stored: Partial<RankData> | null | undefined): RankData {
    const data = super.completed(stored)
    const { groupDataArray } = data
    return { ...data, groupDataArray: groupDataArray.filter(entry => isRecord(entry) && 'rankId' in entry) }
  }

  override init(stored: RankData | null | undefined): void {
    super.init(stored)
    this.checkPlayerGroup()
  }

  override resetData(): void {
    super.resetData()
    this.deleteRankInfo()
  }

  // Which leaderboards there are

  getCurrRankIdList(): RowId[] {
    return runningRanks()
  }

  /** The leaderboard on which an activity or a pass counts; 0 for none. */
  getRankIdByActiveId(id: RowId): RowId {
    return ConfigManager.Instance.getDataByField('rank', 'List', id)[0]?.id ?? 0
  }

  /** Leaderboards that send unclaimed rewards by mail. */
  getHaveAwardMail(): RowId[] {
    return ConfigManager.Instance.getDataByLimit('rank', row => !!row.awardMail).map(({ id }) => id)
  }

  getRankAwardList(rankId: RowId, list: RewardList): RowOf<'rankdrop'>[] {
    return tiersOf(rankId, list)
  }

  getAwardDataForRank(rankId: RowId, place: number, list: RewardList): RowOf<'rankdrop'> | null {
    return tierAt(rankId, place, list)
  }

  // Teams

  private groupOf(rankId: RowId): RankGroupEntry | undefined {
    return this.data.groupDataArray.find(entry => entry.rankId === String(rankId))
  }

  isPlayerChooseGroup(rankId: RowId): boolean {
    return !!this.groupOf(rankId)
  }

  /** Team and level step, both -1 for none. */
  getGroup(rankId: RowId): [bigGroup: number, smallGroup: number] {
    const { bigGroup = -1, smallGroup = -1 } = this.groupOf(rankId) ?? {}
    return [bigGroup, smallGroup]
  }

  private setGroup(rankId: RowId, bigGroup: number, smallGroup: number): void {
    const others = this.data.groupDataArray.filter(entry => entry.rankId !== String(rankId))
    this.data.groupDataArray = [...others, { rankId: String(rankId), bigGroup, smallGroup }]
    this.saveData()
  }

  /** Joins a team, for as long as the leaderboard runs. */
  chooseGroup(rankId: RowId, team: number, done: (ok: boolean) => void): void {
    if (this.isPlayerChooseGroup(rankId)) {
      done(true)
      return
    }
    if (isClosed(rankId)) {
      UIManager.Instance.ShowTips('活动已经结束了!')
      done(false)
      return
    }
    this.setGroup(rankId, team, levelStepOf(UserManager.Instance.getLevel()))
    this.addRankScore(rankId, 0, ({ code }) => done(code === 0))
  }

  /** Asks which teams the player could join. */
  getGroupsData(rankId: RowId, done: (ok: boolean, teams?: number[]) => void): void {
    if (!rankId) return
    this.askAgain('/rank/getOriginGroup', { data: { rankId } }, answer => {
      if (answer.code === 0) done(true, answer.data)
      else done(false)
    })
  }

  // Points

  /** How many of these points to report next: reports without an answer go first, as they were. */
  pointsOfNextReport(rankId: RowId, maxPoints: number): number {
    return this.reports.pointsOfNextReport(rankId, maxPoints)
  }

  /**
   * Reports points. The caller gives what they are worth only on code 0. If no player waits for them, there
   * is no message when the server refuses points that came too fast: they are reported later.
   */
  addRankScore(rankId: RowId, score: number, done: (answer: ServerAnswer) => void, isAwaited = true): void {
    if (!AppUtils.isTest && !AppUtils.isEnableRemoteSave) {
      done(switchedOff)
      return
    }
    // An activity that goes by the player's clock may still run when its leaderboard is over.
    if (AppUtils.isTest || this.getCurrRankIdList().length === 0 || isClosed(rankId)) {
      done({ code: 0 })
      return
    }
    const { bigGroup: group, smallGroup: levelStep } = this.groupOf(rankId) ?? {}
    const data = {
      score,
      rankId,
      info: { common: ownCard(), group, levelStep },
      cousume: CousumeManager.Instance.getData(),
    }
    const report = this.reports.begin(rankId, score)
    const onAnswer = (answer: NeighbourAnswer<'/rank/addScore'>) => {
      UIManager.Instance.HideLoading()
      this.reports.end(rankId, report, answer !== unreachable)
      if (answer.code === 0) this.own[rankId] = answer.data
      else if (answer.code === ended) UIManager.Instance.ShowTips('活动已经结束了!')
      else if (answer !== unreachable && (isAwaited || answer.code !== refused))
        UIManager.Instance.ShowTips('网络错误，请稍后再试!')
      done(answer)
    }
    UIManager.Instance.ShowLoading()
    askNeighbours('/rank/addScore', { data }, onAnswer, { ts: report[0] })
  }

  /** The latest that the server has sent about the player on a leaderboard. */
  getRankInfoData(rankId: RowId): RankSelfInfo | null {
    return this.own[rankId] ?? null
  }

  // Lists

  /** Refreshes the lists, at most every five minutes. */
  updateSeverRankData(rankId: RowId, done: (ok: boolean) => void): void {
    if (!rankId) {
      done(false)
      return
    }
    this.onList = done
    if (host.now() - (this.asked.get(rankId) ?? Number.NEGATIVE_INFINITY) < listCacheMs) {
      this.endList(true)
      return
    }
    const group = this.groupOf(rankId)
    if (!group) {
      log.warn('没有加入组', rankId)
      return
    }
    this.asked.set(rankId, host.now())
    const { bigGroup, smallGroup } = group
    const data = { group: bigGroup, levelStep: smallGroup, rankId }
    this.askAgain('/rank/getRankList', { data }, answer => {
      if (answer.code === 0) this.takeLists(rankId, answer.data)
      if (answer.code === 0 || answer === unreachable) this.endList(answer.code === 0)
    })
  }

  private endList(ok: boolean): void {
    const { onList } = this
    this.onList = null
    onList?.(ok)
  }

  private takeLists(id: RowId, { bRank, sRank, self }: Lists): void {
    this.boards.set(id, { lists: [bRank, sRank], self: self ?? null })
    if (!self) return
    this.own[id] = self
    if (self.group !== undefined && self.levelStep !== undefined)
      this.setGroup(id, self.group, self.levelStep)
  }

  /** A list as it is shown. The player appears in it as they look now. */
  getRankData(rankId: RowId, type: RankType): RankListEntry[] {
    const me = AccountManager.Instance.OpenId
    const list = this.boards.get(rankId)?.lists[type].rank ?? []
    return list.map(entry => ({ ...entry, info: entry.openid === me ? ownCard() : completeCard(entry.info) }))
  }

  getSelfData(rankId: RowId): RankSelfInfo | null {
    return this.boards.get(rankId)?.self ?? null
  }

  /** The player's places on both lists, counted from 0; -1 for none. */
  getSelfRankIndex(rankId: RowId): [all: number, day: number] {
    const [all, day] = this.boards.get(rankId)?.lists ?? []
    return [all?.rankIndex ?? -1, day?.rankIndex ?? -1]
  }

  // Rewards

  /**
   * Asks the server whether a reward may be paid: only code 0 means yes. `index` is its place among those
   * that were won. What `done` changes is saved together with the end of the claim. A claim without an answer
   * is repeated under its name.
   */
  reportRankAward(
    rankId: RowId,
    index: number,
    type: 'all' | 'day',
    done: (answer: ServerAnswer) => void,
  ): void {
    const key = claimKey(rankId, index, type)
    // The server would grant a second claim, too, and both would be paid.
    if (this.claiming.has(key) || this.paid.has(key)) {
      done({ code: refused })
      return
    }
    this.claiming.add(key)
    const claim = this.nameOf(key) ?? placeClaimKey
    this.data.claims = { ...this.data.claims, [key]: claim }
    this.saveData()
    askNeighbours('/rank/reportRankAward', { data: { rankId, sortArr: [index], type, claim } }, answer => {
      this.claiming.delete(key)
      SectionStorage.Instance.inOneSave(() => {
        if (answer.code >= 0) this.endClaim(key)
        if (answer.code === 0) this.getAward(rankId, index, type === 'all' ? totalList : dayList)
        done(answer)
      })
    })
  }

  /** The name of a claim that has had no answer yet. */
  private nameOf(key: string): string | undefined {
    const name = this.data.claims?.[key]
    return typeof name === 'string' ? name : undefined
  }

  private endClaim(key: string): void {
    const { [key]: _ended, ...others } = this.data.claims ?? {}
    if (Object.keys(others).length > 0) this.data.claims = others
    else delete this.data.claims
    this.saveData()
  }

  /**
   * Whether the player has won something and doesn't have it yet. The server may count it as claimed, though
   * its answer got lost and nothing was paid.
   */
  isOwed(rankId: RowId, index: number, type: 'all' | 'day', state: number | null | undefined): boolean {
    const key = claimKey(rankId, index, type)
    if (!state) return !this.paid.has(key)
    const isOpen = state === claimedWithKey || this.nameOf(key) !== undefined
    return isOpen && !MailManager.Instance.isClaimed(mailOf(rankId, index, type))
  }

  /** Notes that a reward was paid, in the save as well. */
  getAward(rankId: RowId, index: number, list: RewardList): void {
    const self = this.getSelfData(rankId)
    if (self) (list === totalList ? self.allState : self.dayState)[index] = 1
    const type = list === totalList ? 'all' : 'day'
    this.paid.add(claimKey(rankId, index, type))
    // The same reward may lie in the mailbox.
    MailManager.Instance.markPaidElsewhere(mailOf(rankId, index, type))
  }

  /** Asks what the game server knows of the player: teams that were joined elsewhere, and rewards that wait. */
  checkPlayerGroup(done?: () => void): void {
    const { openLevel = 0 } = ConfigManager.Instance.getDataByID('system', 'activity') ?? {}
    if (UserManager.Instance.getLevel() < openLevel || !AppUtils.isEnableRemoteSave) return
    if (this.getCurrRankIdList().length === 0 && this.getHaveAwardMail().length === 0) return
    askNeighbours('/rank/getRankInfo', { data: {} }, answer => {
      if (answer.code !== 0) return
      this.own = answer.data
      for (const id of this.getCurrRankIdList()) {
        const { group, levelStep } = this.own[id] ?? {}
        const isNew = !this.isPlayerChooseGroup(id)
        if (isNew && group !== undefined && levelStep !== undefined) this.setGroup(id, group, levelStep)
      }
      done?.()
      // A year can bring hundreds of mails.
      SectionStorage.Instance.inOneSave(() => this.checkMailAward(this.own))
    })
  }

  /**
   * Sends by mail what the player has won and not claimed: overall, and for single days once nothing leads to the
   * leaderboard any more.
   */
  checkMailAward(own: Record<string, Partial<RankSelfInfo>>): void {
    const running = this.getCurrRankIdList()
    for (const id of this.getHaveAwardMail()) {
      const { allAward = [], allState = [], dayAward = [], dayState = [], awardDays = [] } = own[id] ?? {}
      const { Name } = rankRowOf(id)!
      const send = (list: RewardList, places: number[], states: (number | null)[]) => {
        const type = list === totalList ? 'all' : 'day'
        for (const [index, place] of places.entries()) {
          if (!this.isOwed(id, index, type, states[index])) continue
          const tier = this.getAwardDataForRank(id, place, list)
          const rewards = tier && (returnDropArr(tier.DropId) as Reward[] | undefined)
          if (!rewards) continue
          const day = type === 'day' ? listOf(awardDays[index]) : undefined
          MailManager.Instance.createRankRewardMail(mailOf(id, index, type), Name, place + 1, rewards, day)
        }
      }
      send(totalList, allAward, allState)
      if (!running.includes(id)) send(dayList, dayAward, dayState)
    }
  }

  /** Asks the server to forget the player's places. */
  deleteRankInfo(): void {
    if (AppUtils.isEnableRemoteSave)
      askNeighbours('/rank/delRankInfo', { data: {} }, ({ code }) => log.info('delRankInfo', code))
  }

  // Requests and pictures

  /** Sends a request. If no answer comes, repeats it after a while, but only a few times in a run. */
  private askAgain<P extends '/rank/getOriginGroup' | '/rank/getRankList'>(
    path: P,
    fields: Asked<P>,
    done: (answer: NeighbourAnswer<P>) => void,
  ): void {
    askNeighbours(path, fields, answer => {
      if (answer !== unreachable) {
        done(answer)
        return
      }
      if (this.retries < maxRetries) {
        this.retries++
        host.after(retryMs, () => this.askAgain(path, fields, done))
        return
      }
      UIManager.Instance.ShowTips('网络错误，请稍后再试')
      done(answer)
    })
  }

  /** Preloads the pictures of a leaderboard. */
  preloadRankUI(rankId: RowId, done: () => void): void {
    const { topImage, backGroundImage, rankItemImage } = rankRowOf(rankId) ?? {}
    const pictures = [topImage, backGroundImage, rankItemImage].filter(path => path !== undefined)
    let waits = pictures.length
    const finish = () => {
      if (--waits <= 0) done()
    }
    if (waits === 0) finish()
    // A picture that is missing must not keep anybody from the screen.
    for (const path of pictures) {
      LoaderManager.Instance.loadAsset('atlas', path, SpriteFrame, finish, undefined, true)
    }
  }
}
