import { UITipView } from './UITipView'

export default () => (
  <node component={UITipView}>
    <sprite nodeRef="bgImage" frame="ui/common/toast" />
    <label ref="msgLabel" size={32} maxWidth={560} />
  </node>
)
