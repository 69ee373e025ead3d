import { picturesOf } from '../../../tools/maps/pictures'
import { scene } from '../../maps/town'

export const pictures = picturesOf(scene)
