import { CloudMove, cloudSetting } from '../../scene/CloudMove'

const side = 4250
const clouds: [x: number, y: number][] = [
  [-1560, -1720],
  [-1940, -1700],
  [-1560, -2060],
  [-700, -2160],
  [160, -2100],
  [1150, -2040],
  [1960, -2010],
  [1750, -1230],
  [-2040, 210],
  [-1110, -1140],
  [2010, -420],
  [-2050, -740],
]

/** Clouds in front of the islands. */
export default () => (
  <node component={cloudSetting} with={{ speed: { x: 0, y: 0 }, mapSize: { width: side, height: side } }}>
    {clouds.map(([x, y], index) => (
      <sprite frame={`atlas:map/sky/near${index}`} x={x} y={y} component={CloudMove} />
    ))}
  </node>
)
