import { groundMargin } from '../../../world/mapMargins'
import { CloudMove, cloudSetting } from '../../scene/CloudMove'

const side = 4250 + 2 * groundMargin
const clouds: [x: number, y: number][] = [
  [-1700, 1410],
  [330, 1560],
  [1830, 1750],
  [-2040, 560],
  [2030, 760],
  [-1120, 1180],
  [520, 1080],
  [1700, 1060],
]

/** The sky behind the islands. */
export default () => (
  <node>
    {/* The sky goes on beyond the map, for when the view is thrown far past an edge. */}
    {[-1, 0, 1].map(row => (
      <sprite frame="atlas:map/sky/air" y={row * side} width={side} height={side} scaleY={row ? -1 : 1} />
    ))}
    <sprite frame="atlas:map/sky/moon" x={-1505} y={1565} />
    <node component={cloudSetting} with={{ speed: { x: 6, y: 0 }, mapSize: { width: side, height: side } }}>
      {clouds.map(([x, y], index) => (
        <sprite frame={`atlas:map/sky/far${index}`} x={x} y={y} opacity={216} component={CloudMove} />
      ))}
    </node>
  </node>
)
