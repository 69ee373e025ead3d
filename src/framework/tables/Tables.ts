/** A table of the configuration: its rows by their ids. */
export type Table<Row extends object> = Record<string, Row>

/** Their rows join the table `task`; of rows with the same id the last one counts. */
export const taskTables = [
  'taskTicket',
  'taskAct',
  'independentTask',
  'actBuildTask',
  'taskSky',
  'loopTask',
] as const

// Rows as the tables contain them, without their empty fields. Numbers are typed as numbers, even where the
// file has strings. `fields.ts` parses the fields that hold several values.
type Num = number
/** The id of a row in another table; 0 or empty for none. */
type Id = number
/** One value, or several joined by ",". */
type List = number | string
/** One value, or several joined by "|". */
type Bars = number | string
/** Pairs such as "1104|1,1105|2": an item or a kind of reward, and how many. */
type Pairs = string
/** A local time: year, month, day, hour, minute and second, as many as needed, joined by "|". */
type Moment = string
/** The same, joined by "_": "2026/01/01_10:00:00". */
type DateText = string
/** True unless it is 0 or empty. */
type Flag = number | string | boolean

// Items and the board

export interface PropRow {
  name: string
  des: string
  /** Below "merge/", such as "shop/item_jinbi1". */
  imgPath: string
  /** The chain. An item's id is its chain times 100 plus its level. */
  itemGroup: Num
  itemLv: Num
  /** What two of them make; 0 at the top of the chain. */
  mergeDropId?: Id
  /** Coins for selling; none when it can't be sold. */
  sellCoin?: Num
  /** Asks before it sells. */
  sellTips?: Flag
  /**
   * 0 plain or a producer, 1 used up as it produces, 2 used up at once, 3 container, 4 copy card, 5 drops by
   * itself and changes, 6 producer for some rounds, 7 trash can, 8 flowerpot.
   */
  extraType?: Num
  /** What `extraType` needs to know. */
  extraValue?: Bars
  /** Minutes that a chest takes to open. Only chests have any. */
  boxUnlockTime?: Num
  /** Seconds that it lives as a bubble, the drop whose first entry remains afterwards, and diamonds that free it. */
  bubbleTime?: Num
  bubbleBurst?: Id
  buyBubbleValue?: Num
  /** It belongs to the board of this activity, and ends with it. */
  activity?: Id
  /** The shop may offer it, for one of these prices. */
  storesells?: Flag
  diamondprices?: Num
  goldprices?: Num
}

export interface UseDropPropRow {
  /** What a tap draws from. */
  useDropId: Id
  /** Charges of a new producer, how many it can hold, and how many must come back before it works again. */
  startStorageMerge?: Num
  totalStorage?: Num
  startStorage?: Num
  /** "3|600": three charges come back every 600 s. */
  refreshStorageTime?: string
  notAutoEnterCool?: Flag
  /** Set when taps cost no energy, despite its name. */
  consumeEnergy?: Flag
  /** Diamonds or videos that end the whole wait; 0 for no such offer. */
  diamondSpeed?: Num
  videoSpeed?: Num
  /** "1105|20": after twenty other items this one comes for certain. */
  BottomLine?: Pairs
}

export interface SelfDropPropRow {
  selfDropId: Id
  /** Seconds for each drop. */
  selfDropCD: Num
  selfDropMax: Num
  selfDropStart?: Num
  /** Drops in its whole life. */
  SelfDropNum?: Num
  notAutoEnterCool?: Flag
  diamondSpeed?: Num
  videoSpeed?: Num
}

/** Lists of equal length: the n-th entries belong together. */
export interface DropRow {
  /** Kinds of reward (`DropTpye`). */
  type: List
  /** Ids of items and cosmetics; 0 for other kinds. */
  propId: List
  num: List
  /** Chances to be drawn; 10000 each when absent. */
  weight?: List
  extra?: List
}

export interface FixedPropRow {
  itemId: Id
  /** What comes first: items of a producer, or the positions, from 1, of a container's rows in `pack`. */
  dropList: List
  startLevel?: Num
  finishTaskId?: List
}

export interface PackRow {
  /** The container. */
  itemId: Id
  mode: Num
  itemList: Pairs
  changeItemId: Id
  ratio?: Num
  bottomLine?: Num
}

export interface PropComboRow {
  prop1: Id
  prop2: Id
  mergeDropId: Id
}

export interface PropGroupRow {
  groupName: string
  /** What a trash can gains from an item of the chain's first level. Each further level doubles it. */
  coef?: Num
  gainList?: List
}

