import type { Tables } from '../../src/framework/tables/Tables'
import { allOf, coins, diamonds, energy, item, type Reward } from '../kit/rewards'
import { hair } from './eventRewards'

interface Tower {
  name: string
  story: string
  /** The gifts for 50 and 70 floors. */
  prizes: [Reward, Reward]
}

/** From winter to autumn, each for three months. */
const towers: Tower[] = [
  {
    name: '海角小楼大扫除',
    story: '这栋楼越扫越高。大晴说不是他盖的，他的梯子只有两格。',
    prizes: [hair('princessMoon'), item(5305)],
  },
  {
    name: '花影楼春日除尘',
    story: '风把全镇的花瓣都吹进了一栋楼。住在里面的灰尘打了一冬天的盹，是时候叫醒它们了。',
    prizes: [hair('bobRose'), item(5305)],
  },
  {
    name: '听潮楼清凉大扫除',
    story: '夏天的沙子会自己上楼。每扫完一层，就有一只猫搬进来乘凉，不交房租。',
    prizes: [hair('wavesSea'), item(5305)],
  },
  {
    name: '落叶楼丰收扫荡',
    story: '苏老师把书借给了整栋楼，现在每层都有人夹着落叶当书签。扫出来的，请放回原来那一页。',
    prizes: [hair('pixie'), item(5305)],
  },
]

const [free, forCoins, forDiamonds, highlight] = [1, 2, 3, 4]

/**
 * The first floors, from the ground up. Each gives more than it costs. None costs money or a video: players
 * who can't pay for a floor never see the next one.
 */
const floors: { price: [kind: number, amount?: number]; gives: Reward[] }[] = [
  { price: [free], gives: [energy(20)] },
  { price: [forCoins, 60], gives: [energy(30)] },
  { price: [forCoins, 80], gives: [item(4801), energy(20)] },
  { price: [forCoins, 100], gives: [diamonds(5)] },
  { price: [forCoins, 120], gives: [item(21101), energy(25)] },
  { price: [free], gives: [coins(150)] },
  { price: [forCoins, 140], gives: [energy(50)] },
  { price: [forCoins, 160], gives: [item(4802), energy(25)] },
  { price: [forCoins, 180], gives: [diamonds(8)] },
  { price: [forCoins, 200], gives: [item(20902), energy(40)] },
  { price: [free], gives: [energy(40)] },
  { price: [forCoins, 220], gives: [item(4902), energy(35)] },
  { price: [forCoins, 240], gives: [energy(80)] },
  { price: [forCoins, 260], gives: [diamonds(12)] },
  { price: [forDiamonds, 5], gives: [item(21202), energy(30)] },
  { price: [free], gives: [coins(300)] },
  { price: [forCoins, 280], gives: [item(4803), energy(40)] },
  { price: [forCoins, 300], gives: [energy(100)] },
  { price: [forCoins, 320], gives: [diamonds(15)] },
  { price: [forDiamonds, 10], gives: [item(4903), item(21402)] },
]

/** The rewards of the endless floors above. The first one is that of the special floor. */
const endless: [weight: number, rewards: Reward[]][] = [
  [3, [diamonds(25), item(4803)]],
  [20, [energy(40)]],
  [20, [coins(160)]],
  [15, [item(4802)]],
  [12, [item(21102), energy(10)]],
  [12, [diamonds(5), energy(15)]],
  [10, [item(4902)]],
  [8, [item(20902), energy(30)]],
]

/** How many floors each gift takes. The last two gifts differ from tower to tower. */
const giftFloors = [10, 20, 35, 50, 70]
const giftsOf = ({ prizes }: Tower): Reward[] => [item(4803), diamonds(20), item(21403), ...prizes]

/** At least one floor in this many is a special one. */
const guaranteedWithin = 10
const videosADay = 2

const help = [
  '从一楼往上扫，一次一层，扫完的奖励全归你。',
  `前${floors.length}层各有各的价：有的免费，有的收金币，最贵的也只要几颗钻石。`,
  `再往上没有尽头。每天陪借借看视频，能免费扫${videosADay}次，也可以用钻石；最多扫${guaranteedWithin}次，必出一间高级的。`,
  `扫到第${giftFloors.join('、')}层，楼下会有人喊你来拿礼物。`,
].join('\n')

