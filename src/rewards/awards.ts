import { MLAManager } from '../activity/MLAManager'
import { SevenDayHappyManager } from '../activity/SevenDayHappyManager'
import { CurrencyNumChangeManager } from '../data/CurrencyNumChangeManager'
import { StrengthManager } from '../data/StrengthManager'
import { UserManager } from '../data/UserManager'
import type { RowId } from '../framework/ConfigManager'
import { type AwardItemInfo, roleSlots } from '../framework/ConfigUtils'
import { CurrencyChangeChannel, DropTpye } from '../framework/LevelUtils'
import { log } from '../framework/log'
import { FurnitureSkinManager } from '../map/FurnitureSkinManager'
import { RoleSkinManager } from '../map/RoleSkinManager'
import { MergeManager } from '../merge/boards'
import { type HeaderKind, PlayerHeaderManager } from '../social/PlayerHeaderManager'

/** What the reward popup is opened with. */
export interface GetAwardParam {
  data: AwardItemInfo[]
  /** Where the rewards come from: the reason of a grant of diamonds, and the key to the currency log. */
  msg?: string
  /** Items go to the front of the holding queue. */
  isHead?: boolean
  /** Items go to the board of this activity. */
  activityId?: RowId
  /** The season pass that gets the experience and the draw coins. */
  MLAId?: RowId
  /** A line below the title. */
  titleDesc?: string
  /** Called once the player has everything. */
  getAwardCb?: () => void
  /** Called when the player has collected. */
  getBtnCb?: () => void
  /** Called when the popup is gone. */
  hideCb?: () => void
  /** More fields for the currency log. */
  exter?: Record<string, unknown>
}

/** Rewards that the player has, but may not have seen yet. */
export interface GrantedAwards {
  param: GetAwardParam
  /** What the popup shows. */
  items: AwardItemInfo[]
  /** Skins of the furniture that have a window of their own. */
  skins: AwardItemInfo[]
  /** There is nothing but such skins: the popup leaves at once, and the callers hear only of its end. */
  isSkinsOnly: boolean
  /** The player had one of the things that nobody can have twice. */
  hadOne: boolean
}

type Grant = (award: AwardItemInfo, param: GetAwardParam) => void

/** Where each kind of reward goes. The managers save what they get at once. */
const grants: Partial<Record<DropTpye, Grant>> = {
  [DropTpye.Xp]: ({ Num }) => UserManager.Instance.addExperience(Num),
  [DropTpye.Coin]: ({ Num }) => UserManager.Instance.addCoin(Num),
  [DropTpye.Diamonds]: ({ Num }, { msg }) =>
    UserManager.Instance.addDiamond(Num, false, msg || 'default', true),
  [DropTpye.Strength]: ({ Num }) => StrengthManager.Instance.addStrength(Num),
  [DropTpye.Prop]: (award, param) => addItems(award.itemId, award, param),
  [DropTpye.DepotMax]: ({ itemId = 0, Num }) => MergeManager.Instance.addFreeDepot(itemId, Number(Num)),
  [DropTpye.StrengthMax]: ({ Num }) => StrengthManager.Instance.addExtraAutoStrength(Num),
  [DropTpye.choice]: (award, param) => addItems(award.replacePropId, award, param),
  [DropTpye.skinTicket]: ({ Num }) => UserManager.Instance.addSkinTicket(Num),
  [DropTpye.Skin]: ({ itemId = 0 }) => FurnitureSkinManager.Instance.getFurnitureInpack(itemId),
  [DropTpye.MainLineActivityCoin]: ({ Num }, { MLAId = 0 }) =>
    MLAManager.Instance.addPassExp(MLAId, Number(Num)),
  [DropTpye.LuckyDrawCoin]: (award, { MLAId }) =>
    MLAManager.Instance.addRaffleCoin(MLAId || award.MLAId || 0, Number(award.Num)),
  [DropTpye.SevenDayHappyXp]: ({ Num }) => SevenDayHappyManager.Instance.addExp(Number(Num)),
}

/** Things around the player's profile; their ids count from 1, their manager from 0. */
const headerKinds: Partial<Record<DropTpye, HeaderKind>> = {
  [DropTpye.HeadFrame]: 'headFrame',
  [DropTpye.Card]: 'card',
  [DropTpye.Reputation]: 'reputation',
}

