import { groundPictures } from '../../../tools/maps/pictures'
import { scene } from '../../maps/sky'

export const pictures = groundPictures(scene)
