import { DropTpye } from '../../src/framework/tables/LevelUtils'
import type { DropRow, Tables } from '../../src/framework/tables/Tables'
import { allOf, coins, diamonds, energy, item, type Reward } from '../kit/rewards'

// The ids of these ornaments count from 1 in the lists of `drawings/frames`.
const frame = (id: number): Reward => [DropTpye.HeadFrame, id, 1]
const card = (id: number): Reward => [DropTpye.Card, id, 1]
const title = (id: number): Reward => [DropTpye.Reputation, id, 1]
const frames = { crown: 6, waves: 10 }
const cards = { waves: 3, crown: 4 }
const titles = { fish: 2, crown: 4, cake: 7 }

/** What players get when an invited friend reaches a level. Level 0 is for accepting the invitation. */
const friendRewards: Record<number, Reward> = {
  0: energy(30),
  5: coins(60),
  10: diamonds(3),
  20: energy(60),
  30: coins(200),
  40: diamonds(5),
  50: energy(100),
  60: diamonds(10),
}

/** The rewards by rank, in a room of a hundred players. The window shows the first three of each rank. */
const placeRewards = {
  all: {
    1: allOf(frame(frames.crown), card(cards.crown), diamonds(60), title(titles.crown), coins(800)),
    2: allOf(frame(frames.waves), card(cards.waves), diamonds(40), coins(600)),
    3: allOf(title(titles.fish), diamonds(30), coins(400)),
    '4-10': allOf(title(titles.cake), diamonds(15), coins(250)),
    '11-30': allOf(diamonds(5), coins(120)),
    '31-60': allOf(coins(60)),
  },
  day: {
    1: allOf(diamonds(3), energy(30)),
    '2-3': allOf(diamonds(1), energy(20)),
    '4-10': allOf(energy(10)),
  },
}

const [friendDrops, placeDrops, dayDrops] = [780_000, 780_100, 780_200]

const numbered = (first: number, rows: DropRow[]): Record<string, DropRow> =>
  Object.fromEntries(rows.map((row, index) => [first + index, row]))

/** Rows of the table `drop`. 5001 and 5002 fill one half of a gift board each, with three different gifts. */
export const socialDrops: Record<string, DropRow> = {
  ...numbered(
    friendDrops,
    Object.values(friendRewards).map(reward => allOf(reward)),
  ),
  ...numbered(placeDrops, Object.values(placeRewards.all)),
  ...numbered(dayDrops, Object.values(placeRewards.day)),
  5001: {
    ...allOf(coins(20), coins(30), energy(10), item(5301), item(5601), item(21101)),
    weight: '30,20,30,10,5,5',
  },
  5002: {
    ...allOf(coins(60), energy(20), diamonds(2), item(4801), item(20901), item(5302)),
    weight: '25,25,10,20,10,10',
  },
}

export const inviteAwardLevel: Tables['inviteAwardLevel'] = Object.fromEntries(
  Object.keys(friendRewards).map((level, index) => [
    index + 1,
    { levelNeed: Number(level), LevelAward: friendDrops + index },
  ]),
)

/** Rows of the table `rankdrop` for these leaderboards. */
export function placesOf(boards: number[]): Tables['rankdrop'] {
  const lists = [
    { List: 2, first: placeDrops, ranks: Object.keys(placeRewards.all) },
    { List: 1, first: dayDrops, ranks: Object.keys(placeRewards.day) },
  ]
  const rows = boards.flatMap(Rankid =>
    lists.flatMap(({ List, first, ranks }) =>
      ranks.map((Rank, index) => ({ Rankid, List, Rank, DropId: first + index })),
    ),
  )
  return Object.fromEntries(rows.map((row, index) => [index + 1, row]))
}
