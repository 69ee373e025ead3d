import { SavedSection } from '../data/SavedSection'
import { gameNow } from '../framework/gameClock'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { SectionStorage } from '../framework/save/SectionStorage'
import { ConfigManager, type RowId, type RowOf } from '../framework/tables/ConfigManager'
import { type AwardItemInfo, ConfigUtils } from '../framework/tables/ConfigUtils'
import { TimeUtils } from '../framework/text/TimeUtils'
import { host } from '../host/Host'
import { instanceOf } from '../host/instances'
import { grantAndShowAwards } from '../rewards/awards'
import { returnDropArr } from '../rewards/lists'
import { MailManager } from '../social/mail/MailManager'

export enum TowerType {
  /** A floor with a fixed place in the tower. */
  Common = 1,
  /** An endless floor above the fixed ones, drawn at random. */
  Loop = 2,
}

export interface TowerEntry {
  towerType: TowerType
  towerId: number
}

/** What a sweep has brought into sight, and what it has swept. */
export interface TowerDescendResult {
  newTower: TowerEntry[]
  reward: TowerEntry[]
}

export type FloorRow = RowOf<'towerlayer'> | RowOf<'towermugen'>

/** The record of one tower. */
interface TowerData {
  isEntrer: boolean
  /** The floor that the next sweep takes, counted from 1. */
  curProgress: number
  /** Milestones whose gift was collected. */
  receivedReward: number[]
  /** The floor swept last, if any, the current one and the two above it. */
  curAllTower: (TowerEntry | null)[]
  /** Floors drawn since the last special one. */
  nextShowSpaward: number
  loopCleanCount: number
  /** Sweeps for a video that are left today, when they were last given, and how many were used in all. */
  freeRewardCount: number
  freeRewardTime: number
  usedFreeRewardCount: number
  /** Sweeps that came with coins, counted when they are bought and again when they are collected. Older saves lack it. */
  loopPayGetDrawsCount?: number
  oneDrawCount: number
  tenDrawCount: number
}

const seen = 4
/** A sweep brings into sight the floor this many above the swept one. */
const ahead = 3

/** Towers that are swept floor by floor: first the fixed floors, then endless ones drawn at random. */
export class ClimbTowerManager extends SavedSection<Record<string, TowerData>> {
  static get Instance(): ClimbTowerManager {
    return instanceOf(ClimbTowerManager)
  }

  protected readonly key = 'climbTowerData'
  /** Towers whose uncollected gifts were mailed since the game started. */
  private readonly sent = new Set<RowId>()
  /** Towers whose sweeps the player buys without being asked again, until the next start. */
  private readonly unasked = new Set<RowId>()

  protected fresh(): Record<string, TowerData> {
    return {}
  }

  override init(stored: Record<string, TowerData> | null | undefined): void {
    super.init(stored)
    this.endTowerSendReward()
  }

  private rowOf(towerId: RowId): RowOf<'toweract'> | undefined {
    return ConfigManager.Instance.getDataByID('toweract', towerId)
  }

  /** The fixed floors, from the ground up. */
  private layersOf(towerId: RowId): RowOf<'towerlayer'>[] {
    return ConfigManager.Instance.getDataByField('towerlayer', 'towerId', towerId).sort(
      (a, b) => a.layerplain - b.layerplain,
    )
  }

  layerCount(towerId: RowId): number {
    return this.layersOf(towerId).length
  }

  /** Towers that have begun and not ended. */
  running(): RowOf<'toweract'>[] {
    return ConfigManager.Instance.getDataByLimit('toweract', row => hasBegun(row) && !hasEnded(row))
  }

  secondsLeft(towerId: RowId): number {
    const row = this.rowOf(towerId)
    return row ? Math.max(0, Math.ceil((timeOf(row.towerend) - gameNow()) / 1000)) : 0
  }

  // Opening

  /** Sets up a new tower, and refills the day's sweeps for videos. */
  openTotal(towerId: RowId): void {
    if (!this.data[towerId]) {
      const data = freshTower()
      this.data[towerId] = data
      const layers = this.layersOf(towerId).slice(0, ahead)
      data.curAllTower = [null, ...layers.map(commonFloor)]
      for (let turn = 1; data.curAllTower.length < seen; turn++) {
        data.curAllTower.push(this.draw(towerId, data, turn))
      }
      this.saveData()
    }
    this.everyDayReset(towerId)
  }

  everyDayReset(towerId: RowId): void {
    const data = this.data[towerId]
    const now = gameNow()
    if (!data || TimeUtils.isSameDayTimestamp(data.freeRewardTime, now)) return
    data.freeRewardCount = this.rowOf(towerId)?.mugenadv ?? 0
    data.freeRewardTime = now
    this.saveData()
  }