export interface SuperRow {
  /** The highest level that the copy card copies. */
  superNum: Num
}

/** One cell of an opening board. */
export interface DefaultPropRow {
  /** The board: 0 for the main one, else an activity. */
  PlayerLevelType: Num
  index: Num
  ItemId: Id
  /** 0 plain, 1 cobweb, 2 box, from 3 on a box with another picture. */
  ItemState: Num
}

export interface ActDefaultItemRow extends DefaultPropRow {
  /** 1: the opened box leaves a free item, not a cobweb. */
  ItemStatus?: Num
}

export interface HouseRow {
  /** How long the warehouse cells last; -1 for good. */
  time: Num
  maxNum: Num
  imgGezi?: string
  bindType?: Num
}

// Player and town

export interface LevelRow {
  level: Num
  /** The total experience with which the level is complete. */
  experience: Num
  rewardDropId?: Id
}

export interface SystemRow {
  openLevel?: Num
  /** Open while these tasks are on offer. */
  openTask?: List
}

/** Orders and building tasks. */
export interface TaskRow {
  /** `TaskRowType`: 1 build by items, 2 order, 3 build by stars, 5 to 7 orders of passes and activities. */
  type: Num
  /** Tasks that must be finished first; an empty string if there are none. */
  needId: List
  needLevel?: Num
  /** What is asked for. */
  itemList?: Pairs
  /** Stars that it pays or costs, or what stands for them in an activity. */
  ticket?: Num
  ticket2?: Num
  rewardExp?: Num
  rewardList?: Pairs
  title?: string
  des?: string
  icon?: string
  /** Who asks: one of the people in content/art/atlas/people.ts. */
  who?: string
  /** What the building changes on the map. */
  mapShowId?: List
  mapHideId?: List
  worldMapArea?: Id
  levelNotice?: string
  storyId?: Id
  talkId?: Id
  cloudId?: string
  mlaId?: Id
  actId?: Id
  actIdNeedClose?: Flag
  actid?: Id
  group?: Num
}

export interface LoopTaskControlRow {
  loopCount: Num
  queue: Bars
  type?: Num
  extra?: Id
}

export interface TalkRow {
  /** 1 portrait, 2 chat, 3 a scene on the map. */
  jqtype: Num
  /** What follows: two for a choice, none at the end. */
  nextId?: Bars
  option?: string
  direction?: Num
  dialogName?: string
  content?: string
  headImg?: string
  npcState?: string
  npcPos?: string
  npcDirect?: string
  npcTalkId?: Id
  tiggerId?: Id
  /** Begins when this level is reached. */
  lv?: Num
  centerPos?: Bars
  sceneScale?: Num
}

export interface MapFileRow {
  mapDataPath?: string
  mapBgPath?: string
  mapNearPath?: string
  originPropPath?: string
  mapSize: string
  firstArea?: Id
}

/** A thing on the map that tasks show and hide. */
export interface MapPropRow {
  itemId: string
  arenaView?: Id
}

export interface WorldMapAreaRow {
  mapFileId: Id
  areaId: Id
  unlockTask?: Id
  fullAward?: Id
  worldMapId?: Id
}

export interface AutoMoveRow {
  monActId?: Id
  guiMiActId?: Id
  lingJuActId?: Id
}

export interface NpcMoveRow {
  actions: string
  loopState?: Flag
  actArenas: string
}

export interface ActionDetailRow {
  startAct?: Num
  endAct?: Num
  progressNode: Bars
  npcDirect?: Num
}

export interface NpcMoveRouteRow {
  tiggerType: Num
  /** A level, a task or a time, as the type says. */
  tiggerCondition?: Num | DateText
  endType?: Num
  endCondition?: Num | DateText
  npcId: Id
  order: Num
  moveWay: Bars
  popText: string
  idleProbability?: Num
  idleTime?: Num
  popProbability?: Num
  moveSpeed: Num
  helloText?: string
  mapFileId: Id
}

// Looks

/** Something that players wear or show. Its id is its place in the wardrobe. */
interface Cosmetic {
  name: string
  text?: string
  /** How it is got. */
  access?: string
  /** 0 to 5: the colour of its frame. */
  quality?: Num
  icon: string
}

export interface HeadFrameRow extends Cosmetic {
  headFramePic: string
}

export interface CardRow extends Cosmetic {
  cardPic: string
}

export interface ReputationRow extends Cosmetic {
  reputationPic: string
}

interface ForSale {
  Pricetype?: Num
  shopPrice?: Num
  shopRate?: Num
}

