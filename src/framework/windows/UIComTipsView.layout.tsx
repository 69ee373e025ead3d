import { ink } from '../widgets/look'
import { ComTips } from './ComTips'

export default () => (
  <ComTips height={450} look="green" ok="确 认">
    <layout type="column" spacing={14} y={45}>
      <sprite ref="icon" fit={120} active={false} />
      <richtext ref="m_desc2" size={36} lineHeight={48} color={ink} maxWidth={530} />
    </layout>
  </ComTips>
)