  /** Draws an endless floor. At least one in every `mugengacha` is the special one. */
  private draw(towerId: RowId, data: TowerData, turn = 1): TowerEntry {
    const { mugengacha = 0, spaward = 0 } = this.rowOf(towerId) ?? {}
    const rows = ConfigManager.Instance.getDataByField('towermugen', 'towerId', towerId)
    let left = host.random() * rows.reduce((sum, { mugenprob }) => sum + mugenprob, 0)
    const drawn = rows.find(({ mugenprob }) => {
      left -= mugenprob
      return left <= 0
    })
    const isDue = data.nextShowSpaward + turn >= mugengacha
    const id = isDue || !drawn ? spaward : drawn.id
    data.nextShowSpaward = id === spaward ? 0 : data.nextShowSpaward + 1
    return { towerType: TowerType.Loop, towerId: id }
  }

  // Sweeping, which has been paid for by now.

  descendOneLayer(towerId: RowId): TowerDescendResult {
    return this.descend(towerId, 1)
  }

  descendTenLayer(towerId: RowId): TowerDescendResult {
    return this.descend(towerId, 10)
  }

  private descend(towerId: RowId, count: number): TowerDescendResult {
    const data = this.data[towerId]
    if (!data) return { newTower: [], reward: [] }
    const layers = this.layersOf(towerId)
    const newTower = Array.from({ length: count }, (_, n) => {
      const layer = layers[data.curProgress + ahead + n - 1]
      return layer ? commonFloor(layer) : this.draw(towerId, data)
    })
    const floors = [...data.curAllTower, ...newTower]
    const reward = floors.slice(1, 1 + count).filter(floor => floor !== null)
    data.curAllTower = floors.slice(-seen)
    if (count === 1 && data.curProgress >= layers.length) data.oneDrawCount++
    if (count > 1) data.tenDrawCount++
    this.addCurProgress(towerId, count)
    return { newTower, reward }
  }

  addCurProgress(towerId: RowId, floors: number): void {
    const data = this.data[towerId]
    if (!data) return
    data.curProgress += floors
    this.saveData()
    EventMonitor.Instance.Dispach(GameEvent.TowerUpdate)
  }

  floorRow({ towerType, towerId }: TowerEntry): FloorRow | undefined {
    const table = towerType === TowerType.Common ? 'towerlayer' : 'towermugen'
    return ConfigManager.Instance.getDataByID(table, towerId)
  }

  /** All rewards of these floors. */
  awardsOf(floors: TowerEntry[]): AwardItemInfo[] {
    return floors.flatMap(floor => ConfigUtils.getItemInfoByDropId(this.floorRow(floor)?.dropId ?? 0, 'drop'))
  }

  // Queries

  /** How many floors were swept. */
  getCurProgress(towerId: RowId): number {
    return (this.data[towerId]?.curProgress ?? 1) - 1
  }

  getCurAllTowerData(towerId: RowId): (TowerEntry | null)[] {
    return this.data[towerId]?.curAllTower ?? []
  }

  getCurTowerData(towerId: RowId): TowerEntry | null {
    return this.getCurAllTowerData(towerId)[1] ?? null
  }

  getNextTowerData(towerId: RowId): TowerEntry | null {
    return this.getCurAllTowerData(towerId)[2] ?? null
  }

  getNextShowSpaward(towerId: RowId): number {
    return this.data[towerId]?.nextShowSpaward ?? 0
  }

  getFreeRewardCount(towerId: RowId): number {
    return this.data[towerId]?.freeRewardCount ?? 0
  }

  useFreeRewardCount(towerId: RowId): void {
    const data = this.data[towerId]
    if (!data || data.freeRewardCount <= 0) return
    data.freeRewardCount--
    data.usedFreeRewardCount++
    this.saveData()
  }

  getUsedFreeRewardCount(towerId: RowId): number {
    return this.data[towerId]?.usedFreeRewardCount ?? 0
  }

  getLoopPayGetDrawsCount(towerId: RowId): number {
    return this.data[towerId]?.loopPayGetDrawsCount ?? 0
  }

  changeLoopPayGetDrawsCount(towerId: RowId, change: number): void {
    const data = this.data[towerId]
    if (!data) return
    data.loopPayGetDrawsCount = Math.max(0, this.getLoopPayGetDrawsCount(towerId) + change)
    this.saveData()
  }

  getLoopCleanCount(towerId: RowId): number {
    return this.data[towerId]?.loopCleanCount ?? 0
  }

  getOneDrawCount(towerId: RowId): number {
    return this.data[towerId]?.oneDrawCount ?? 0
  }

  getTenDrawCount(towerId: RowId): number {
    return this.data[towerId]?.tenDrawCount ?? 0
  }