/** Sources whose currencies are logged here, and whether with their amount. The others have logs of their own. */
const channels: Record<string, [channel: CurrencyChangeChannel, withCount: boolean] | undefined> = {
  MLALuckyDraw: [CurrencyChangeChannel.Remake, true],
  rank: [CurrencyChangeChannel.RankReward, true],
  worldMapArea: [CurrencyChangeChannel.RankReward, true],
  shopVideo: [CurrencyChangeChannel.ShopGet, false],
  shopGroup: [CurrencyChangeChannel.ShopGet, false],
  shopItem: [CurrencyChangeChannel.ShopGet, false],
  shopRmb: [CurrencyChangeChannel.ShopGet, false],
  levelGiftBag: [CurrencyChangeChannel.LevelGiftBagGet, false],
}

/** Gives the player a list of rewards. Where furniture has a skin already, the next one is put on at once. */
export function grantAwards(param: GetAwardParam): GrantedAwards {
  const items = param.data.map(award => ({ ...award }))
  const hadOne = items.some(isOwned)
  const skins = items.every(isNextSkin) ? takeSkins(items) : []
  for (const { itemId = 0 } of skins) FurnitureSkinManager.Instance.addFurniture(itemId, true)
  for (const award of items) grant(award, param)
  for (const award of items) record(award, param)
  return { param, items, skins, hadOne, isSkinsOnly: skins.length > 0 && items.length === 0 }
}

/** How many of it the player gets: of a choice, as many as there are of the chosen thing. */
export function amountOf({ itemType, itemId, Num, replacePropId }: AwardItemInfo): number {
  if (itemType !== DropTpye.choice) return Number(Num)
  const chosen = String(itemId).split('|').indexOf(String(replacePropId))
  return Number(String(Num).split('|')[chosen] ?? 0)
}

/** One reward that can't be given must not keep the player from the others. */
function grant(award: AwardItemInfo, param: GetAwardParam): void {
  const { itemType, itemId } = award
  const [kind, slot] = [headerKinds[itemType], roleSlots[itemType]]
  try {
    if (kind) PlayerHeaderManager.Instance.unlockSkinById(kind, Number(itemId) - 1)
    else if (slot) RoleSkinManager.Instance.unlockSkinById(slot, Number(itemId))
    else grants[itemType]?.(award, param)
  } catch (error) {
    log.error('A reward could not be granted', award, error)
  }
}

function addItems(id: RowId | undefined, award: AwardItemInfo, param: GetAwardParam): void {
  if (id === undefined) return
  for (let count = amountOf(award); count > 0; count--) {
    MergeManager.Instance.createItemToCache(id, param.isHead ?? false, param.activityId)
  }
}

function isOwned({ itemType, itemId }: AwardItemInfo): boolean {
  const [kind, slot] = [headerKinds[itemType], roleSlots[itemType]]
  if (kind) return PlayerHeaderManager.Instance.isSkinUnlock(kind, Number(itemId) - 1)
  return !!slot && RoleSkinManager.Instance.isSkinUnlock(slot, Number(itemId))
}

/** Whether it is furniture of a group that has a skin already. */
function isNextSkin({ itemId = 0 }: AwardItemInfo): boolean {
  const furniture = FurnitureSkinManager.Instance
  const group = furniture.getGroupByFntId(itemId)
  return group !== undefined && furniture.getGroupHasSkinFurArr(group).length > 0
}

/** Takes the skins out of the list, the last one first. */
function takeSkins(items: AwardItemInfo[]): AwardItemInfo[] {
  const skins = items.filter(({ itemType }) => itemType === DropTpye.Skin).reverse()
  items.splice(0, items.length, ...items.filter(award => !skins.includes(award)))
  return skins
}

function record({ itemType, Num }: AwardItemInfo, { msg = '', exter }: GetAwardParam): void {
  const type = CurrencyNumChangeManager.Instance.getType(itemType)
  const channel = channels[msg]
  if (type === undefined || !channel) return
  const [channnal, withCount] = channel
  CurrencyNumChangeManager.Instance.recordChange({
    type,
    channnal,
    ...(withCount && { count: Num }),
    ...exter,
  })
}
