import type { ActRow, Tables } from '../../../src/framework/tables/Tables'
import type { Cell } from '../../items/board'
import type { Chain } from '../../items/chain'
import type { Drawing, Pictures } from '../../kit/draw'
import type { Album } from './album'
import type { World } from './drawing'

/** All that the game has of a festival. Everybody who lists festivals reads it here or in the tables made from it. */
export interface Festival {
  /** Of its activity. Saves know it, so no festival ever gets the number of another one. */
  id: number
  /**
   * Month, day and hour at which it begins each year, by the player's clock. Without it, players begin the festival
   * themselves, again and again.
   */
  begins?: [month: number, day: number, hour: number]
  /** Its orders pay points, which buy things; or its items bring levels, which have rewards. */
  pays: 'points' | 'levels'
  act: Omit<ActRow, 'photoGroup' | 'showEnterIcon'>
  /** What lies on its board, and what comes of it. Their pictures are `things`. */
  chains: Chain[]
  /** As it lies there at the beginning, row by row. */
  board: Cell[][]
  /** Its rows of other tables. Those of its items come out of the chains. */
  tables: Partial<Tables>
  album?: Album
  look: Look
  /** It can be looked at before it opens. */
  hasPreview?: boolean
  /** How many days after its end the way to its shop stays on the map. */
  shopStays?: number
}

export interface Look {
  /** As it stands on the sign over the board: one line, or two where the sign is narrow. */
  title: string[]
  /** The edge of the title's letters on the card in the menu. */
  titleEdge: number
  /** What stands for it on the map, the name of an icon. */
  sign: string
  /** What its points or its experience look like: the name of an icon, or a drawing 64 wide. */
  worth: string | Drawing
  /** Rides on the level bar. */
  rider?: string
  /** In the menu of activities. */
  card: () => string
  /** The board, and what is around it. */
  world: World
  /** The frame of its order cards, if it has one of its own: a picture in `ui/mergeItem/taskItem`. */
  orderFrame?: string
  /** The pictures of its items. */
  things: Pictures
}
