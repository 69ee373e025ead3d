const art = (name: string) => `atlas:map/flight/${name}`
const clouds: [name: string, x: number, y: number][] = [
  ['middle0', -230, 760],
  ['middle1', 240, 640],
  ['middle2', -40, 500],
  ['near0', -280, 330],
  ['near1', 270, 210],
  ['near2', -30, 60],
  ['near0', 250, -130],
  ['near1', -260, -200],
  ['near2', 30, -420],
  ['near0', -250, -560],
  ['near1', 260, -640],
]

/** Clouds that close below somebody who flies away. */
export default () => (
  <node>
    <sprite name="haze" frame={art('haze')} width={770} height={1720} opacity={0} />
    <node name="clouds" y={-1700}>
      {clouds.map(([name, x, y]) => (
        <sprite frame={art(name)} x={x} y={y} />
      ))}
    </node>
  </node>
)
