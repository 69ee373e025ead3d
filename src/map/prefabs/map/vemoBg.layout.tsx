import { MapSprite } from '../../scene/MapSprite'

const side = 4250
const tiles = 8
/** They overlap a little: no line may show between them. */
const tile = side / tiles + 2

/** The ground of the town. */
export default () => (
  <node>
    {Array.from({ length: tiles ** 2 }, (_, index) => {
      const [column, row] = [index % tiles, Math.floor(index / tiles)]
      return (
        <node
          x={(column / tiles - 0.5) * side}
          y={(0.5 - row / tiles) * side}
          anchorX={0}
          anchorY={1}
          width={tile}
          height={tile}
          component={MapSprite}
          with={{ sfUuid: `map/ground/1_${column}_${row}` }}
        />
      )
    })}
  </node>
)
