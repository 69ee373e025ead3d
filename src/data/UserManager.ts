import { log } from '../framework/log'
import { ConfigManager, type RowOf } from '../framework/tables/ConfigManager'
import { ActivitGuidType } from '../framework/tables/LevelUtils'
import { SettingUtils } from '../framework/tables/SettingUtils'
import { instanceOf } from '../host/instances'
import { providePlayer } from '../platform/player'
import { TAManager } from '../platform/TAManager'
import { progress } from './progress'
import { Wallets } from './Wallets'

export type { UserData } from './PlayerRecord'

type Id = number | string

/** The flags of the systems that a guide introduces. */
const systemGuides: Record<string, 'isOpenShop' | 'isOpenDepot'> = {
  shop: 'isOpenShop',
  depot: 'isOpenDepot',
}
const freeUnlocksPerChest = 2

/**
 * Owns the player record: wallets, level, tutorial, counters and flags. Every change is saved at once. This file
 * holds how far the guides are and which parts of the game are open.
 */
export class UserManager extends Wallets {
  static get Instance(): UserManager {
    return instanceOf(UserManager)
  }

  // Guides

  /** The step of the main guide, which is over from `guideEnd` on. */
  getGuidStepID(): number {
    return this.data.lastGuidStepID
  }

  setGuidStepID(step: number): void {
    this.data.lastGuidStepID = step
    this.saveData()
    trackGuide(step, 'mainLine')
  }

  /** A mark of an activity's guide; those of activity 1 are the hints of the main board. */
  getActivityGuidStep(actId: Id, sub: Id): unknown {
    const marks = this.data.activityGuidStep
    if (!marks) return 0
    return marks[actId] ? marks[actId][sub] : null
  }

  setActivityGuidStep(actId: Id, sub: Id, value: unknown = 1): void {
    this.data.activityGuidStep ??= {}
    this.data.activityGuidStep[actId] ??= {}
    this.data.activityGuidStep[actId][sub] = value
    this.saveData()
    trackGuide(`${sub}-${value}`, `actid${actId}`)
  }

  /** The guide step of the activity board in use. */
  getActivityGuidStepID(): number | number[] {
    return this.data.activity[this.actId] ?? 0
  }

  setActivityGuidStepID(step: number): void {
    this.data.activity[this.actId] = step
    this.saveData()
    trackGuide(step, `actid${this.actId}`)
  }

  /** Adds a step to the finished ones of the activity board in use. */
  setActivityMultipleGuidStepID(step: number): void {
    const known = this.data.activity[this.actId] ?? []
    // A board that counted its steps had finished all up to its number.
    const steps = Array.isArray(known) ? known : Array.from({ length: known }, (_, index) => index + 1)
    if (steps.includes(step)) return
    this.data.activity[this.actId] = [...steps, step]
    this.saveData()
  }

  getActivityMultipleGuidStepIDIsExistExt(step: number): boolean {
    const known = this.data.activity[this.actId]
    if (Array.isArray(known)) return known.includes(step)
    return !!known && step <= known
  }

  getActivityOtherGuidStepID(type: ActivitGuidType): number {
    return Number(this.data.activity[ActivitGuidType[type]] ?? 0)
  }

  setActivityOtherGuidStepID(type: ActivitGuidType, step: number): void {
    this.data.activity[ActivitGuidType[type]] = step
    this.saveData()
  }

  private get actId(): string {
    return String(progress().activity())
  }

  // Parts of the game that open with the level

  checkSystemHasGuide(system: string): number | undefined {
    const flag = systemGuides[system]
    return flag && this.data[flag]
  }

  setSystemGuide(system: string): void {
    const flag = systemGuides[system]
    if (!flag) return
    this.data[flag] = 1
    this.saveData()
  }

  checkSystemIsOpen(system: string): boolean {
    const row = ConfigManager.Instance.getDataByID('system', system)
    if (!row) {
      log.warn('No row in the table system for', system)
      return false
    }
    return this.checkSysIsOpen(row)
  }

  checkSysIsOpen({ openLevel, openTask }: RowOf<'system'>): boolean {
    if (openLevel && this.getLevel() < openLevel) return false
    return openTask.every(task => progress().openTasks().includes(task))
  }

  // Free accelerations and unlocks

  getUnlockFreeCount(): number {
    return this.getLevel() > (SettingUtils.freeAccLv ?? 0) ? 0 : this.data.unlockFree
  }

  /** Uses up one free acceleration. */
  setUnlockFreeCount(): void {
    this.data.unlockFree--
    this.saveData()
  }

  /** Whether chests of a group can still be unlocked for nothing. */
  getUnlockBoxFree(group: Id): boolean {
    return (this.data.unlockBoxFreeObj[group] ?? 0) < freeUnlocksPerChest
  }

  setUnlockBoxFree(group: Id): void {
    this.data.unlockBoxFreeObj[group] = (this.data.unlockBoxFreeObj[group] ?? 0) + 1
    this.saveData()
  }
}

providePlayer(() => UserManager.Instance)

function trackGuide(step: Id, type: string): void {
  TAManager.Instance.track('complete_guide', { guide_id: String(step), guide_type: type })
}
