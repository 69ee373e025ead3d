import { Card } from './Card'
import { UILevelGiftBagView } from './UILevelGiftBagView'

export default () => (
  <node component={UILevelGiftBagView}>
    <backdrop />
    <tap width={750} height={1720} onClick="onBtnClose" />
    <node name="uiNode">
      <Card ref="card" onClose="onBtnClose" />
    </node>
  </node>
)
