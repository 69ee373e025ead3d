import type { Tables } from '../../src/framework/tables/Tables'
import type { ClothesName } from '../drawings/clothes'
import type { HairName } from '../drawings/hairs'
import type { HatName } from '../drawings/hats'
import { allOf, coins, diamonds, energy, item, type Reward } from '../kit/rewards'
import {
  card,
  clothesId,
  frame,
  hair,
  hairId,
  hat,
  hatId,
  look,
  outfit,
  tickets,
  title,
} from './eventRewards'

interface Season {
  name: string
  /** The introduction to the pass, at the top of its rules. */
  story: string
  /** The emoji that stands for the pass's experience. */
  icon: string
  /** The colours of the sky, then of the ground. */
  colours: [string, string]
  /** What the heroine wears on the pages of the pass, and players can win there. */
  wears: { clothes: ClothesName; hair: HairName; hat: HatName }
  /** The free reward of the last level. Those of winter, spring and summer form a set each. */
  keepsake: Reward
  /** Two looks of the same piece. The finer one comes with the golden card. */
  furniture: [silver: Reward, gold: Reward]
}

/** From January to December. */
export const seasons: Season[] = [
  {
    name: '炉火茶话会',
    story: '外面零下三度，桂花奶奶把全镇叫到了炉子边。茶管够，故事也管够，瞌睡自己带。',
    icon: 'teapot',
    colours: ['#ffb36b', '#b5482f'],
    wears: { clothes: 'sleepy', hair: 'topBun', hat: 'headphones' },
    keepsake: card('snow'),
    furniture: [look('sofa', 'sweet'), look('sofa', 'moon')],
  },
  {
    name: '新春灯火节',
    story: '石大爷把“福”贴倒了。他说是故意的，可他连“春”也贴倒了。',
    icon: 'red-envelope',
    colours: ['#ff7a5c', '#b3202e'],
    wears: { clothes: 'lantern', hair: 'buns', hat: 'hairpinsPlum' },
    keepsake: title('snow'),
    furniture: [look('wardrobe', 'garden'), look('wardrobe', 'festival')],
  },
  {
    name: '花信风来了',
    story: '阿禾说，花开之前会先寄一封信。这个月，全镇的信箱都在打喷嚏。',
    icon: 'cherry-blossom',
    colours: ['#ffd3e4', '#e07aa6'],
    wears: { clothes: 'ballGown', hair: 'halfUp', hat: 'wreathLilac' },
    keepsake: frame('daisies'),
    furniture: [look('bench', 'garden'), look('bench', 'festival')],
  },
  {
    name: '谷雨放伞节',
    story: '下雨天没法放风筝，豆豆就放伞。目前飞得最远的，是海伯的那把。',
    icon: 'umbrella-with-rain-drops',
    colours: ['#a8dcf5', '#4a86c8'],
    wears: { clothes: 'rain', hair: 'bob', hat: 'souwester' },
    keepsake: card('daisies'),
    furniture: [look('bookshelf', 'garden'), look('bookshelf', 'moon')],
  },
  {
    name: '菜园开耕节',
    story: '麦大叔和田婶打赌，看谁家的菜先冒头。输的人洗一个月碗，赢的人吃一个月菜。',
    icon: 'seedling',
    colours: ['#c8ec8a', '#5a9a3c'],
    wears: { clothes: 'farm', hair: 'wreathPlait', hat: 'straw' },
    keepsake: title('daisies'),
    furniture: [look('gate', 'garden'), look('gate', 'festival')],
  },
  {
    name: '龙舟咚咚咚',
    story: '海伯抢着当鼓手。鼓在船头，他在岸上，节奏倒是一点没乱。',
    icon: 'drum',
    colours: ['#8fe0c8', '#2a8f8a'],
    wears: { clothes: 'sailor', hair: 'sideTail', hat: 'tiger' },
    keepsake: frame('clouds'),
    furniture: [look('boat', 'garden'), look('boat', 'festival')],
  },
  {
    name: '汽水浪花祭',
    story: '沈少爷负责冰块。他学会了两件事：冰块不能放口袋，口袋不能放冰块。',
    icon: 'tropical-drink',
    colours: ['#ffe08a', '#ff8a5c'],
    wears: { clothes: 'beach', hair: 'waves', hat: 'wreath' },
    keepsake: card('clouds'),
    furniture: [look('bath', 'ship'), look('bath', 'shell')],
  },
  {
    name: '海底寻鞋队',
    story: '点点正式立案：本月海边丢了十一只拖鞋，全是左脚的。线索指向一只章鱼。',
    icon: 'octopus',
    colours: ['#7fd4f0', '#3a5fb8'],
    wears: { clothes: 'diver', hair: 'jellyfish', hat: 'diver' },
    keepsake: title('clouds'),
    furniture: [look('piano', 'shell'), look('piano', 'moon')],
  },
  {
    name: '月满澜屿',
    story: '一个月饼切八块，来了十七个人。高师傅叹口气，去揉一个圆桌那么大的。',
    icon: 'moon-cake',
    colours: ['#ffe7a0', '#5a4aa0'],
    wears: { clothes: 'moon', hair: 'loops', hat: 'bunny' },
    keepsake: title('star'),
    furniture: [look('fountain', 'garden'), look('fountain', 'moon')],
  },
  {
    name: '南瓜赛车夜',
    story: '红姐给南瓜装了四个轮子，还多出来两个。于是镇上又有了一辆南瓜自行车。',
    icon: 'jack-o-lantern',
    colours: ['#ffb45c', '#7a3f9a'],
    wears: { clothes: 'witch', hair: 'princess', hat: 'pumpkin' },
    keepsake: hair('woolMoon'),
    furniture: [look('display', 'garden'), look('display', 'sweet')],
  },
  {
    name: '枫糖写生月',
    story: '小彩只差最后一片枫叶没画，风就把模特吹走了。大家帮她去追，顺路烤了饼。',
    icon: 'maple-leaf',
    colours: ['#ffc27a', '#c4562a'],
    wears: { clothes: 'autumn', hair: 'plaitsCopper', hat: 'beret' },
    keepsake: hair('topBunHoney'),
    furniture: [look('desk', 'ship'), look('desk', 'moon')],
  },
  {
    name: '暖冬庆典',
    story: '阿乐把歌词写在雪地上，半夜又下雪了。没关系，他说，天气也想改两句。',
    icon: 'snowflake',
    colours: ['#a8d4fa', '#3f66b8'],
    wears: { clothes: 'snowyNight', hair: 'tails', hat: 'bobble' },
    keepsake: frame('snow'),
    furniture: [look('stove', 'shell'), look('stove', 'festival')],
  },
]