const [floorDrops, endlessDrops, giftDrops] = [770_000, 770_100, 771_000]
const sizeOf = (floor: number) => (floor % 5 === 0 ? 'big' : floor % 2 ? 'small' : 'middle')
const pictureOf = (floor: number) => `house_${sizeOf(floor)}_new|house_${sizeOf(floor)}_old`

interface Season {
  id: number
  /** Added to the number of a floor to get its id, for the endless floors, too. Saves store these ids. */
  floors: number
  /** The index in `towers`: 0 is winter. */
  towerIndex: number
  start: string
  end: string
}

/** Seasons are counted since the year 0, and December begins the winter. The first tower stood in the one of 2026. */
const firstSeason = (12 * 2026 + 12) / 3

function seasonOf(number: number): Season {
  const moment = (season: number) => {
    const month = 3 * season
    return { year: Math.floor((month - 1) / 12), month: month % 12 || 12 }
  }
  const [from, to] = [moment(number), moment(number + 1)]
  return {
    id: 100 * from.year + from.month,
    floors: 1000 * (number - firstSeason),
    towerIndex: number % 4,
    start: `${from.year}|${from.month}|1|4`,
    end: `${to.year}|${to.month}|1|4`,
  }
}

const endlessId = ({ floors }: Season, n: number) => floors + 101 + n

type TowerTable = 'toweract' | 'towerlayer' | 'towermugen' | 'drop'

/** The towers of the next twelve months, and of the last twelve: their gifts may still come by mail. */
export function towerTables(year: number, month: number): Pick<Tables, TowerTable> {
  const number = Math.floor((12 * year + month) / 3)
  const first = Math.max(number - 4, firstSeason)
  const all = Array.from({ length: number + 4 - first }, (_, n) => seasonOf(first + n))
  const giftDrop = ({ towerIndex }: Season, n: number) => giftDrops + 10 * towerIndex + n

  const rowOf = (season: Season): Tables['toweract'][string] => {
    const { name, story } = towers[season.towerIndex]!
    return {
      towerstart: season.start,
      towerend: season.end,
      towerawardlimit: giftFloors.join('|'),
      towerawarddrop: giftFloors.map((_, n) => giftDrop(season, n)).join('|'),
      mugengacha: guaranteedWithin,
      spaward: endlessId(season, 0),
      mugenadv: videosADay,
      mugenonedrop: 10,
      mugentendrop: 90,
      towerbuygold: 20,
      towername: name,
      towerhelp: `${story}\n\n${help}`,
    }
  }

  return {
    toweract: Object.fromEntries(all.map(season => [season.id, rowOf(season)])),
    towerlayer: Object.fromEntries(
      all.flatMap(season =>
        floors.map(({ price: [cleantype, cleanworth] }, index) => {
          const floor = index + 1
          const row = { towerId: season.id, layerplain: floor, cleantype, dropId: floorDrops + floor }
          return [
            season.floors + floor,
            { ...row, ...(cleanworth && { cleanworth }), towerbuild: pictureOf(floor) },
          ]
        }),
      ),
    ),
    towermugen: Object.fromEntries(
      all.flatMap(season =>
        endless.map(([mugenprob], n) => [
          endlessId(season, n),
          {
            towerId: season.id,
            mugenprob,
            cleantype: n === 0 ? highlight : forDiamonds,
            dropId: endlessDrops + n,
            towerbuild: pictureOf(n === 0 ? 5 : n),
          },
        ]),
      ),
    ),
    drop: Object.fromEntries([
      ...floors.map(({ gives }, index) => [floorDrops + index + 1, allOf(...gives)]),
      ...endless.map(([, rewards], n) => [endlessDrops + n, allOf(...rewards)]),
      ...all.flatMap(season =>
        giftsOf(towers[season.towerIndex]!).map((gift, n) => [giftDrop(season, n), allOf(gift)] as const),
      ),
    ]),
  }
}
