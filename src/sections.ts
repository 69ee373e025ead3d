import { ActivityManager } from './activity/ActivityManager'
import { ClimbTowerManager } from './activity/ClimbTowerManager'
import { IntegralManager } from './activity/IntegralManager'
import { MLAManager } from './activity/MLAManager'
import { SevenDayHappyManager } from './activity/SevenDayHappyManager'
import { CousumeManager } from './data/CousumeManager'
import type { UserData } from './data/PlayerRecord'
import { StrengthManager } from './data/StrengthManager'
import { defineSections, type Owner, type Section } from './data/saveSections'
import { TimeManager } from './data/TimeManager'
import { UserManager } from './data/UserManager'
import { ConfigManager } from './framework/tables/ConfigManager'
import { FurnitureSkinManager } from './looks/FurnitureSkinManager'
import { RoleSkinManager } from './looks/RoleSkinManager'
import { NpcAutoMoveManager } from './map/NpcAutoMoveManager'
import { ActivityMergeManager } from './merge/ActivityMergeManager'
import { PhotoManager } from './merge/activity/PhotoManager'
import { hasItems } from './merge/Board'
import { MergeManager } from './merge/MergeManager'
import type { MergeData } from './merge/types'
import { AccountManager } from './platform/AccountManager'
import { ActiveShopManager } from './shop/ActiveShopManager'
import { GiftBagManager } from './shop/GiftBagManager'
import { GrowthfundManager } from './shop/GrowthfundManager'
import { LoopShopManager } from './shop/LoopShopManager'
import { PayManager } from './shop/payment/PayManager'
import { ShopManager, shopKeys } from './shop/ShopManager'
import { WeeklyCardManager } from './shop/WeeklyCardManager'
import { GiftManager } from './social/GiftManager'
import { InviteListManager } from './social/InviteListManager'
import { PlayerHeaderManager } from './social/PlayerHeaderManager'
import { RankManager } from './social/RankManager'
import { TaskManager } from './tasks/TaskManager'
import { MapManager } from './world/MapManager'
import { WorldMapManager } from './world/WorldMapManager'

const hasWallets = ({ level, coin, diamond }: Partial<UserData>) =>
  [level, coin, diamond].every(value => value !== null && value !== undefined)

/** The server takes no save that was written more often, and no player gets near it. */
const maxSaveCount = 2 ** 31 - 1

/** The count of the save's writes, which takes part in the save like a section. */
const saveCounter: Owner = {
  init: (count: number | null) =>
    ConfigManager.Instance.init((count ?? 0) < maxSaveCount ? (count ?? 0) : 2 ** 30),
  getData: () => ConfigManager.Instance.saveCount,
}

const mainBoard: Owner = {
  init: (board: MergeData | null) => MergeManager.Instance.init(board),
  getData: () => MergeManager.Instance.boardToSave(),
  resetData: () => MergeManager.Instance.resetData(),
}

const allActivityBoards: Owner = {
  init: (boards: Record<string, MergeData> | null) => ActivityMergeManager.Instance.init(boards),
  getData: () => ActivityMergeManager.Instance.boardsToSave(),
  resetData: () => ActivityMergeManager.Instance.resetData(),
}

/**
 * The sections of the save, in the order in which their owners start. On a new day "user" clears the totals
 * of "zCousume", which must have started by then. "saveCnt" must have started before all whose writes it
 * counts.
 */
const sections = {
  Time: { key: 'timeCoolDown', owner: () => TimeManager.Instance },
  account: { key: 'accountData', owner: () => AccountManager.Instance },
  saveCnt: { key: 'saveCount', owner: () => saveCounter },
  zCousume: { key: 'cousumeData', owner: () => CousumeManager.Instance },
  user: { key: 'userData', owner: () => UserManager.Instance, isUsable: hasWallets },
  strength: { key: 'strengthData', owner: () => StrengthManager.Instance },
  merge: { key: 'mergeData', owner: () => mainBoard, isUsable: hasItems },
  worldMap: { key: 'worldMapData', owner: () => WorldMapManager.Instance },
  skin: { key: 'skinData', owner: () => FurnitureSkinManager.Instance },
  task: { key: 'taskData', owner: () => TaskManager.Instance },
  activityMerge: { key: 'actMergeData', owner: () => allActivityBoards },
  actInfo: { key: 'actInfo', owner: () => ActivityManager.Instance, isGrowing: true },
  map: { key: 'mapUserData', owner: () => MapManager.Instance },
  shop: { key: shopKeys, owner: () => ShopManager.Instance, isGrowing: true },
  giftBag: { key: 'typeGiftBagData', owner: () => GiftBagManager.Instance },
  pay: { key: 'payData', owner: () => PayManager.Instance },
  gift: { key: 'giftData', owner: () => GiftManager.Instance, isLocal: true },
  MLA: { key: 'MLAData', owner: () => MLAManager.Instance, isGrowing: true },
  headerSkin: { key: 'headerSkinData', owner: () => PlayerHeaderManager.Instance },
  weeklyCard: { key: 'weeklyCardData', owner: () => WeeklyCardManager.Instance },
  roleSkin: { key: 'roleSkinData', owner: () => RoleSkinManager.Instance },
  rank: { key: 'rankData', owner: () => RankManager.Instance, isLocal: true },
  integral: { key: 'integralData', owner: () => IntegralManager.Instance },
  activeShop: { key: 'activeShopData', owner: () => ActiveShopManager.Instance },
  inviteList: { key: 'inviteListData', owner: () => InviteListManager.Instance },
  npcAutoMove: { key: 'npcAutoMoveData', owner: () => NpcAutoMoveManager.Instance },
  loopShop: { key: 'loopShopData', owner: () => LoopShopManager.Instance, isGrowing: true },
  sevenDayHappy: { key: 'sevenDayHappyData', owner: () => SevenDayHappyManager.Instance },
  growthFund: { key: 'growthfund', owner: () => GrowthfundManager.Instance },
  climbTower: { key: 'climbTowerData', owner: () => ClimbTowerManager.Instance },
  photo: { key: 'photoData', owner: () => PhotoManager.Instance },
} satisfies Record<string, Section>

/** What a reset clears, in this order. The account, the gift board and the count of writes stay. */
const cleared: readonly (keyof typeof sections)[] = [
  'zCousume',
  'user',
  'strength',
  'merge',
  'map',
  'skin',
  'activityMerge',
  'actInfo',
  'task',
  'shop',
  'giftBag',
  'pay',
  'MLA',
  'headerSkin',
  'weeklyCard',
  'roleSkin',
  'rank',
  'Time',
  'integral',
  'activeShop',
  'inviteList',
  'npcAutoMove',
  'loopShop',
  'worldMap',
  'sevenDayHappy',
  'growthFund',
  'climbTower',
  'photo',
]

defineSections(sections, cleared)