/** Clothes, hairstyles and hats. */
export interface RolePartRow extends Cosmetic, ForSale {
  spineName: string
  fileIndex?: Num
  /** 1 for hats that leave no room for anything else on top of the head. */
  covers?: Num
}

export interface SkinRow extends Cosmetic, ForSale {
  /** The things on the map that it dresses. */
  model: List
  score?: Num
  sharePic?: string
  showType?: Num
}

export interface SkinGroupRow {
  name?: string
  offset?: string
  furniture: Bars
  worldMapId?: Id
}

export interface PhotoRow {
  group?: Id
  actId?: Id
  photoId: Bars
  dropId?: Id
  title: string
}

export interface PhotoDetailsRow {
  title: string
  des?: string
  unlockCost: Bars
  propId: Bars
  talkId?: Bars
  dropId?: Id
}

// Shops and offers. In most fields the n-th value belongs to the n-th of the goods.

export interface ShopRow {
  shopTitle?: Bars
  sortId?: Num
  dropIds?: Bars
  /** 2: each drop is a gift of its own. */
  showType?: Num
  /** How each is paid (`BuyState`), and what it costs. */
  btnType?: Bars
  itemPrice?: Bars
  goodid?: Bars
  vedioNum?: Bars
  /** How often each can be bought; above 90 without limit. */
  shopNums?: Bars
  dicount?: Bars
  promotionText?: string
  oldPrice?: string
  placeType?: Bars
  isShow?: Num
  resetTime1?: Num
  resetTime2?: Num
  refPrice?: Num
  shopBag?: Num
  bgPic?: string
  MLAId?: Id
  activityId?: Id
  activityResetItem?: string
}

export interface ShowLBRow extends ShopRow {
  /** Levels of the players who see it, "10,60". */
  level?: string
  showWay?: Bars
  weight?: Num
  startTime?: Moment | DateText
  endTime?: Moment | DateText
  lifeNums?: Bars
  mapIcon?: string
  mapIconShow?: Flag
  bgIcon?: string
  bgTitle?: string
}

export interface GiftBagRow {
  lvLimit?: Id
  giftNums?: Num
  dropIds: Bars
  giftPrice?: Bars
  goodid?: Bars
  btnType?: Bars
  vedioNum?: Bars
}

/** Gifts after a level-up, and those for players who run short of something. */
export interface HBLackRow extends GiftBagRow {
  giftTitle: string
  taskLimit?: Id
  needGiftlimit?: Id
  leftTime?: Num
  refreshTime?: Num
  textPrice?: string
}

export interface PayRow {
  /** In yuan. */
  price: Num
  title: string
  desc: string
}

export interface DepotRow {
  CostCoin: Num
}

export interface WeeklyCardRow {
  startTime: DateText
  payId: Id
  getNowId: Id
  everyDayGetId: Id
  titleImg: string
  bg_Img: string
  spinePrefab?: string
  enterButtonImg: string
  cardTips?: string
}

export interface GrowthfundRow {
  level: Num
  fundaward: Id
  tag?: Flag
}

export interface AlterRow {
  alterStart?: Moment
  alterEnd: Moment
  resetType?: Num
  resetTime?: Num
  cycleRange?: Bars
  enterImg: string
}

export interface AlterAwardRow {
  alterId: Id
  btnType: Num
  value?: Num
  payId?: Id
  shopDropId: Id
}

export interface PointShopRow {
  activityId: Id
  order: Num
  dropId: Bars
  saleNums: Bars
  salePrice: Bars
  saleTitle: string
}

export interface PointShopSettingRow {
  activeId: Id
  startTime: DateText
  endTime: DateText
}

// Activities

/** What the game shows of an activity or a season pass, and how it plays. */
export interface ActivityInfoRow {
  enterIcon?: string
  /** Its orders pay points, or its items bring levels. */
  pays?: 'points' | 'levels'
  /** The colour around the letters of its title. */
  titleEdge?: Num
  /** The frame of its order cards, if it has one of its own. */
  orderFrame?: string
  /** How large things that are caught on its board are, and how much lower they lie. */
  caughtSize?: Num
  caughtDrop?: Num
  /** 1: it can be looked at before it opens. */
  hasPreview?: Num
  /** The draw coin of a pass in counters, and as a reward: pictures in `merge/mla`. */
  drawCoin?: string
  drawReward?: string
  /** What a turned card of a pass adds to the leaderboard: one point, or the experience that it brings. */
  cardPoints?: 'each' | 'experience'
}

