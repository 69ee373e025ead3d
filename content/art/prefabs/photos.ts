import { photos } from '../../drawings/photos'
import { photoNames } from '../../festivals/album'
import { drawn, type Pictures } from '../../kit/draw'

/** The photos of the album by their ids. Each comes alone, as the player opens it. */
export const pictures: Pictures = Object.fromEntries(
  photoNames.map((name, index) => {
    const path = `prefabs/photo/photo${index + 1}`
    return [path, drawn(photos[name].svg()).detailed(1.4).beside(path)]
  }),
)