  getIsEntrer(towerId: RowId): boolean {
    return this.data[towerId]?.isEntrer ?? false
  }

  setIsEntrer(towerId: RowId): void {
    const data = this.data[towerId]
    if (!data || data.isEntrer) return
    data.isEntrer = true
    this.saveData()
  }

  getIsNoTip(towerId: RowId): boolean {
    return this.unasked.has(towerId)
  }

  changeIsNoTip(towerId: RowId): void {
    this.unasked.add(towerId)
  }

  // Gifts at milestones

  milestones(towerId: RowId): { floors: number; dropId: number }[] {
    const { towerawardlimit = [], towerawarddrop = [] } = this.rowOf(towerId) ?? {}
    return towerawardlimit.map((floors, n) => ({ floors, dropId: towerawarddrop[n] ?? 0 }))
  }

  /** The milestones whose gift was collected, each by its number of floors. */
  getReceivedReward(towerId: RowId): readonly number[] {
    return this.data[towerId]?.receivedReward ?? []
  }

  judgeIsReceived(towerId: RowId, floors: number): boolean {
    return this.getReceivedReward(towerId).includes(floors)
  }

  addReceivedReward(towerId: RowId, floors: number): void {
    const data = this.data[towerId]
    if (!data || this.judgeIsReceived(towerId, floors)) return
    data.receivedReward.push(floors)
    this.saveData()
  }

  /** Gives the gift at a milestone, once. Only its first item: the mail for uncollected gifts brings all. */
  claimGift(towerId: RowId, floors: number): void {
    const gift = this.dueGifts(towerId).find(due => due.floors === floors)
    if (!gift) return
    SectionStorage.Instance.inOneSave(() => {
      this.addReceivedReward(towerId, floors)
      const data = ConfigUtils.getItemInfoByDropId(gift.dropId, 'drop').slice(0, 1)
      grantAndShowAwards({ msg: 'climbTower', data, isHead: true })
    })
  }

  private dueGifts(towerId: RowId): { floors: number; dropId: number }[] {
    if (!this.getIsEntrer(towerId)) return []
    return this.milestones(towerId).filter(
      ({ floors }) => floors <= this.getCurProgress(towerId) && !this.judgeIsReceived(towerId, floors),
    )
  }

  getAllNoReward(towerId: RowId): [number, number][] {
    return this.dueGifts(towerId).flatMap(({ dropId }) => (returnDropArr(dropId) ?? []) as [number, number][])
  }

  judgeIsAllReward(towerId: RowId): boolean {
    const gifts = this.milestones(towerId)
    return this.getIsEntrer(towerId) && gifts.every(({ floors }) => this.judgeIsReceived(towerId, floors))
  }

  // The end

  getSendRewardArr(): RowId[] {
    return [...this.sent]
  }

  /** Mails the gifts that were reached but not collected, once per start of the game. */
  sendReward(towerId: RowId): void {
    if (this.sent.has(towerId)) return
    this.sent.add(towerId)
    const rewards = this.getAllNoReward(towerId)
    if (rewards.length > 0) MailManager.Instance.createRewardMail('toweract', towerId, rewards)
  }

  endTowerSendReward(): void {
    for (const row of ConfigManager.Instance.getDataByLimit('toweract', hasEnded)) this.sendReward(row.id)
  }

  judgeShowRed(towerId: RowId): boolean {
    const current = this.getCurTowerData(towerId)
    if (!current) return false
    if (!this.getIsEntrer(towerId) || this.dueGifts(towerId).length > 0) return true
    if (current.towerType === TowerType.Loop) return this.getFreeRewardCount(towerId) > 0
    return this.floorRow(current)?.cleantype === 1
  }
}

function freshTower(): TowerData {
  return {
    isEntrer: false,
    curProgress: 1,
    receivedReward: [],
    curAllTower: [],
    nextShowSpaward: 0,
    loopCleanCount: 0,
    freeRewardCount: 0,
    freeRewardTime: 0,
    usedFreeRewardCount: 0,
    loopPayGetDrawsCount: 0,
    oneDrawCount: 0,
    tenDrawCount: 0,
  }
}

const commonFloor = ({ id }: RowOf<'towerlayer'>): TowerEntry => ({
  towerType: TowerType.Common,
  towerId: id,
})

const timeOf = (moment?: string) => (moment ? TimeUtils.stringConvertToTimeStamp(moment) : 0)
const hasBegun = ({ towerstart }: RowOf<'toweract'>) => timeOf(towerstart) <= gameNow()
const hasEnded = (row: RowOf<'toweract'>) =>
  hasBegun(row) && timeOf(row.towerend) > 0 && timeOf(row.towerend) <= gameNow()
