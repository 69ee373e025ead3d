import { DropTpye } from '../../src/framework/tables/LevelUtils'
import { amountOf, type Chain, type Level } from './chain'

/** Using the item pays this amount. The text names it, so that players can decide whether to merge first. */
const pays =
  (kind: DropTpye, unit: string) =>
  (amount: number, words: string): Pick<Level, 'des' | 'extraType' | 'taps'> => ({
    des: `双击得${amount}${unit}。${words}`,
    extraType: 1,
    taps: { gives: amountOf(kind, amount), startStorageMerge: 1, totalStorage: 1, consumeEnergy: 1 },
  })
const coins = pays(DropTpye.Coin, '金币')
const diamonds = pays(DropTpye.Diamonds, '钻石')
const energy = pays(DropTpye.Strength, '体力')
const experience = pays(DropTpye.Xp, '经验')

/** Coins, diamonds, energy and experience as items. Larger heaps pay more than the items merged into them. */
export const currency: Chain[] = [
  {
    group: 52,
    name: '金币',
    levels: [
      { name: '一枚金币', picture: 'shop/item_jinbi1', ...coins(5, '亮闪闪的。') },
      { name: '两枚金币', picture: 'shop/item_jinbi2', ...coins(12, '叮当一声，比一枚好听多了。') },
      { name: '一把金币', picture: 'shop/item_jinbi3', ...coins(28, '口袋有点沉，心情有点轻。') },
      { name: '一堆金币', picture: 'newest/item_jinbi4', ...coins(64, '够给小镇添几盆花了。') },
      { name: '金币宝箱', picture: 'shop/item_jinbi5', ...coins(150, '满满一箱，盖子都合不上。') },
    ],
  },
  {
    group: 53,
    name: '钻石',
    levels: [
      { name: '小钻石', picture: 'shop/item_zuanshi1', ...diamonds(1, '海水把它打磨得晶莹剔透。') },
      { name: '一对钻石', picture: 'shop/item_zuanshi2', ...diamonds(3, '好事成双，光芒也成双。') },
      { name: '一捧钻石', picture: 'shop/item_zuanshi3', ...diamonds(7, '捧在手里，像捧着一片星空。') },
      {
        name: '钻石王冠',
        picture: 'shop/item_zuanshi4',
        ...diamonds(16, '戴上它，今天你就是小镇的主角。'),
      },
      // The only diamond item that pays energy. The game explains that when players first see it.
      { name: '能量水晶', picture: 'shop/item_zuanshi5', ...energy(200, '哗啦一下，全涌出来了！') },
    ],
  },
  {
    group: 54,
    name: '经验',
    pictures: 'boxes/experience',
    levels: [
      { name: '经验之星', ...experience(2, '每做一件好事，天上就多一颗。') },
      { name: '双子星', ...experience(5, '手拉着手，一起发光。') },
      { name: '流星', ...experience(12, '快许愿，它听得见。') },
      { name: '星星瓶', ...experience(28, '夜里放在床头，梦也亮晶晶。') },
      { name: '星光奖杯', ...experience(64, '刻着你的名字，小镇为你骄傲。') },
    ],
  },
  {
    group: 58,
    name: '体力',
    levels: [
      { name: '一点体力', picture: 'shop/item_tili1', ...energy(5, '伸个懒腰，又能接着干活了。') },
      { name: '双倍体力', picture: 'newest/item_tili2', ...energy(12, '像刚喝了一杯热可可。') },
      { name: '半格电池', picture: 'shop/item_tili3', ...energy(28, '再合一合，就快充满啦。') },
      { name: '满格电池', picture: 'shop/item_tili4', ...energy(64, '精神百倍，说干就干！') },
      { name: '超级电池', picture: 'shop/item_tili5', ...energy(150, '足够忙活整整一个下午。') },
    ],
  },
]
