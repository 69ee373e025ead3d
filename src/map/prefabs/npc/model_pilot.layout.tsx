import { Walker } from '../../people/Walker'
import { NpcId } from '../../people/who'

export default () => <Walker id={NpcId.Pilot} />
