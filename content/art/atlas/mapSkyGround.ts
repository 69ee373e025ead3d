import { groundPictures } from '../../kit/map/pictures'
import { scene } from '../../maps/sky'

export const pictures = groundPictures(scene)
