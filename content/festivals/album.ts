import type { Tables } from '../../src/framework/tables/Tables'
import { type PhotoName, photos } from '../drawings/photos'
import type { Order } from './points'

interface Group {
  activity: number
  title: string
  /** The photos, and how many pieces each has. */
  photos: [name: PhotoName, pieces: number][]
}

/** The town's story in photos, each group from the board of one festival. Add new ones at the end: their order gives the ids. */
const groups: Group[] = [
  {
    activity: 206,
    title: '海边的味道',
    photos: [
      ['breakfast', 4],
      ['market', 6],
      ['lanterns', 9],
    ],
  },
  {
    activity: 201,
    title: '旅店亮灯了',
    photos: [
      ['arrival', 4],
      ['firstLamp', 6],
      ['newSign', 9],
    ],
  },
  {
    activity: 204,
    title: '雨停以后',
    photos: [
      ['storm', 4],
      ['blossom', 6],
      ['takeOff', 9],
    ],
  },
]

const all = groups.flatMap(group => group.photos)
/** In the order of their ids. */
export const photoNames = all.map(([name]) => name)
const idOf = (name: PhotoName) => photoNames.indexOf(name) + 1

/** What a piece takes from the board. */
const piece = 43_205
const eachPiece = (count: number, value: number) => Array(count).fill(value).join('|')

/** What comes with each photo of a group, and with all of them: diamonds and an item. */
const gifts = ['10,4802', '20,4803', '30,4903', '50,5305']
const firstDrop = 17_170
const dropsFrom = (group: number) => firstDrop + group * gifts.length

/** Rows of the album that a festival fills. */
export function albumOf(activity: number): Required<Pick<Tables, 'photo' | 'photoDetails' | 'drop'>> {
  const index = groups.findIndex(group => group.activity === activity)
  const { title, photos: list } = groups[index]!
  const dropId = dropsFrom(index)
  return {
    photo: {
      [index + 1]: {
        group: index + 1,
        actId: activity,
        photoId: list.map(([name]) => idOf(name)).join('|'),
        title,
        dropId: dropId + list.length,
      },
    },
    photoDetails: Object.fromEntries(
      list.map(([name, count], place) => [
        idOf(name),
        {
          title: photos[name].title,
          des: photos[name].caption,
          unlockCost: eachPiece(count, 1),
          propId: eachPiece(count, piece),
          dropId: dropId + place,
        },
      ]),
    ),
    drop: Object.fromEntries(
      gifts.map((gift, place) => {
        const [diamonds, item] = gift.split(',')
        return [dropId + place, { type: '3,5', propId: `0,${item}`, num: `${diamonds},1` }]
      }),
    ),
  }
}

/** Guides show what the first orders bring: nothing else comes with them. */
const guided = 8

/** Lays pieces beside what orders bring, the more the later: in all as many as the festival's photos take. */
export function withPieces(activity: number, orders: Order[]): Order[] {
  const { photos: list } = groups.find(group => group.activity === activity)!
  const lowest = 16 * list.reduce((sum, [, count]) => sum + count, 0)
  const rest = orders.length - guided
  // The last orders bring four times as many as the first.
  const before = (index: number) => {
    const place = Math.max(index - guided, 0)
    return Math.round((lowest * (place + 1.5 * (place ** 2 / rest))) / (2.5 * rest))
  }
  return orders.map(([who, items, why, others], index) => {
    const count = before(index + 1) - before(index)
    const found = [1, 2, 3, 4, 5].flatMap(level => (count & (1 << (level - 1)) ? [[43_200 + level, 1]] : []))
    return [who, items, why, { ...Object.fromEntries(found), ...others }]
  })
}
