import { air, farClouds, moon, nearClouds } from '../../drawings/town/sky'
import { drawn, type Pictures } from '../../kit/draw'

/** The sky around the islands. */
export const pictures: Pictures = {
  'map/sky/air': drawn(air()).detailed(0.25),
  'map/sky/moon': drawn(moon()).detailed(0.6),
  ...Object.fromEntries(
    farClouds().map((cloud, index) => [`map/sky/far${index}`, drawn(cloud).detailed(0.5)]),
  ),
  ...Object.fromEntries(
    nearClouds().map((cloud, index) => [`map/sky/near${index}`, drawn(cloud).detailed(0.6)]),
  ),
}
