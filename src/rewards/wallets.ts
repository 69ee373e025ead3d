import { StrengthManager } from '../data/StrengthManager'
import { UserManager } from '../data/UserManager'
import { CurrencyChangeType, DropTpye } from '../framework/tables/LevelUtils'
import { defineReward } from './kinds'

// The currencies that the player record counts.

const user = () => UserManager.Instance
const energy = () => StrengthManager.Instance

defineReward(DropTpye.Xp, {
  grant: ({ Num }) => user().addExperience(Num),
  name: '经验',
  icon: 'atlas:ui/common/img_dengji',
  picture: 'ui/common/img_dengji',
  flight: 'coin',
  log: CurrencyChangeType.GetXp,
})

defineReward(DropTpye.Coin, {
  grant: ({ Num }, { inAni }) => user().addCoin(Num, inAni),
  balance: () => user().getCoin(),
  name: '金币',
  icon: 'ui/common/icon_coin',
  picture: 'merge/newest/item_jinbi4',
  smallPicture: 'merge/shop/item_jinbi1',
  flight: 'coin',
  log: CurrencyChangeType.GetGoldCoin,
})

defineReward(DropTpye.Diamonds, {
  grant: ({ Num }, { msg, inAni }) => user().addDiamond(Num, inAni, msg || 'default', true),
  balance: () => user().getDiamond(),
  name: '钻石',
  icon: 'ui/common/icon_diamond',
  picture: 'merge/shop/item_zuanshi1',
  smallPicture: 'merge/shop/item_zuanshi1',
  flight: 'diamond',
  log: CurrencyChangeType.GetDiamond,
})

defineReward(DropTpye.Strength, {
  grant: ({ Num }, { inAni }) => energy().addStrength(Num, inAni),
  balance: () => energy().getStrength(),
  name: '体力',
  icon: 'ui/common/icon_energy',
  picture: 'merge/newest/item_tili2',
  smallPicture: 'merge/shop/item_tili1',
  flight: 'strength',
  log: CurrencyChangeType.GetHp,
})

defineReward(DropTpye.StrengthMax, {
  grant: ({ Num }) => energy().addExtraAutoStrength(Num),
  name: '体力上限',
})

defineReward(DropTpye.skinTicket, {
  grant: ({ Num }) => user().addSkinTicket(Num),
  name: '皮肤券',
  picture: 'merge/shop/hb_pifujiang',
})
