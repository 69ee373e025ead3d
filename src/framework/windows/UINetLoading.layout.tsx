import { UINetLoading } from './UINetLoading'

export default () => (
  <node component={UINetLoading}>
    <blocker />
    <sprite frame="ui/common/toast" width={190} height={190} opacity={170} />
    <sprite ref="m_loadingIcon" frame="ui/common/spinner" />
  </node>
)
