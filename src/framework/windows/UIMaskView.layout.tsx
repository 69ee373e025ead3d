import { UIMaskView } from './UIMaskView'

export default () => (
  <node component={UIMaskView}>
    <blocker nodeRef="mask" active={false} />
    <edges left={0} bottom={0} width={160} height={60}>
      <label ref="drawCall" size={28} outline={0x6b3f1d} active={false} />
    </edges>
  </node>
)
