import type { Tables } from '../../src/framework/tables/Tables'

const values = {
  // Energy: a new player's, the most anyone can have, and how it comes back by itself. Any above that limit is lost,
  // paid or not, so nobody may come near it: a year of season passes, claimed at once, brings some 20,000.
  init_strength: 100,
  max_strength: 999_999,
  auto_strength: 100,
  auto_strength_time: 120,
  auto_strength_unit: 1,

  // Shares: how many pay a day, and how many seconds the player must have been away
  share_max: 5,
  share_minTime: 3,
  share_frist_minTime: 5,
  share_txt1: '朋友还没看清小镇的样子呢，再分享一次吧！',
  videoAd_max: 20,

  // Levels from which, and up to which, something is open
  freeAccLv: 5,
  climbTower: 15,
  photoOpen: 10,

  // Money, and what is kept of it
  iosNoRMB: 0,
  serverCurrency: 0,
  closeCurrency: 0,
}

export const rows: Tables['setting'] = Object.fromEntries(
  Object.entries(values).map(([name, Value]) => [name, { Value }]),
)
