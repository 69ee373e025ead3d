import { coinItem } from './coinItem'

export default () => (
  <node component={coinItem}>
    <sprite nodeRef="face" frame="ui/award/coin" width={52} />
  </node>
)
