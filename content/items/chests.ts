import { type Chain, type Level, oneOf } from './chain'

type Chest = Pick<Level, 'name' | 'des'> & {
  /** Minutes that it takes to open, and how many things are in it. */
  minutes: number
  things: number
  gives: Record<number, number>
  /** The part that each chest contains at least once. */
  surely: number
}

/** A chest has to be opened first. Then it gives all its items without energy, and is gone. */
const chest = ({ minutes, things, gives, surely, ...level }: Chest): Level => ({
  ...level,
  extraType: 1,
  boxUnlockTime: minutes,
  taps: {
    gives: oneOf(gives),
    BottomLine: `${surely}|${things - 1}`,
    startStorageMerge: things,
    totalStorage: things,
    consumeEnergy: 1,
    diamondSpeed: Math.ceil(minutes / 10),
    videoSpeed: Math.ceil(minutes / 60),
  },
})

/** Where the parts of most producers come from. */
export const chests: Chain[] = [
  {
    group: 48,
    name: '工匠宝箱',
    pictures: 'boxes/chest',
    levels: [
      chest({
        name: '小木箱',
        des: '打开它，里面有搭推车的材料。',
        minutes: 10,
        things: 6,
        surely: 1002,
        gives: { 1001: 30, 1002: 15, 1101: 15, 1102: 10, 1201: 15, 1202: 10, 5801: 5 },
      }),
      chest({
        name: '大木箱',
        des: '沉甸甸的，两个人才抬得动。',
        minutes: 30,
        things: 8,
        surely: 1301,
        gives: { 1001: 20, 1002: 20, 1301: 20, 1302: 15, 5201: 10, 5401: 5, 5801: 10 },
      }),
      chest({
        name: '铁皮箱',
        des: '晃一晃，哐当哐当，全是好东西。',
        minutes: 60,
        things: 9,
        surely: 2001,
        gives: { 1002: 20, 1003: 10, 1302: 20, 1303: 5, 2001: 20, 5202: 10, 5402: 5, 5802: 10 },
      }),
      chest({
        name: '银边宝箱',
        des: '老木匠的宝贝都锁在里面。',
        minutes: 120,
        things: 10,
        surely: 2002,
        gives: { 1003: 20, 1302: 10, 1303: 15, 2002: 25, 5202: 8, 5301: 8, 5402: 6, 5802: 8 },
      }),
      chest({
        name: '大师宝箱',
        des: '打开的时候，整个屋子都亮了。',
        minutes: 240,
        things: 12,
        surely: 2003,
        gives: { 1003: 20, 1303: 20, 2003: 20, 5203: 8, 5302: 8, 5403: 6, 5803: 8, 20901: 5, 21001: 5 },
      }),
    ],
  },
  {
    group: 49,
    name: '港湾宝箱',
    pictures: 'boxes/coffer',
    levels: [
      chest({
        name: '贝壳箱',
        des: '退潮以后，它就躺在沙滩上。',
        minutes: 15,
        things: 6,
        surely: 2101,
        gives: { 2001: 30, 2101: 40, 5201: 10, 5401: 10, 5801: 10 },
      }),
      chest({
        name: '水手箱',
        des: '贴满了远方港口的标签。',
        minutes: 45,
        things: 8,
        surely: 2102,
        gives: { 2002: 15, 2101: 25, 2102: 20, 3601: 20, 5202: 8, 5402: 4, 5802: 8 },
      }),
      chest({
        name: '船长箱',
        des: '钥匙挂在鹦鹉的脖子上。',
        minutes: 90,
        things: 9,
        surely: 7401,
        gives: { 2102: 25, 2103: 8, 3601: 20, 3602: 15, 7401: 15, 5202: 7, 5301: 5, 5802: 5 },
      }),
      chest({
        name: '珊瑚宝箱',
        des: '里面还有海浪的声音。',
        minutes: 180,
        things: 10,
        surely: 7402,
        gives: { 2103: 20, 3602: 20, 3603: 10, 7402: 25, 5203: 8, 5302: 6, 5403: 5, 5803: 6 },
      }),
      chest({
        name: '海神宝箱',
        des: '海神说：拿去吧，把小镇建得更美。',
        minutes: 300,
        things: 12,
        surely: 7403,
        gives: { 2103: 20, 3603: 20, 7403: 20, 5203: 8, 5303: 5, 5403: 6, 5803: 8, 21101: 5, 21201: 5 },
      }),
    ],
  },
]
