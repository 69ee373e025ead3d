/**
 * Where a build runs. These names are sent to servers and are names of columns in tables. Builds exist for
 * `Web`, `WX` and `QQ` only.
 */
export enum ChannalID {
  None = 0,
  Android = 1,
  IOS = 2,
  Web = 3,
  Web4399 = 4,
  WX = 10,
  TT = 11,
  QQ = 12,
  Oppo = 13,
  Vivo = 14,
  Baidu = 15,
  KSZZ = 16,
}

/** Where a rewarded video is offered. Analytics events contain these strings. */
export enum AdVideoType {
  None = '',
  Shop = 'shop',
  Strength = 'strength',
  Bubble = 'bubble',
  Boost = 'boost',
  LevelGift = 'levelGift',
  LoopShop = 'loopShop',
  ClimbTower = 'climbTower',
}

/** Slots of banners. Here and below, `Max` ends the list and names no kind. */
export enum AdBannerType {
  None = 0,
  /** The banner of the menu window. */
  MAIN = 1,
  /** The banner of every other window. */
  POP_VIEW = 2,
  Max = 3,
}

export enum AdNativeType {
  None = 0,
  Max = 1,
}

export enum AdInterstitialType {
  None = 0,
  Extra = 1,
  End = 2,
  Reset = 3,
  Max = 4,
}

export enum AdGridType {
  None = 0,
  Max = 1,
}

/** How the player pays for what a reward button gives. */
export enum CommerceType {
  /** Free, or not decided. */
  None = 0,
  Share = 1,
  AdVideo = 2,
}
