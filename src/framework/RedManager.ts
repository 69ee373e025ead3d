import { ClimbTowerManager } from '../activity/ClimbTowerManager'
import { MLAManager } from '../activity/MLAManager'
import { SevenDayHappyManager } from '../activity/SevenDayHappyManager'
import { MailManager } from '../data/MailManager'
import { UserManager } from '../data/UserManager'
import type { Node } from '../engine/Node'
import { UIFingerShow } from '../guide/UIFingerShow'
import { instanceOf } from '../host/instances'
import { PhotoManager, type PhotoState } from '../map/PhotoManager'
import { ActivityMergeManager, MergeManager } from '../merge/boards'
import { TaskManager } from '../merge/TaskManager'
import { GrowthfundManager } from '../shop/GrowthfundManager'
import { LoopShopManager } from '../shop/LoopShopManager'
import { AppUtils } from './AppUtils'
import { ConfigManager, type RowId } from './ConfigManager'
import { EventMonitor } from './EventMonitor'
import { GameEvent } from './GameEvent'
import { LoaderManager } from './LoaderManager'
import { UIManager } from './UIManager'
import { WindowID } from './WindowID'

declare module './payloads' {
  interface EventPayloads {
    [GameEvent.OnUpdateRed]: [tag: string, isShow: boolean, about?: RedArgument]
    [GameEvent.RefreshRedState]: [{ redTag: string; isShow: boolean }]
  }
}

/** What a dot is about, where there are several of its kind: a season pass, a loop shop, a tower. */
export interface RedArgument {
  MLAId?: RowId
  alterId?: RowId
  extraId?: RowId
}

/** When the dot of each tag is due. */
const checks = {
  ShopRed: red => red.isShowShopRed(),
  TaskRed: red => red.isShowTaskRed(),
  MegerRed: red => red.isShowMegerRed(),
  AtlasRed: red => red.isShowAtlasred(),
  PlayerClubRed: red => red.playerClubRed,
  MailRed: red => red.isShowMailRed(),
  MapMLARed: (red, { MLAId }) => red.isShowMLARed(MLAId),
  MLA: (red, { MLAId }) => red.isShowMLARed(MLAId),
  toggle_reward: (_, { MLAId }) => !!MLAId && MLAManager.Instance.judgeHaveNoReward(MLAId),
  toggle_task: (_, { MLAId }) => !!MLAId && MLAManager.Instance.judgeHaveNoRewardTask(MLAId),
  toggle_luckyDraw: (_, { MLAId }) => !!MLAId && MLAManager.Instance.judgeIsCanLuckDraw(MLAId),
  loopShop: (red, { alterId }) => red.isShowLoopRed(alterId),
  sevenDayHappy: red => red.isShowSevenDayHappyRed(),
  growthfund: red => GrowthfundManager.Instance.judgeShowRed(red.growthFunRed),
  climbTower: (red, { extraId }) => red.isShowClimbTowerRed(extraId),
  photoEnter: red => red.isShowPhopoEnterRed(),
  mergePhotoRed: red => red.isShowMergePhotoRed(),
} satisfies Record<string, (red: RedManager, about: RedArgument) => boolean>

export type RedTagName = keyof typeof checks

/** Up to this level a finger points at what can be done. */
const guidedLevels = 6
const taskFinger = 'taskFinger'
const levelUpFinger = 'levelUpFinger'

/** Whether an order is ready, and whether the player has seen that. */
enum OrderBadge {
  NotReady,
  Shown,
  Tapped,
}

/**
 * Knows when each red dot is due, by asking the managers each time. What the player has looked at already is
 * remembered until the game is closed. It also lets a finger point at the first tasks and levels.
 */
export class RedManager {
  static get Instance(): RedManager {
    return instanceOf(RedManager)
  }

  /** The fingers by their tags; null while one is being loaded. */
  private readonly RecordRedData = new Map<string, UIFingerShow | null>()
  shopBtnRed = true
  mergeBtnRed = MergeManager.Instance.checkCanProduct()
  playerClubRed = true
  sevenDayHappyRed = true
  growthFunRed = true
  private readonly loopShop = new Set<string>()
  /** The building tasks that could be paid when last looked at. */
  private recordTaskFinish = new Set<number>()
  /** The player has seen all of them. */
  private taskRedHasRest = true
  private readonly recordMergerTaskHasClick = new Map<RowId, OrderBadge>()
  levelUpFinger = false

