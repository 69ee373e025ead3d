/**
 * The enums that the whole game shares. Tables and saves contain their numbers. Some names are stored, too,
 * as keys of the player record or in analytics events. So neither may change.
 */

/** The step at which the main guide is over. */
export const guideEnd = 35

/** Ids from this one on are items of the board. In lists of rewards the smaller ones are kinds, see `DropTpye`. */
export const firstItemId = 100

/** Kinds of rewards and costs. */
export enum DropTpye {
  None = 0,
  Xp = 1,
  Coin = 2,
  Diamonds = 3,
  /** Energy. */
  Strength = 4,
  /** An item of the board. */
  Prop = 5,
  /** Slots of the warehouse. */
  DepotMax = 6,
  /** A higher energy cap. */
  StrengthMax = 7,
  /** One item out of several. */
  choice = 8,
  skinTicket = 10,
  /** A skin of the furniture. */
  Skin = 11,
  HeadFrame = 12,
  Card = 13,
  /** A title. */
  Reputation = 14,
  Hairstyle = 15,
  Clothes = 16,
  Hat = 17,
  /** Experience of the season pass. */
  MainLineActivityCoin = 21,
  LuckyDrawCoin = 22,
  /** Points of the seven-day event. */
  SevenDayHappyXp = 23,
}

/** States of an item on a board. */
export enum MergeItemStatus {
  Normal = 0,
  /** Held by a cobweb. */
  Trap = 1,
  /** Hidden in a box. */
  Cover = 2,
  Bubble = 3,
  /** A chest. */
  Lock = 4,
  /** A container. */
  Activity = 5,
  TrashCan = 6,
  Flowerpot = 7,
}

/** Which board. */
export enum MergeType {
  None = 0,
  /** The main board. */
  Common = 1,
  Activity = 2,
}

/** Effects over a cell of the board. */
export enum EffectType {
  None = 0,
  CanProduction = 1,
  CanSelpDrop = 2,
  Drop = 3,
  Merge = 4,
  SuperProps = 5,
  ContinueAccelerate = 6,
}

/** The special boosters of the board. */
export enum SuperpowerPropType {
  None = 0,
  Charge = 1,
  Split = 2,
  Accelerate = 3,
  ContinueAccelerate = 4,
  Copy = 5,
}

/** What an item of the board is beyond its chain (`extraType` in the table `prop`). */
export enum ExtraType {
  /** Plain, or a producer. */
  None = 0,
  /** A producer that is gone with its last charge. */
  Consume = 1,
  /** The same, but it leaves another item behind. */
  ConsumeAndOutput = 2,
  /** A container. */
  Activity = 3,
  CopyCard = 4,
  /** A self-dropper that turns into another item. */
  Transforming = 5,
  /** A producer that may run empty only so often. */
  LimitedCycles = 6,
  TrashCan = 7,
  Flowerpot = 8,
}

/** How an item of the board behaves. */
export enum PropType {
  None = 0,
  UseDrop = 1,
  SelfDrop = 2,
  Bubble = 3,
  TreasureChest = 4,
}

/** The animation that an item plays. */
export enum PropAnimType {
  None = 0,
  Click = 1,
  Synthesis = 2,
  Move = 3,
}

export enum PackMode {
  None = 0,
  Single = 1,
  Group = 2,
}

/** The item groups whose items are currencies. */
export enum RewardType {
  Coin = 52,
  Diamonds = 53,
  Hp = 58,
}

export enum ActivityType {
  None = 0,
  Thread = 1,
  TimeLimit = 2,
}

/** The guides of activities. The player record keeps their progress under these names. */
export enum ActivitGuidType {
  common = 1,
  Xp = 2,
  Up = 3,
  Acc = 4,
}

/** Phases of a season pass. */
export enum MLAType {
  Preview = 1,
  Open = 2,
  End = 3,
  Close = 4,
}

/** Tiers of a season pass, as they are bought. */
export enum MLAGear {
  Free = 0,
  Gear30 = 1,
  Gear88 = 2,
}

/** The paid tiers of a season pass that the player owns. */
export enum GoldLimit {
  None = 0,
  Gear30 = 1,
  Gear88 = 2,
  Gear30AndGear88 = 3,
}

/** Whether the reward of a pass task can be claimed. */
export enum TaskStatus {
  NotReceived = 1,
  CanReceived = 2,
  Received = 3,
}

export enum UseConditionType {
  ShowAd = 2,
  UseHp = 3,
}

/** Quality of a cosmetic: none, green, blue, purple, orange, red. */
export enum QualityType {
  None = 0,
  Lv = 1,
  Lan = 2,
  Zi = 3,
  Cheng = 4,
  Hong = 5,
}

/** What a fitting preview shows. */
export enum FittingType {
  Furniture = 0,
}

/** States of an entry button. */
export enum BtnStatus {
  Unlocked = 0,
  Open = 1,
  Close = 2,
}

/** Passages of a text with colours. */
export enum StringType {
  Common = 1,
  /** Coloured. */
  Special = 2,
}

/** Events of the attribution reports, which carry these names. */
export enum TurboEventType {
  None = 0,
  activate = 1,
  register = 2,
  pay = 3,
  twice = 4,
  key_active = 5,
  start = 6,
}

/** What an entry of the currency log records. */
export enum CurrencyChangeType {
  GetDiamond = 1,
  UseDiamond = 2,
  GetGoldCoin = 3,
  GetHp = 4,
  GetTicket = 5,
  GetXp = 6,
  GetMainLineXp = 7,
  GetIndepLineXp = 8,
}

/** Where a currency came from or went. */
export enum CurrencyChangeChannel {
  None = 0,
  Shop = 1,
  Atlas = 2,
  FriendGiftAward = 3,
  FriendGiftGift = 4,
  RankReward = 5,
  Remake = 6,
  Pay = 7,
  UnlockBubble = 8,
  PropAcc = 9,
  ShopBuyHp = 10,
  ViewBuyHp = 11,
  ShopBuyGold = 12,
  ShopBuyProp = 13,
  RefreshShop = 14,
  MergeGet = 15,
  ShopGetGold = 16,
  ShopGetHp = 17,
  ViewAdGetHp = 18,
  TaskGet = 19,
  ShopGetXp = 21,
  ShopGet = 22,
  MLAGet = 23,
  InviteGet = 24,
  MergeSell = 25,
  mailGet = 26,
  LevelGiftBagGet = 27,
}
