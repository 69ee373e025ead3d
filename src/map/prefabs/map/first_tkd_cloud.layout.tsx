import { CloudMove, cloudSetting } from '../../scene/CloudMove'
import { HelicopterBody } from './helicopter_body.layout'

const art = (name: string) => `atlas:map/flight/${name}`
/** Larger than any screen. */
const all = { width: 770, height: 1720 }
const wind = { speed: { x: 26, y: 0 }, mapSize: { width: 760, height: 1700 } }

/** On the way: the islands come nearer, and the helicopter flies in from the right. */
export default () => (
  <node>
    <blocker {...all} />
    <sprite name="sky" frame={art('sky')} {...all} />
    <sprite name="sun" frame={art('sun')} x={-236} y={414} />
    <node component={cloudSetting} with={wind}>
      <sprite name="cloud1" frame={art('far0')} x={-250} y={560} component={CloudMove} />
      <sprite name="cloud2" frame={art('far1')} x={270} y={640} component={CloudMove} />
      <sprite name="cloud3" frame={art('far2')} x={70} y={390} component={CloudMove} />
    </node>
    <sprite name="island" frame={art('island')} x={-20} y={150} scale={0.5} />
    <node component={cloudSetting} with={{ ...wind, speed: { x: 60, y: 0 } }}>
      <sprite name="cloud4" frame={art('middle0')} x={-280} y={-170} component={CloudMove} />
      <sprite name="cloud5" frame={art('middle1')} x={250} y={-260} component={CloudMove} />
    </node>
    <node name="helicopterRoot" x={760} y={-400}>
      <node name="helicopterY">
        <node name="helicopter" scale={1.5}>
          <HelicopterBody />
        </node>
      </node>
    </node>
    <node component={cloudSetting} with={{ ...wind, speed: { x: 110, y: 0 } }}>
      <sprite name="cloud6" frame={art('near0')} x={-260} y={-640} component={CloudMove} />
      <sprite name="cloud7" frame={art('near1')} x={330} y={-700} component={CloudMove} />
      <sprite name="cloud8" frame={art('near2')} x={20} y={-800} component={CloudMove} />
    </node>
    {/* Over the lower edge of the sky, which passes by as the islands come into sight. */}
    <sprite frame={art('near0')} x={-290} y={-900} />
    <sprite frame={art('near1')} x={290} y={-910} />
    <sprite frame={art('near2')} x={10} y={-920} />
    <sprite name="mask" frame={art('haze')} {...all} opacity={0} />
  </node>
)