// Which pass has which month

export interface Pass {
  id: number
  /** The id of the pass that it shares its header with. */
  header: number
  season: Season
  year: number
  /** From 1 to 12. */
  month: number
  /** A draw needs tickets, and they come from tasks. */
  hasDraw: boolean
  hasTasks: boolean
}

/**
 * The order in which the headers return. 103 is left out: without a game server its cards can't be turned
 * over, and after its end nobody can reach its rewards.
 */
const headers = [102, 107, 105, 108, 104, 109, 106, 110]
const withDraw = [102, 105]
/** These headers show only rewards, so players couldn't claim finished tasks. */
const withoutTasks = [104, 106]

/** What the pages of a pass need besides its pictures, by header. */
const infos: Tables['activityInfo'] = {
  102: {
    orderFrame: 'merge_kuang_hd1',
    drawCoin: 'hb_choujiang',
    drawReward: 'hb_choujiang2',
    cardPoints: 'experience',
  },
  103: { orderFrame: 'merge_kuang_hd2', drawCoin: 'hb_choujiang2', cardPoints: 'each' },
  105: { drawCoin: 'hb_choujiang3', drawReward: 'hb_choujiang3', cardPoints: 'experience' },
  107: { orderFrame: 'merge_kuang_hd_yx' },
  108: { orderFrame: 'merge_kuang_hd1' },
  110: { orderFrame: 'merge_renwu' },
}

const monthNumber = (year: number, month: number) => 12 * year + month - 1
const firstMonth = monthNumber(2026, 12)

/** Saves keep the progress of each pass for good, so ids are never reused: after these come new ones. */
const idOf = (monthsSince: number) => headers[monthsSince] ?? 111 + monthsSince - headers.length
/** The pass of a month. */
export const passIdIn = (year: number, month: number) => idOf(monthNumber(year, month) - firstMonth)

function passOf(monthsSince: number): Pass {
  const header = headers[monthsSince % headers.length]!
  const number = firstMonth + monthsSince
  return {
    id: idOf(monthsSince),
    header,
    season: seasons[number % 12]!,
    year: Math.floor(number / 12),
    month: (number % 12) + 1,
    hasDraw: withDraw.includes(header),
    hasTasks: !withoutTasks.includes(header),
  }
}

/** How many months the tables keep a pass after its end, so that late players still get their mail. */
const remembered = 12