  constructor() {
    if (AppUtils.devHooks) Object.assign(globalThis, { RedManagerr: this })
    EventMonitor.Instance.on(GameEvent.OnUpdateTicket, () => this.RefreshCurRedShow('TaskRed'), this)
  }

  /** Whether the dot of a tag is due now. One that is about something isn't due without it. */
  updateRedTag(tag: string, about: RedArgument = {}): boolean {
    return Object.hasOwn(checks, tag) && checks[tag as RedTagName](this, about)
  }

  /** Looks again whether a dot is due, and tells those who show it. */
  RefreshCurRedShow(tag: string, about?: RedArgument): void {
    EventMonitor.Instance.Dispach(GameEvent.OnUpdateRed, tag, this.updateRedTag(tag, about), about)
  }

  // What the player has looked at

  hideShopBtnRed(): void {
    this.shopBtnRed = false
    this.RefreshCurRedShow('ShopRed')
  }

  hideTaskRed(): void {
    if (this.taskRedHasRest) return
    this.taskRedHasRest = true
    this.RefreshCurRedShow('TaskRed')
  }

  hideMegerBtnRed(): void {
    this.mergeBtnRed = false
  }

  hidePlayerClubRed(): void {
    this.playerClubRed = false
    this.RefreshCurRedShow('PlayerClubRed')
  }

  hideHappyDayHappyBtnRed(): void {
    this.sevenDayHappyRed = false
  }

  hideGrowthFunRed(): void {
    this.growthFunRed = false
  }

  hideShowLoopRed(alterId: RowId): void {
    this.loopShop.add(String(alterId))
    this.RefreshCurRedShow('loopShop', { alterId })
  }

  // Each dot

  isShowShopRed(): boolean {
    return this.shopBtnRed
  }

  /** Due while a building task can be paid that the player has not seen in the list since it could. */
  isShowTaskRed(): boolean {
    const payable = TaskManager.Instance.dealIsFinishTrick()
    if (payable.some(id => !this.recordTaskFinish.has(id))) this.taskRedHasRest = false
    this.recordTaskFinish = new Set(payable)
    const isShow = payable.length > 0 && !this.taskRedHasRest
    if (UserManager.Instance.getLevel() <= guidedLevels) pointFinger(taskFinger, isShow)
    else if (this.RecordRedData.delete(taskFinger)) pointFinger(taskFinger, false)
    return isShow
  }

  isShowMegerRed(): boolean {
    return this.mergeBtnRed
  }

  isShowAtlasred(): boolean {
    return MergeManager.Instance.hasCanAwardAtlas()
  }

  isShowMailRed(): boolean {
    return MailManager.Instance.checkMailData()
  }

  isShowMLARed(MLAId?: RowId): boolean {
    const tabs = ['toggle_reward', 'toggle_task', 'toggle_luckyDraw'] as const
    return tabs.some(tab => this.updateRedTag(tab, { MLAId }))
  }

  isShowLoopRed(alterId?: RowId): boolean {
    if (!alterId || this.loopShop.has(String(alterId))) return false
    return LoopShopManager.Instance.judgeCurAwardIfShowRed(alterId)
  }

  isShowSevenDayHappyRed(): boolean {
    return SevenDayHappyManager.Instance.judgeEnterIconShowRed(!this.sevenDayHappyRed)
  }

  isShowClimbTowerRed(extraId?: RowId): boolean {
    return !!extraId && ClimbTowerManager.Instance.judgeShowRed(extraId)
  }

  /** Due while a group of the album has something to put in, to look at or to claim. */
  isShowPhopoEnterRed(): boolean {
    const album = PhotoManager.Instance
    return Object.entries(album.getData()).some(([groupId, { isGetReward, photoData }]) => {
      if (isGetReward) return false
      const photos = Object.entries(photoData)
      const open = photos.filter(([photoId]) => album.judgeIsCanEnter(groupId, photoId))
      const isComplete = open.length > 0 && open.length === photos.length && open.every(isWhole)
      return isComplete || open.some(([photoId, photo]) => isPhotoDue(groupId, photoId, photo))
    })
  }

