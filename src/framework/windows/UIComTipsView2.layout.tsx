import { ink } from '../widgets/look'
import { ComTips } from './ComTips'

const missing = ['atlas:merge/shop/item_zuanshi2', 'atlas:merge/shop/item_jinbi3']

export default () => (
  <ComTips height={430} look="orange" ok="前往" spriteFrames={missing}>
    <sprite ref="iconType" fit={140} x={-168} y={45} />
    <label ref="m_desc" size={36} lineHeight={50} color={ink} y={45} maxWidth={530} />
  </ComTips>
)
