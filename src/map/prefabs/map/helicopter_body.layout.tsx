import { Helicopter } from '../../scene/Helicopter'

/** Drawings are larger than the helicopter is on the map; the ground is between its skids. */
const size = { width: 810 * 0.46, height: 430 * 0.46, anchorX: 340 / 810, anchorY: 20 / 430 }
const art = (part: string) => `atlas:map/helicopter/${part}`
const looks = { winsA: art('blurA'), winsB: art('blurB'), empty: art('body'), manned: art('manned') }

export const HelicopterBody = () => (
  <node name="helicopter_body" component={Helicopter} with={looks}>
    <sprite ref="body" frame={art('body')} {...size} />
    <sprite nodeRef="helicopter_wins1" frame={art('rotorAtRest')} {...size} />
    <sprite nodeRef="helicopter_wins2" frame={art('rotorSlow')} {...size} active={false} />
    <sprite nodeRef="helicopter_wins3" frame={art('rotorFast')} {...size} active={false} />
    <sprite nodeRef="helicopter_wins_Ani" frame={art('blurA')} {...size} active={false} />
  </node>
)

export default () => <HelicopterBody />