/** The passes of the next twelve months, after those that are still remembered. */
export function passesFrom(year: number, month: number): Pass[] {
  const now = Math.max(monthNumber(year, month) - firstMonth, 0)
  const first = Math.max(now - remembered, 0)
  return Array.from({ length: now + 12 - first }, (_, n) => passOf(first + n))
}

// Times

const [startHour, daysToClaim, daysOfPreview] = [4, 3, 3]

/** A day beyond the end of the month falls into the next one, a day below 1 into the month before. */
function moment({ year, month }: Pass, day: number, monthsLater = 0): string {
  const date = new Date(Date.UTC(year, month - 1 + monthsLater, day))
  return [date.getUTCFullYear(), date.getUTCMonth() + 1, date.getUTCDate(), startHour].join('|')
}

function rulesOf({ season, month, hasDraw, hasTasks }: Pass): string {
  return [
    `${season.story}\n`,
    '每花1点体力，通行证就长1点经验。',
    '每升一级都有一份免费奖励。',
    '银卡和金卡在每一级再各添一份。',
    ...(hasTasks ? ['凌晨4点换一批新任务，做完记得来领。'] : []),
    ...(hasDraw ? ['任务会送抽奖券：翻到本层大奖，就能上楼。'] : []),
    `${month}月过完就收摊，奖励再留${daysToClaim}天。忘了领也别急，小助理会寄到信箱。`,
  ].join('\n')
}

const [silverCard, goldenCard] = [20_030, 20_088]

const cards: Tables['pay'] = {
  [silverCard]: { price: 30, title: '通行证银卡', desc: '这一季的银卡奖励，每一级都有' },
  [goldenCard]: { price: 88, title: '通行证金卡', desc: '这一季的金卡奖励，连家具都是限定的' },
}

const [energyCounts, asPicture] = [2, 1]

const rowOf = (pass: Pass): Tables['MainlineActivity'][string] => {
  const { clothes, hair, hat } = pass.season.wears
  const sign = `pass${pass.month}`
  return {
    title: pass.season.name,
    des: rulesOf(pass),
    type: energyCounts,
    // Tapping the icon of a pass opens the preview first, so only passes with a draw have one.
    previewTime: pass.hasDraw ? moment(pass, 1 - daysOfPreview) : '',
    startTime: moment(pass, 1),
    endTime: moment(pass, 1, 1),
    awardTime: moment(pass, 1 + daysToClaim, 1),
    payId: `${silverCard}|${goldenCard}`,
    // A picture, since the heroine already stands for the festivals beside the orders.
    enterType: asPicture,
    mergeEnterIcon: sign,
    extra: [clothesId(clothes), hairId(hair), hatId(hat)].join('|'),
    enterIcon: sign,
  }
}

// Levels

const lastLevel = 30
/** The energy for a level. 15 minutes a day are enough for three of the first, or nearly one of the last. */
const stepOf = (level: number) => 50 + 10 * Math.round(0.8 * level)
const experienceOf = (level: number) =>
  Array.from({ length: level - 1 }, (_, index) => stepOf(index + 1)).reduce((sum, step) => sum + step, 0)

/** Tickets, or diamonds where there is no draw. */
const bonus = ({ hasDraw }: Pass, ticketCount: number, diamondCount = ticketCount) =>
  hasDraw ? tickets(ticketCount) : diamonds(diamondCount)

function freeRewards(pass: Pass): Reward[] {
  const rewards = [
    energy(20),
    coins(60),
    bonus(pass, 2),
    item(4801),
    energy(25),
    item(21101),
    coins(80),
    bonus(pass, 3),
    item(20901),
    diamonds(5),
    energy(30),
    item(4901),
    bonus(pass, 3),
    coins(100),
    item(21201),
    energy(30),
    bonus(pass, 4),
    item(21001),
    coins(120),
    diamonds(8),
    energy(40),
    item(4802),
    bonus(pass, 4),
    coins(160),
    item(21401),
    energy(50),
    bonus(pass, 5),
    coins(200),
    item(4902),
  ]
  // Passes without tasks pay twice as much for levels.
  const times = pass.hasTasks ? 1 : 2
  return [...rewards.map(([kind, id, count]): Reward => [kind, id, count * times]), pass.season.keepsake]
}

/** A booster, in one of three sizes: charge, hourglass, copy, scissors or time machine. */
const tool = (n: number, size: number) => item(100 * [209, 211, 212, 210, 214][n % 5]! + size)

