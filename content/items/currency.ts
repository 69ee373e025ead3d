import type { Chain } from './chain'

/** Money and energy that lie on the board until they are picked up: the bigger the heap, the better it pays. */
export const currency: Chain[] = [
  {
    group: 52,
    name: '金币',
    levels: [
      { name: '一枚金币', des: '亮闪闪的，捡起来就是你的。', picture: 'shop/item_jinbi1' },
      { name: '两枚金币', des: '叮当一声，比一枚好听多了。', picture: 'shop/item_jinbi2' },
      { name: '一把金币', des: '口袋有点沉，心情有点轻。', picture: 'shop/item_jinbi3' },
      { name: '一堆金币', des: '够给小镇添几盆花了。', picture: 'newest/item_jinbi4' },
      { name: '金币宝箱', des: '满满一箱，盖子都合不上。', picture: 'shop/item_jinbi5' },
    ],
  },
  {
    group: 53,
    name: '钻石',
    levels: [
      { name: '小钻石', des: '海水把它打磨得晶莹剔透。', picture: 'shop/item_zuanshi1' },
      { name: '一对钻石', des: '好事成双，光芒也成双。', picture: 'shop/item_zuanshi2' },
      { name: '一捧钻石', des: '捧在手里，像捧着一片星空。', picture: 'shop/item_zuanshi3' },
      { name: '钻石王冠', des: '戴上它，今天你就是小镇的主角。', picture: 'shop/item_zuanshi4' },
      { name: '钻石宝箱', des: '老船长埋下的，终于等到了你。', picture: 'shop/item_zuanshi5' },
    ],
  },
  {
    group: 58,
    name: '体力',
    levels: [
      { name: '一点体力', des: '伸个懒腰，又能接着干活了。', picture: 'shop/item_tili1' },
      { name: '双倍体力', des: '像刚喝了一杯热可可。', picture: 'newest/item_tili2' },
      { name: '半格电池', des: '再合一合，就快充满啦。', picture: 'shop/item_tili3' },
      { name: '满格电池', des: '精神百倍，说干就干！', picture: 'shop/item_tili4' },
      { name: '超级电池', des: '足够忙活整整一个下午。', picture: 'shop/item_tili5' },
    ],
  },
]
