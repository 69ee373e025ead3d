import { forestPicture, groundOverview, groundPictures } from '../../kit/map/pictures'
import { scene } from '../../maps/town'

export const pictures = {
  ...groundPictures(scene),
  'map/ground/forest': forestPicture(scene),
  'map/ground/overview': groundOverview(scene),
}
