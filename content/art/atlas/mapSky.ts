import { picturesOf } from '../../../tools/maps/pictures'
import { scene } from '../../maps/sky'

export const pictures = picturesOf(scene)