  /** The same for the photo that the player is at in the first group. */
  isShowMergePhotoRed(): boolean {
    const photoId = PhotoManager.Instance.getNotUnlockPhotoId(1)
    const photo = photoId && PhotoManager.Instance.getPhotoDataByPhotoId(1, photoId)
    return !!photo && (!photo.isPreview || isPhotoDue(1, photoId, photo))
  }

  // Fingers

  /** Lets a finger point at a node, or hides it. There is one for each tag, made when it is first needed. */
  showFinger(parent: Node, tag: string, isShow = true): void {
    if (this.RecordRedData.has(tag)) {
      pointFinger(tag, isShow)
      return
    }
    this.RecordRedData.set(tag, null)
    LoaderManager.Instance.loadPrefab('prefabs/ui/UIFingerShow', node => {
      if (!node) return
      if (!parent.isValid) {
        node.destroy()
        this.resetFinger(tag)
        return
      }
      parent.addChild(node)
      const finger = node.getComponent(UIFingerShow)!
      this.RecordRedData.set(tag, finger)
      finger.setFingler(tag, isShow)
    })
  }

  hideFinger(tag: string): void {
    pointFinger(tag, false)
  }

  /** Forgets a finger that has gone with its parent. */
  resetFinger(tag: string): void {
    this.RecordRedData.delete(tag)
  }

  /** Points at the level in the top bar once the next one can be reached, unless its dialog is there already. */
  isCanLevelUp(parent: Node, tag = levelUpFinger): void {
    if (UIManager.Instance.FindWindow(WindowID.UILevelInfoView)) return
    const { curExp, totalExp } = UserManager.Instance.getExperience()
    if (UserManager.Instance.getLevel() >= 2 && curExp === totalExp) this.levelUpFinger = true
    if (this.levelUpFinger) this.showFinger(parent, tag)
  }

  hideShowLevelUpFingel(): void {
    this.levelUpFinger = false
    this.hideFinger(levelUpFinger)
  }

  // Badges of the order cards

  addMergeTask(orderId: RowId, isReady: boolean): void {
    const badges = this.recordMergerTaskHasClick
    if (!isReady) badges.set(orderId, OrderBadge.NotReady)
    else if (badges.get(orderId) !== OrderBadge.Tapped) badges.set(orderId, OrderBadge.Shown)
  }

  clickMergeTask(orderId: RowId): void {
    this.recordMergerTaskHasClick.set(orderId, OrderBadge.Tapped)
  }

  isShowMergeTask(orderId: RowId): boolean {
    return this.recordMergerTaskHasClick.get(orderId) === OrderBadge.Shown
  }
}

function pointFinger(redTag: string, isShow: boolean): void {
  EventMonitor.Instance.Dispach(GameEvent.RefreshRedState, { redTag, isShow })
}

/** The numbers of a photo's pieces: what each costs, or which item pays it. */
function pieces(photoId: RowId, field: 'unlockCost' | 'propId'): number[] {
  const list = ConfigManager.Instance.getDataByID('photoDetails', photoId)?.[field]
  return String(list ?? '')
    .split('|')
    .filter(Boolean)
    .map(Number)
}

function isWhole([photoId, { UnlockedNum }]: [string, PhotoState]): boolean {
  return UnlockedNum >= pieces(photoId, 'unlockCost').length
}

/** Whether a photo has a reward to claim, a first look to offer, or a next piece that the board can pay. */
function isPhotoDue(groupId: RowId, photoId: RowId, photo: PhotoState): boolean {
  const { UnlockedNum: next, isPreview, isGetReward } = photo
  const cost = pieces(photoId, 'unlockCost')[next]
  if (cost === undefined) return !isGetReward
  const actId = ConfigManager.Instance.getDataByID('photo', groupId)?.actId ?? 0
  const paying = pieces(photoId, 'propId')[next] ?? 0
  return !isPreview || cost <= ActivityMergeManager.Instance.getSpecifyPropById(actId, paying)
}
