import type { Tables } from '../../src/framework/tables/Tables'

const values = {
  // Energy: what a new player has, the maximum, and how it refills by itself. Whatever exceeds the maximum is
  // lost, even if it was paid for, so it is out of reach: a year of season passes, claimed at once, brings
  // some 20,000.
  init_strength: 100,
  max_strength: 999_999,
  auto_strength: 100,
  auto_strength_time: 120,
  auto_strength_unit: 1,

  // Shares: how many a day are rewarded, and how many seconds the player must have been away
  share_max: 5,
  share_minTime: 3,
  share_frist_minTime: 5,
  share_txt1: '朋友还没看清小镇的样子呢，再分享一次吧！',
  videoAd_max: 20,

  // Features and the levels that unlock them, or up to which they are free
  freeAccLv: 5,
  climbTower: 15,

  // Switches: no real money on iOS, diamonds kept by the game server, a log of balance changes
  iosNoRMB: 0,
  serverCurrency: 0,
  closeCurrency: 0,
}

export const rows: Tables['setting'] = Object.fromEntries(
  Object.entries(values).map(([name, Value]) => [name, { Value }]),
)
