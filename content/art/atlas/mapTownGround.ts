import { forestPicture, groundPictures } from '../../kit/map/pictures'
import { scene } from '../../maps/town'

export const pictures = { ...groundPictures(scene), 'map/ground/forest': forestPicture(scene) }