export interface ActRow {
  /** 1 a story of its own, 2 for a limited time. */
  actType: Num
  actTitle: string
  actRules: string
  actImg: string
  /** Hours that a run lasts; 1 without limit. */
  actTimes: Num
  actEndTask?: Id
  actEndTime?: Moment
  /** The chain of its experience items, and what each level of them is worth. */
  itemGroup?: Num
  gradeExp?: Bars
  /** The drop with the prize that players see before they begin. */
  Rewards?: Id
  /** Its button beside the orders of the main board: 1 shows points, 2 experience. */
  showEnterIcon?: Num
  /** What stands on that button: 3 the heroine in the clothes of the activity, 1 the picture `mergeEnterIcon`. */
  mergeEnterType?: Num
  mergeEnterIcon?: string
  photoGroup?: Id
}

export interface ActCatalogRow {
  /** What unlocks it, and how it opens then. */
  limitType: Num
  limitValue: Bars
  preview: Num
  previewValue?: Bars
  /** 1 the player starts it, 2 it starts by itself. */
  openType: Num
  isHide?: Flag
  sortId?: Num
  resetType?: Num
  resetValue?: Num
}

export interface ActLevelRow {
  actId: Id
  level: Num
  /** The total experience, from the first level on, with which this one is complete. */
  experience: Num
  /** The same in older builds, whose boards still exist. */
  before?: Num
  rewardItemList?: Pairs
  limitRewardList?: Pairs
  actexpId: Num
  caption?: string
}

export interface SevenTaskRow {
  dayStart: Num
  taskType: Num
  taskNum: Num
  taskAward: Id
}

export interface TotalAwardRow {
  experience: Num
  rewardDropId: Id
}

export interface TowerActRow {
  towerstart?: Moment
  towerend: Moment
  towerawardlimit: Bars
  towerawarddrop: Bars
  mugengacha: Num
  spaward: Id
  mugenadv?: Num
  mugenonedrop: Num
  mugentendrop: Num
  towerbuygold: Num
  towername: string
  towerhelp: string
}

export interface TowerLayerRow {
  towerId: Id
  layerplain: Num
  cleantype: Num
  cleanworth?: Num
  payid?: Id
  dropId: Id
  towerbuild: Bars
}

export interface TowerMugenRow {
  towerId: Id
  mugenprob: Num
  cleantype?: Num
  dropId: Id
  towerbuild: Bars
}

// The season pass

export interface MainlineActivityRow {
  title: string
  des: string
  /** 2: energy that is spent counts as experience. */
  type?: Num
  itemGroupId?: Bars
  gradeExp?: Bars
  enterType?: Num
  recoverId?: Bars
  previewTime?: Moment
  startTime: Moment
  endTime: Moment
  awardTime?: Moment
  payId: Bars
  mergeEnterIcon?: string
  extra?: string
  pos?: Bars
  scale?: Bars
  enterIcon?: string
}

export interface PassAwardRow {
  passId: Id
  passLevel: Num
  levelExp: Num
  awardFree: Id
  awardPay1: Id
  awardPay2: Id
}

export interface EntrustRow {
  actId: Id
  /** 1 logins, 2 videos, 3 energy, 4 minutes of the day. */
  type: Num
  typeNum: Num
  refresh?: Num
  dropId: Id
  text: string
  order?: Num
}

export interface LuckyRow {
  ActivityId: Id
  Storey: Num
  DropId: Id
  Quantity: Num
  Probability: Num
  Space?: Bars
  Show?: Num
}

export interface LuckyValueRow {
  ActivityId: Id
  Storey: Num
  Price: Num
  PriceIncrease: Num
  InitialPrice: Num
  Color: Num
}

// Friends, mail and leaderboards

export interface MailRow {
  /** 1 a redeem code, 2 a mail. */
  type: Num
  title: string
  sender?: string
  /** Dates are "YYYY-MM-DD", with or without a time. */
  showTime?: string
  /** Of a redeem code, the code. */
  content: string
  reward?: Pairs
  needLevel?: Num
  registerTime?: string
  startTime?: string
  endTime?: string
  /** Players who get it; everybody when absent. */
  openid?: string | string[]
}

export interface InviteAwardLevelRow {
  levelNeed: Num
  LevelAward: Id
}

export interface RankRow {
  Name: string
  /** The activity or season pass that scores here. */
  List: Id
  startTime: DateText
  endTime: DateText
  /** The time zone of both times, in hours ahead of UTC. Without it they are the player's local times. */
  zone?: Num
  GroupName?: Bars
  rankRule?: string
  awardMail?: Flag
  topImage: string
  backGroundImage: string
  rankItemImage: string
  enterImage?: string
  sealImage?: string
  groupImage?: string
}

