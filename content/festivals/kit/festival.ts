import type { ActRow, Tables } from '../../../src/framework/tables/Tables'
import type { Cell } from '../../items/board'
import type { Chain } from '../../items/chain'
import type { Drawing, Pictures } from '../../kit/draw'
import type { Album } from './album'
import type { World } from './drawing'

/** Everything about a festival. Lists of festivals are read from here, or from the tables made from it. */
export interface Festival {
  /** The id of its activity. Saves store it, so it is never reused for another festival. */
  id: number
  /**
   * Month, day and hour at which it begins each year, by the player's clock. Without it, players begin the festival
   * themselves, again and again.
   */
  begins?: [month: number, day: number, hour: number]
  /** Either orders pay points for a shop, or items give experience for levels with rewards. */
  pays: 'points' | 'levels'
  act: Omit<ActRow, 'photoGroup' | 'showEnterIcon'>
  /** The items of the board. Their pictures are `things`. */
  chains: Chain[]
  /** The opening board, row by row. */
  board: Cell[][]
  /** Rows for other tables. Those of the items are made from the chains. */
  tables: Partial<Tables>
  album?: Album
  look: FestivalLook
  /** It can be looked at before it opens. */
  hasPreview?: boolean
  /** How many days after its end its shop can still be reached from the map. */
  shopStays?: number
}

export interface FestivalLook {
  /** As it stands on the sign over the board: one line, or two where the sign is narrow. */
  title: string[]
  /** The outline of the title's letters on the card in the menu. */
  titleEdge: number
  /** The emoji of its button on the map. */
  sign: string
  /** The icon of its points or its experience: an emoji, or a drawing 64 wide. */
  worth: string | Drawing
  /** The emoji that moves along the level bar. */
  rider?: string
  /** The card in the menu of activities. */
  card: () => string
  /** The board, and what is around it. */
  world: World
  /** The frame of its order cards, if it has one of its own: a picture in `ui/mergeItem/taskItem`. */
  orderFrame?: string
  /** The pictures of its items. */
  things: Pictures
}
