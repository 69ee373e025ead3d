import { SavedSection } from '../data/SavedSection'
import { EventMonitor } from '../framework/EventMonitor'
import { GameEvent } from '../framework/GameEvent'
import { log } from '../framework/log'
import { instanceOf } from '../host/instances'

/** Kinds of play that the event counts. */
export enum TaskEnum {
  Merge = 1,
  UseHp = 2,
  UnlockBubble = 3,
  GoldCoinOpenDepot = 4,
  ShareGoodFriendGift = 5,
  GetGoodFriendGift = 6,
  FinishBuildTask = 7,
  GetTicket = 8,
  UpGrade = 9,
  AccChest = 10,
  OpenChest = 11,
  Merge2stChest = 12,
  AccProduceProp = 13,
  UseCopy = 14,
  UseAcc = 15,
  UseSplit = 16,
  UseCharge = 17,
  SignDay = 18,
  ShowAdGetHp = 19,
  DiamondPayHp = 20,
  ShowAdGetDiamon = 21,
  AtlasGetDiamon = 22,
  OpenAloneAct = 23,
  MultiplePay = 24,
  FinishSpecificBuildBuild = 25,
  ShopUseDiamonPayProp = 26,
}

/** Empty until the event has opened. */
interface SevenDayHappy {
  isAllReceive?: boolean
  exp?: number
}

/** The newcomers' event of seven days. It does not open yet. */
export class SevenDayHappyManager extends SavedSection<SevenDayHappy> {
  static get Instance(): SevenDayHappyManager {
    return instanceOf(SevenDayHappyManager)
  }

  protected readonly key = 'sevenDayHappyData'

  protected fresh(): SevenDayHappy {
    return {}
  }

  /** Opens the event, once. */
  openfirstDay(): void {}

  /** Counts play of a kind for the tasks of the event. */
  taskRecord(_kind: TaskEnum, _count: number): void {}

  addExp(points: number): void {
    if (this.data.exp === undefined || this.data.isAllReceive || points <= 0) {
      log.info('sevenDayHappy addExp', points)
      return
    }
    this.data.exp += points
    EventMonitor.Instance.Dispach(GameEvent.SevenDayHappyAddExp)
    this.saveData()
  }

  /** Marks all rewards as received. */
  reviseRewardData(): void {
    this.data.isAllReceive = true
    this.saveData()
  }

  judgeEnterIconShowRed(_isSeen?: boolean): boolean {
    return false
  }
}
