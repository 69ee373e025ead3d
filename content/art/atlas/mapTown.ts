import { picturesOf } from '../../kit/map/pictures'
import { scene } from '../../maps/town'

export const pictures = picturesOf(scene)
