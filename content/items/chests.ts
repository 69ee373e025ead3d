import { type Chain, type Level, oneOf } from './chain'

type Chest = Pick<Level, 'name' | 'des'> & {
  /** Minutes that it takes to open, and how many things are in it. */
  minutes: number
  things: number
  gives: Record<number, number>
}

/** A chest has to be opened first, then it gives all that is in it for nothing, and is gone. */
const chest = ({ minutes, things, gives, ...level }: Chest): Level => ({
  ...level,
  extraType: 1,
  boxUnlockTime: minutes,
  taps: {
    gives: oneOf(gives),
    startStorageMerge: things,
    totalStorage: things,
    consumeEnergy: 1,
    diamondSpeed: Math.ceil(minutes / 10),
    videoSpeed: Math.ceil(minutes / 60),
  },
})

export const chests: Chain[] = [
  {
    group: 48,
    name: '工匠宝箱',
    pictures: 'chest',
    levels: [
      chest({
        name: '小木箱',
        des: '打开它，里面有搭推车的材料。',
        minutes: 10,
        things: 6,
        gives: { 1001: 30, 1002: 15, 1101: 15, 1102: 10, 1201: 15, 1202: 10, 5801: 5 },
      }),
      chest({
        name: '大木箱',
        des: '沉甸甸的，两个人才抬得动。',
        minutes: 30,
        things: 8,
        gives: { 1001: 15, 1002: 15, 1003: 5, 1301: 20, 1302: 10, 1103: 10, 1203: 10, 5201: 10, 5801: 5 },
      }),
    ],
  },
]
