import { picturesOf } from '../../kit/map/pictures'
import { scene } from '../../maps/sky'

export const pictures = picturesOf(scene)
