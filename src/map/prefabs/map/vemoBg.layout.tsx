import { MapSprite } from '../../scene/MapSprite'

const side = 4250
const tiles = 8
/** They overlap a little: no line may show between them. */
const overlap = 2
const tile = side / tiles

const around = Array.from({ length: tiles + 2 }, (_, index) => index - 1)
const places = around.flatMap(row => around.map(column => [column, row] as const))
const isOnMap = (index: number) => index >= 0 && index < tiles
const nearest = (index: number) => Math.min(Math.max(index, 0), tiles - 1)

const sides = [-1, 0, 1]
const wholes = sides.flatMap(row => sides.map(column => [column, row] as const))

/**
 * The ground of the town. Beyond its edges the outermost tiles are seen once more, as in a mirror, and forest behind.
 * Below lies all of it in one soft picture: nothing stands in the air until the tiles come.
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
      />
    ))}
    {places.map(([column, row]) => {
      const [isMirrored, isTurned] = [!isOnMap(column), row >= tiles]
      const name = row < 0 ? 'forest' : `1_${nearest(column)}_${nearest(row)}`
      const [scaleX, scaleY] = [isMirrored ? -1 : 1, isTurned ? -1 : 1]
      const [width, height] = [tile + overlap, row < 0 ? tile : tile + overlap]
      // Around its middle it comes into view equally early from everywhere.
      return (
        <node
          x={((column + (isMirrored ? 1 : 0)) / tiles - 0.5) * side + (scaleX * width) / 2}
          y={(0.5 - (row + (isTurned ? 1 : 0)) / tiles) * side - (scaleY * height) / 2}
          scaleX={scaleX}
          scaleY={scaleY}
          width={width}
          height={height}
          component={MapSprite}
          with={{ sfUuid: `map/ground/${name}` }}
        />
      )
    })}
  </node>
)
