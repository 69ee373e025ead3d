import { animals } from '../../drawings/town/animals'
import { cloud } from '../../drawings/town/clouds'
import { cottage } from '../../drawings/town/houses'
import { things } from '../../drawings/town/things'
import { drawn, type Pictures } from '../../kit/draw'

/** Parts of the town that other screens show, too. */
export const pictures: Pictures = {
  'town/house': drawn(cottage('red').front.after).within(190),
  'town/sailboat': drawn(things.sailboat().after).within(190),
  'town/duck': drawn(animals.duck.poses.swim()).within(64),
  'town/cloud': drawn(cloud(360, 170, 2)).detailed(1),
}
