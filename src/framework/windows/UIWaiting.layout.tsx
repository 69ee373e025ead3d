import { Spin } from '../widgets/Spin'

/** Takes all touches; its first child shows that something is under way. */
export default () => (
  <blocker width={750} height={1700}>
    <node active={false}>
      <sprite frame="ui/common/toast" width={190} height={190} opacity={170} />
      <sprite frame="ui/common/spinner" component={Spin} />
    </node>
  </blocker>
)
