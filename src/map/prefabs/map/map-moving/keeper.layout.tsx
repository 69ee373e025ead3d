import { Greeter } from '../../../scene/Greeter'

const art = 'atlas:map/flight/keeper'
/** He is drawn larger than those who walk there. */
const life = 0.68

/** Looks after the landing place above the clouds. */
export default () => (
  <node width={130} height={220} component={Greeter} with={{ art }}>
    <sprite ref="figure" frame={`${art}0`} anchorY={0} scale={life} />
    <sprite nodeRef="bubble" frame="atlas:people/bubble" y={146} width={250} height={66} anchorY={0}>
      <sprite frame="atlas:people/bubbleTip" y={-5} />
      <label text="你们好，欢迎上来！" y={31} width={226} size={24} color={0x6b3f1d} />
    </sprite>
  </node>
)
