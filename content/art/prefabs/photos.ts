import { festivals } from '../../festivals/all'
import { developed, type Photo, photoIdsOf } from '../../festivals/kit/album'
import { drawn, type Pictures } from '../../kit/draw'

const photos = festivals.flatMap(({ album }) =>
  album ? album.photos.map((photo, index): [number, Photo] => [photoIdsOf(album)[index]!, photo]) : [],
)

/** The photos of the album by their ids. Each is loaded on its own, when the player opens it. */
export const pictures: Pictures = Object.fromEntries(
  photos
    .sort(([one], [other]) => one - other)
    .map(([id, photo]) => {
      const path = `prefabs/photo/photo${id}`
      return [path, drawn(developed(photo)).detailed(1.4).inSheetsOf(path)]
    }),
)