export interface RankDropRow {
  Rankid: Id
  /** 1 of the day, 2 overall. */
  List: Num
  /** "3" or "4-10". */
  Rank: number | string
  DropId: Id
}

/** All tables by their names, misspelt ones too: the code and the servers know them by these. */
export interface Tables {
  act: Table<ActRow>
  actBuildTask: Table<TaskRow>
  actCatalog: Table<ActCatalogRow>
  actefaultItem: Table<ActDefaultItemRow>
  actionDetailTable: Table<ActionDetailRow>
  activity: Table<{ photoGroup?: Id }>
  activityInfo: Table<ActivityInfoRow>
  actLevel: Table<ActLevelRow>
  alter: Table<AlterRow>
  alterAward: Table<AlterAwardRow>
  autoMove: Table<AutoMoveRow>
  card: Table<CardRow>
  CoinPic: Table<{ spriteName: string }>
  /** For each channel the weights of a share and of a video, such as "1,3". */
  commerce: Table<Record<string, string>>
  condition: Table<object>
  defaultProp: Table<DefaultPropRow>
  depot: Table<DepotRow>
  drop: Table<DropRow>
  entrust: Table<EntrustRow>
  fixedProp: Table<FixedPropRow>
  giftBag: Table<GiftBagRow>
  giftBagFree: Table<GiftBagRow>
  growthfund: Table<GrowthfundRow>
  HBLack: Table<HBLackRow>
  HBLackFree: Table<HBLackRow>
  headFrame: Table<HeadFrameRow>
  house: Table<HouseRow>
  independentTask: Table<TaskRow>
  inviteAwardLevel: Table<InviteAwardLevelRow>
  item: Table<{ Icon: string }>
  level: Table<LevelRow>
  loopTask: Table<TaskRow>
  loopTaskControl: Table<LoopTaskControlRow>
  lucky: Table<LuckyRow>
  luckyRule: Table<{ rule: string }>
  luckyvalue: Table<LuckyValueRow>
  mail: Table<MailRow>
  MainlineActivity: Table<MainlineActivityRow>
  mapFiles: Table<MapFileRow>
  mapSky: Table<MapPropRow>
  mapVemo: Table<MapPropRow>
  mergepack39301: Table<{ position: Bars; merge: Id }>
  npcMove: Table<NpcMoveRow>
  npcMoveRoute: Table<NpcMoveRouteRow>
  number: Table<{ number: Num; time: Bars }>
  pack: Table<PackRow>
  passAward: Table<PassAwardRow>
  pay: Table<PayRow>
  photo: Table<PhotoRow>
  photoDetails: Table<PhotoDetailsRow>
  pointShop: Table<PointShopRow>
  pointShopSetting: Table<PointShopSettingRow>
  prop: Table<PropRow>
  propCombo: Table<PropComboRow>
  propGroup: Table<PropGroupRow>
  putinto39301: Table<{ propid: Id }>
  rank: Table<RankRow>
  rankdrop: Table<RankDropRow>
  reputation: Table<ReputationRow>
  roleBody: Table<RolePartRow>
  roleHat: Table<RolePartRow>
  roleHead: Table<RolePartRow>
  room: Table<{ typeId: Num; consume: Num }>
  screenGiftBag: Table<{ activityId: Id }>
  selfDropProp: Table<SelfDropPropRow>
  setting: Table<{ Value: number | string }>
  sevenTask: Table<SevenTaskRow>
  shop: Table<ShopRow>
  shopDrop: Table<DropRow>
  shopFree: Table<ShopRow>
  showLB: Table<ShowLBRow>
  skin: Table<SkinRow>
  skinGroup: Table<SkinGroupRow>
  super: Table<SuperRow>
  system: Table<SystemRow>
  talk: Table<TalkRow>
  task: Table<TaskRow>
  taskAct: Table<TaskRow>
  taskSky: Table<TaskRow>
  taskTicket: Table<TaskRow>
  totalAward: Table<TotalAwardRow>
  toweract: Table<TowerActRow>
  towerlayer: Table<TowerLayerRow>
  towermugen: Table<TowerMugenRow>
  useDropProp: Table<UseDropPropRow>
  weeklyCard: Table<WeeklyCardRow>
  words: Table<{ zh: string }>
  worldMapArea: Table<WorldMapAreaRow>
}
