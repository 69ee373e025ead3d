import { coinItem } from './coinItem'

export default () => (
  <node component={coinItem}>
    <sprite nodeRef="face" frame="ui/common/icon_coin" width={52} />
  </node>
)
