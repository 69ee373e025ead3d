import { photos } from '../../drawings/photos'
import { festivals } from '../../festivals/all'
import { photoIdsOf } from '../../festivals/kit/album'
import { drawn, type Pictures } from '../../kit/draw'

const names = festivals.flatMap(({ album }) =>
  album ? album.photos.map(([name], place) => [photoIdsOf(album)[place]!, name] as const) : [],
)

/** The photos of the album by their ids. Each comes alone, as the player opens it. */
export const pictures: Pictures = Object.fromEntries(
  names
    .sort(([one], [other]) => one - other)
    .map(([id, name]) => {
      const path = `prefabs/photo/photo${id}`
      return [path, drawn(photos[name].svg()).detailed(1.4).beside(path)]
    }),
)