function silverRewards(pass: Pass, level: number): Reward[] {
  const { wears } = pass.season
  if (level === lastLevel) return [pass.season.furniture[0], diamonds(60)]
  if (level === 15) return [pass.hasDraw ? tickets(8) : hair(wears.hair), diamonds(30)]
  if (level % 5 === 0) return [tool(level / 5, 2), diamonds(20)]
  if (level % 3 === 0) return [energy(60 + level), bonus(pass, 3, 10)]
  return level % 2 ? [energy(60 + level), diamonds(5)] : [coins(200 + 20 * level)]
}

function goldenRewards(pass: Pass, level: number): Reward[] {
  const { wears } = pass.season
  if (level === lastLevel) return [pass.season.furniture[1], diamonds(200)]
  if (level === 1) return [pass.hasDraw ? tickets(10) : outfit(wears.clothes), diamonds(100)]
  if (level === 15) return [pass.hasDraw ? tickets(10) : hat(wears.hat), diamonds(100)]
  if (level % 5 === 0) return [tool(level / 5, 3), diamonds(60)]
  // Energy comes as a battery, which players can keep until they need it.
  if (level % 3 === 0) return [item(5805), bonus(pass, 4, 20)]
  return [level % 2 ? item(5804, 2) : coins(600 + 20 * level), diamonds(25)]
}

/** The levels whose rewards belong to the season. The others are the same in all passes of a kind. */
const ownLevels = [1, 15, lastLevel]

function levelsOf(pass: Pass) {
  const kind = pass.hasDraw ? 0 : pass.hasTasks ? 1 : 2
  const free = freeRewards(pass)
  return free.map((reward, index) => {
    const level = index + 1
    const month = ownLevels.includes(level) ? pass.month : 0
    const start = 710_000 + 300 * (13 * kind + month) + level
    const rewards = [[reward], silverRewards(pass, level), goldenRewards(pass, level)]
    return {
      level,
      columns: rewards.map((all, column) => ({ id: start + 100 * column, drop: allOf(...all) })),
    }
  })
}

// Daily tasks

const [login, videos, energySpent, minutesLater] = [1, 2, 3, 4]
const everyDay = 2

interface Task {
  text: string
  type: number
  target: number
  /** In a pass with a draw, and in one without. */
  pays: [tickets: Reward, others: Reward]
}

const tasks: Task[] = [
  { text: '登录：推开窗说声早', type: login, target: 1, pays: [tickets(1), energy(10)] },
  { text: '花掉100点体力，热热身', type: energySpent, target: 100, pays: [tickets(2), coins(30)] },
  { text: '花掉200点体力，出出汗', type: energySpent, target: 200, pays: [tickets(2), diamonds(1)] },
  { text: '歇满1小时，再来坐坐', type: minutesLater, target: 60, pays: [tickets(1), energy(10)] },
  { text: '陪借借看2个视频', type: videos, target: 2, pays: [tickets(2), diamonds(2)] },
]

const taskDrop = (pass: Pass, n: number) => 740_000 + (pass.hasDraw ? 0 : 10) + n

// The draw

interface Storey {
  /** Tickets for turning over a card. */
  price: number
  grand: Reward
  /** The grand prize comes after this many cards at the earliest, and is this card at the latest. */
  window: [after: number, by: number]
  others: [cards: number, reward: Reward][]
}

/** 1, 2, 4, 6, 9, 12, 16 and 20 cards. Daily players win the whole outfit; the last storey is for fans. */
const storeysOf = ({ season: { wears } }: Pass): Storey[] => [
  { price: 1, grand: energy(30), window: [0, 1], others: [] },
  { price: 2, grand: diamonds(5), window: [0, 2], others: [[1, coins(50)]] },
  {
    price: 2,
    grand: item(21201),
    window: [0, 3],
    others: [
      [2, energy(20)],
      [1, coins(60)],
    ],
  },
  {
    price: 3,
    grand: item(4803),
    window: [1, 5],
    others: [
      [1, item(21101)],
      [2, energy(20)],
      [2, coins(60)],
    ],
  },
  {
    price: 4,
    grand: hat(wears.hat),
    window: [2, 7],
    others: [
      [1, item(20901)],
      [1, diamonds(3)],
      [3, energy(25)],
      [3, coins(70)],
    ],
  },
  {
    price: 5,
    grand: hair(wears.hair),
    window: [3, 9],
    others: [
      [1, item(21102)],
      [1, diamonds(5)],
      [1, item(4802)],
      [4, energy(25)],
      [4, coins(80)],
    ],
  },
  {
    price: 6,
    grand: outfit(wears.clothes),
    window: [4, 12],
    others: [
      [1, item(20902)],
      [2, diamonds(5)],
      [2, item(4902)],
      [5, energy(30)],
      [5, coins(90)],
    ],
  },
  {
    price: 8,
    grand: diamonds(120),
    window: [8, 16],
    others: [
      [2, item(21402)],
      [2, diamonds(8)],
      [3, item(4803)],
      [6, energy(40)],
      [6, coins(120)],
    ],
  },
]

