import { drawn, type Pictures } from '../../../tools/content/draw'
import { chimes } from '../../drawings/offers'
import { bust } from '../../drawings/people'
import { people } from '../portraits'

/** Whoever sells for points of an activity stands under this beam. */
export const pictures: Pictures = {
  'pointShop/beam': drawn(chimes()),
  'pointShop/painter': drawn(bust(people.painter, 'laugh')).scaled(0.62),
}
