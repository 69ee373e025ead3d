import type { Tables } from '../../src/framework/tables/Tables'
import { allOf, coins, diamonds, energy, item, type Reward } from '../kit/rewards'
import { hair, points } from './eventRewards'

/** Kinds of tasks, with their numbers in the table `sevenTask`. */
const plays = {
  merge: 1,
  spendEnergy: 2,
  buyDepotSlot: 4,
  build: 7,
  collectStars: 8,
  reachLevel: 9,
  openChest: 11,
  mergeChests: 12,
  hurryProducer: 13,
  copy: 14,
  useHourglass: 15,
  split: 16,
  charge: 17,
  signIn: 18,
  videoForEnergy: 19,
  diamondsForEnergy: 20,
  diamondOfBook: 22,
  enterActivity: 23,
}

type Task = [play: keyof typeof plays, target: number, pays: Reward]

/**
 * Made for players with 15 minutes a day. The reward for signing in fits the tasks of the day: players who
 * are to use an hourglass have just got one.
 */
const days: Task[][] = [
  [
    ['signIn', 1, energy(30)],
    ['merge', 50, coins(30)],
    ['spendEnergy', 60, energy(20)],
    ['build', 2, item(4801)],
    ['collectStars', 15, coins(40)],
    ['reachLevel', 6, diamonds(3)],
  ],
  [
    ['signIn', 2, item(21101)],
    ['useHourglass', 1, energy(25)],
    ['merge', 120, coins(40)],
    ['openChest', 1, energy(25)],
    ['collectStars', 30, item(4801)],
    ['diamondOfBook', 1, diamonds(3)],
  ],
  [
    ['signIn', 3, item(20901)],
    ['charge', 1, energy(25)],
    ['buyDepotSlot', 1, coins(60)],
    ['spendEnergy', 150, coins(50)],
    ['build', 2, diamonds(4)],
    ['videoForEnergy', 1, diamonds(4)],
  ],
  [
    ['signIn', 4, item(21201)],
    ['copy', 1, energy(30)],
    ['merge', 180, coins(50)],
    ['collectStars', 40, item(4802)],
    ['reachLevel', 8, diamonds(5)],
    ['diamondsForEnergy', 1, diamonds(8)],
  ],
  [
    ['signIn', 5, item(4901, 2)],
    ['mergeChests', 1, energy(30)],
    ['spendEnergy', 180, coins(60)],
    ['build', 2, diamonds(5)],
    ['enterActivity', 101, item(21101)],
    ['hurryProducer', 1, energy(20)],
  ],
  [
    ['signIn', 6, item(21001)],
    ['split', 1, energy(35)],
    ['merge', 180, coins(70)],
    ['collectStars', 40, item(20902)],
    ['openChest', 1, diamonds(5)],
    ['reachLevel', 10, diamonds(6)],
  ],
  [
    ['signIn', 7, diamonds(10)],
    ['spendEnergy', 200, energy(40)],
    ['merge', 200, coins(100)],
    ['build', 3, item(4902)],
    ['collectStars', 50, item(21401)],
    ['openChest', 1, energy(40)],
  ],
]

const pointsOf = (play: Task[0]) => (play === 'signIn' ? 5 : 6)

/** Players can miss seven tasks and still reach the last gift, if they don't like videos or miss a day. */
const milestones: [points: number, gifts: Reward[]][] = [
  [20, [energy(40), coins(50)]],
  [50, [item(4802), diamonds(5)]],
  [90, [item(21102), diamonds(10)]],
  [140, [item(4803), diamonds(10)]],
  [200, [hair('plaits'), diamonds(20)]],
]

const [taskDrops, giftDrops] = [760_000, 761_000]

const tasks = days.flatMap((list, index) =>
  list.map(([play, target, pays], n) => {
    const id = 10 * (index + 1) + n + 1
    const row = {
      dayStart: index + 1,
      taskType: plays[play],
      taskNum: target,
      taskAward: taskDrops + id,
    }
    return { id, row, rewards: [points(pointsOf(play)), pays] }
  }),
)

export const sevenTask: Tables['sevenTask'] = Object.fromEntries(tasks.map(({ id, row }) => [id, row]))

export const totalAward: Tables['totalAward'] = Object.fromEntries(
  milestones.map(([experience], n) => [n + 1, { experience, rewardDropId: giftDrops + n + 1 }]),
)

export const drop: Tables['drop'] = Object.fromEntries([
  ...tasks.map(({ row, rewards }) => [row.taskAward, allOf(...rewards)]),
  ...milestones.map(([, gifts], n) => [giftDrops + n + 1, allOf(...gifts)]),
])