const [dearerEachTime, cardBacks] = [2, 4]

/** Saves store these ids for cards that were turned over: a reward may change, but not its position. */
const cardDrop = ({ month }: Pass, storey: number, n: number) => 750_000 + 100 * month + 10 * storey + n

/** All cards of a storey, the grand prize first. */
const cardsOf = ({ grand, others }: Storey): [cards: number, reward: Reward][] => [[1, grand], ...others]

const drawRules = [
  '挑一张顺眼的牌，翻开就是你的。',
  '每层藏着一份大奖，翻到它，上一层的楼梯就放下来。',
  '楼上的奖更大，每张牌要的抽奖券也多一点。',
  '券不够时可以用钻石补，同一层里越补越贵，量力而行。',
  '没翻完的牌等你到月底，随时能下楼。收摊以后抽奖券就没用了，记得先翻完。',
].join('\n')

// The tables

type PassTable =
  | 'MainlineActivity'
  | 'activityInfo'
  | 'passAward'
  | 'entrust'
  | 'lucky'
  | 'luckyRule'
  | 'luckyvalue'
  | 'drop'
  | 'pay'

/** The table rows of passes, for a build that is made in this month. */
export function passTables(year: number, month: number): Pick<Tables, PassTable> {
  const passes = passesFrom(year, month)
  const levels = passes.flatMap(pass => levelsOf(pass).map(row => ({ pass, ...row })))
  const errands = passes
    .filter(({ hasTasks }) => hasTasks)
    .flatMap(pass => tasks.map((task, n) => ({ pass, task, n: n + 1 })))
  const draws = passes.filter(({ hasDraw }) => hasDraw)
  const storeys = draws.flatMap(pass =>
    storeysOf(pass).map((storey, index) => ({ pass, storey, number: index + 1 })),
  )
  const allCards = storeys.flatMap(({ pass, storey, number }) =>
    cardsOf(storey).map(([count, reward], n) => ({ pass, storey, number, count, reward, n })),
  )

  return {
    MainlineActivity: Object.fromEntries(passes.map(pass => [pass.id, rowOf(pass)])),
    activityInfo: {
      ...infos,
      ...Object.fromEntries(passes.flatMap(({ id, header }) => (infos[header] ? [[id, infos[header]]] : []))),
    },
    passAward: Object.fromEntries(
      levels.map(({ pass, level, columns: [free, silver, golden] }) => [
        100 * pass.id + level,
        {
          passId: pass.id,
          passLevel: level,
          levelExp: experienceOf(level),
          awardFree: free!.id,
          awardPay1: silver!.id,
          awardPay2: golden!.id,
        },
      ]),
    ),
    entrust: Object.fromEntries(
      errands.map(({ pass, task: { text, type, target }, n }) => [
        10 * pass.id + n,
        {
          actId: pass.id,
          type,
          typeNum: target,
          refresh: everyDay,
          dropId: taskDrop(pass, n),
          text,
          order: n,
        },
      ]),
    ),
    lucky: Object.fromEntries(
      allCards.map(({ pass, storey, number, count, n }) => [
        100 * pass.id + 10 * number + n,
        {
          ActivityId: pass.id,
          Storey: number,
          DropId: cardDrop(pass, number, n),
          Quantity: count,
          Probability: count,
          Space: n === 0 ? storey.window.join('|') : '',
          Show: n + 1,
        },
      ]),
    ),
    luckyRule: Object.fromEntries(draws.map(({ id }) => [id, { rule: drawRules }])),
    luckyvalue: Object.fromEntries(
      storeys.map(({ pass, storey: { price }, number }) => [
        10 * pass.id + number,
        {
          ActivityId: pass.id,
          Storey: number,
          Price: price,
          PriceIncrease: dearerEachTime,
          InitialPrice: 5 * price,
          Color: (number - 1) % cardBacks,
        },
      ]),
    ),
    drop: Object.fromEntries([
      ...levels.flatMap(({ columns }) => columns.map(({ id, drop }) => [id, drop])),
      ...errands.map(({ pass, task, n }) => [taskDrop(pass, n), allOf(task.pays[pass.hasDraw ? 0 : 1])]),
      ...allCards.map(({ pass, number, reward, n }) => [cardDrop(pass, number, n), allOf(reward)]),
    ]),
    pay: cards,
  }
}
