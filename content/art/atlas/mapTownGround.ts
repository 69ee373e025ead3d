import { groundPictures } from '../../../tools/maps/pictures'
import { scene } from '../../maps/town'

export const pictures = groundPictures(scene)
