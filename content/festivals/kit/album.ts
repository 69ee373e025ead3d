import type { Tables } from '../../../src/framework/tables/Tables'
import { photoSize } from '../../drawings/photo-props'
import { Brush } from '../../kit/brush'
import type { Order } from './points'

export type DrawPhoto = (brush: Brush) => string

export interface Photo {
  /** Players see title and caption once the photo is complete. */
  title: string
  caption: string
  /** How many pieces from the board complete the photo. */
  pieces: number
  /** The conversation about the second piece, when players can guess what the photo shows. */
  talkId: number
  /** The picture, a square of 584. */
  scene: DrawPhoto
}

/**
 * A group of photos that tells a part of the town's story: how a girl rebuilt an old inn by the sea with her
 * neighbours. The pieces come from a festival's board.
 */
export interface Album {
  /** The group's place in the album, from 1 on. Saves store it. */
  group: number
  title: string
  photos: Photo[]
}

export function developed({ scene }: Photo): string {
  const brush = new Brush()
  return brush.svg(photoSize, photoSize, scene(brush))
}

const photosInGroup = 3
/** The ids of a group's photos. */
export const photoIdsOf = ({ group, photos }: Album) =>
  photos.map((_, index) => (group - 1) * photosInGroup + index + 1)

/** The item that a piece of a photo costs. */
const piece = 43_205
const eachPiece = (count: number, value: number) => Array(count).fill(value).join('|')

/** The rewards for each photo of a group, then for the whole group: diamonds and an item. */
const gifts = ['10,4802', '20,4803', '30,4903', '50,5305']
const firstDrop = 17_170

/** The rows of a festival's photos in the tables of the album. */
export function albumOf(
  actId: number,
  album: Album,
): Required<Pick<Tables, 'photo' | 'photoDetails' | 'drop'>> {
  const { group, title, photos: list } = album
  const ids = photoIdsOf(album)
  const dropId = firstDrop + (group - 1) * gifts.length
  return {
    photo: {
      [group]: { group, actId, photoId: ids.join('|'), title, dropId: dropId + list.length },
    },
    photoDetails: Object.fromEntries(
      list.map(({ title, caption, pieces, talkId }, index) => [
        ids[index],
        {
          title,
          des: caption,
          unlockCost: eachPiece(pieces, 1),
          propId: eachPiece(pieces, piece),
          talkId: `0|${talkId}`,
          dropId: dropId + index,
        },
      ]),
    ),
    drop: Object.fromEntries(
      gifts.map((gift, index) => {
        const [diamonds, item] = gift.split(',')
        return [dropId + index, { type: '3,5', propId: `0,${item}`, num: `${diamonds},1` }]
      }),
    ),
  }
}

/**
 * Adds pieces to the rewards of orders, more to later ones: in all as many as the festival's photos take. The
 * first `guided` orders get none, since guides show their exact rewards.
 */
export function withPieces({ photos: list }: Album, orders: Order[], guided = 8): Order[] {
  const lowest = 16 * list.reduce((sum, { pieces }) => sum + pieces, 0)
  const rest = orders.length - guided
  // The last orders give four times as many as the first.
  const before = (index: number) => {
    const unguided = Math.max(index - guided, 0)
    return Math.round((lowest * (unguided + 1.5 * (unguided ** 2 / rest))) / (2.5 * rest))
  }
  return orders.map(([who, items, why, others], index) => {
    const count = before(index + 1) - before(index)
    const found = [1, 2, 3, 4, 5].flatMap(level => (count & (1 << (level - 1)) ? [[43_200 + level, 1]] : []))
    return [who, items, why, { ...Object.fromEntries(found), ...others }]
  })
}
