import { DropTpye } from '../../src/framework/tables/LevelUtils'
import { amountOf, type Chain, type Level } from './chain'

/** The tap that pays it out uses it up. */
const pays = (kind: DropTpye, amount: number): Pick<Level, 'extraType' | 'taps'> => ({
  extraType: 1,
  taps: { gives: amountOf(kind, amount), startStorageMerge: 1, totalStorage: 1, consumeEnergy: 1 },
})
const coins = (amount: number) => pays(DropTpye.Coin, amount)
const diamonds = (amount: number) => pays(DropTpye.Diamonds, amount)
const energy = (amount: number) => pays(DropTpye.Strength, amount)
const experience = (amount: number) => pays(DropTpye.Xp, amount)

/** What lies on the board until it is picked up: the bigger the heap, the better it pays. */
export const currency: Chain[] = [
  {
    group: 52,
    name: '金币',
    levels: [
      { name: '一枚金币', des: '亮闪闪的，双击就是你的。', picture: 'shop/item_jinbi1', ...coins(5) },
      { name: '两枚金币', des: '叮当一声，比一枚好听多了。', picture: 'shop/item_jinbi2', ...coins(12) },
      { name: '一把金币', des: '口袋有点沉，心情有点轻。', picture: 'shop/item_jinbi3', ...coins(28) },
      { name: '一堆金币', des: '够给小镇添几盆花了。', picture: 'newest/item_jinbi4', ...coins(64) },
      { name: '金币宝箱', des: '满满一箱，盖子都合不上。', picture: 'shop/item_jinbi5', ...coins(150) },
    ],
  },
  {
    group: 53,
    name: '钻石',
    levels: [
      { name: '小钻石', des: '海水把它打磨得晶莹剔透。', picture: 'shop/item_zuanshi1', ...diamonds(1) },
      { name: '一对钻石', des: '好事成双，光芒也成双。', picture: 'shop/item_zuanshi2', ...diamonds(3) },
      { name: '一捧钻石', des: '捧在手里，像捧着一片星空。', picture: 'shop/item_zuanshi3', ...diamonds(7) },
      {
        name: '钻石王冠',
        des: '戴上它，今天你就是小镇的主角。',
        picture: 'shop/item_zuanshi4',
        ...diamonds(16),
      },
      // The one diamond item that pays energy: players are told so when they first see it.
      { name: '能量水晶', des: '双击使用，涌出大量体力！', picture: 'shop/item_zuanshi5', ...energy(200) },
    ],
  },
  {
    group: 54,
    name: '经验',
    pictures: 'boxes/experience',
    levels: [
      { name: '经验之星', des: '每做一件好事，天上就多一颗。', ...experience(2) },
      { name: '双子星', des: '手拉着手，一起发光。', ...experience(5) },
      { name: '流星', des: '快许愿，它听得见。', ...experience(12) },
      { name: '星星瓶', des: '夜里放在床头，梦也亮晶晶。', ...experience(28) },
      { name: '星光奖杯', des: '刻着你的名字，小镇为你骄傲。', ...experience(64) },
    ],
  },
  {
    group: 58,
    name: '体力',
    levels: [
      { name: '一点体力', des: '伸个懒腰，又能接着干活了。', picture: 'shop/item_tili1', ...energy(5) },
      { name: '双倍体力', des: '像刚喝了一杯热可可。', picture: 'newest/item_tili2', ...energy(12) },
      { name: '半格电池', des: '再合一合，就快充满啦。', picture: 'shop/item_tili3', ...energy(28) },
      { name: '满格电池', des: '精神百倍，说干就干！', picture: 'shop/item_tili4', ...energy(64) },
      { name: '超级电池', des: '足够忙活整整一个下午。', picture: 'shop/item_tili5', ...energy(150) },
    ],
  },
]
