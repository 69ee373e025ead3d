import { MapSprite } from '../../scene/MapSprite'

const side = 4250
const tiles = 8
/** They overlap a little: no line may show between them. */
const tile = side / tiles + 2

type Tile = readonly [column: number, row: number]
/** All tiles between two columns and two rows. */
const from = ([left, top]: Tile, [right, bottom]: Tile): Tile[] =>
  Array.from({ length: bottom - top + 1 }, (_, row) => row + top).flatMap(row =>
    Array.from({ length: right - left + 1 }, (_, column) => [column + left, row] as const),
  )
/** The forest reaches so far that nobody can pull the view to its end. */
const allTiles = [...from([-3, -5], [tiles + 2, -1]), ...from([-1, 0], [tiles, tiles])]
const wholes = from([-1, -1], [1, 1])
/** Makes the lawn as green as the forest. */
const shade = 0x8dc295

const isOnMap = (index: number) => index >= 0 && index < tiles
const nearest = (index: number) => Math.min(Math.max(index, 0), tiles - 1)

/**
 * The ground of the town. Beyond its edges the outermost tiles are mirrored, and then comes forest. One soft
 * picture lies below it all, so that things don't hang in the air before the tiles come.
 */
export default () => (
  <node>
    {wholes.map(([column, row]) => (
      <sprite
        frame="atlas:map/ground/overview"
        x={column * side}
        y={row * side}
        width={side}
        height={side}
        scaleX={column ? -1 : 1}
        scaleY={row ? -1 : 1}
        color={row > 0 ? shade : 0xffffff}
      />
    ))}
    {allTiles.map(([column, row]) => {
      const [isMirrored, isTurned] = [!isOnMap(column), row >= tiles]
      const name = row < 0 ? 'forest' : `1_${nearest(column)}_${nearest(row)}`
      const [scaleX, scaleY] = [isMirrored ? -1 : 1, isTurned ? -1 : 1]
      // Placed by its middle, a tile comes into view equally early from every side.
      return (
        <node
          x={((column + (isMirrored ? 1 : 0)) / tiles - 0.5) * side + (scaleX * tile) / 2}
          y={(0.5 - (row + (isTurned ? 1 : 0)) / tiles) * side - (scaleY * tile) / 2}
          scaleX={scaleX}
          scaleY={scaleY}
          width={tile}
          height={tile}
          component={MapSprite}
          with={{ sfUuid: `map/ground/${name}` }}
        />
      )
    })}
  </node>
)
