import type { Tables } from '../../../src/framework/tables/Tables'
import { photoSize } from '../../drawings/photo-props'
import { Brush } from '../../kit/brush'
import type { Order } from './points'

export type Scene = (brush: Brush) => string

export interface Photo {
  /** As players read them once the photo is complete. */
  title: string
  caption: string
  /** Pieces from the board that complete it. */
  pieces: number
  /** What people say about the second piece: by then one can guess. */
  talkId: number
  /** A square of 584. */
  scene: Scene
}

/**
 * A part of the town's story in photos, which the pieces from a festival's board bring back: how a girl rebuilt an old
 * inn by the sea together with her neighbours.
 */
export interface Album {
  /** Its place in the album, from 1 on. Saves know it. */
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
  photos.map((_, place) => (group - 1) * photosInGroup + place + 1)

/** What a piece takes from the board. */
const piece = 43_205
const eachPiece = (count: number, value: number) => Array(count).fill(value).join('|')

/** What comes with each photo of a group, and with all of them: diamonds and an item. */
const gifts = ['10,4802', '20,4803', '30,4903', '50,5305']
const firstDrop = 17_170

/** Rows of the album that a festival fills. */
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
      list.map(({ title, caption, pieces, talkId }, place) => [
        ids[place],
        {
          title,
          des: caption,
          unlockCost: eachPiece(pieces, 1),
          propId: eachPiece(pieces, piece),
          talkId: `0|${talkId}`,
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

/**
 * Adds pieces to what orders bring, more to later ones: in all as many as the festival's photos take. Guides show
 * what the first orders bring: nothing else comes with them.
 */
export function withPieces({ photos: list }: Album, orders: Order[], guided = 8): Order[] {
  const lowest = 16 * list.reduce((sum, { pieces }) => sum + pieces, 0)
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
