import { PointShop, shelfWidth } from './UIActiveShopView.layout'
import { UIChrismasActiveShopView } from './UIChrismasActiveShopView'

const board = (
  <node nodeRef="board" width={shelfWidth}>
    <sprite name="frame" frame="ui/common/inset_small" width={shelfWidth / 2} scale={2} />
  </node>
)

export default () => (
  <PointShop window={UIChrismasActiveShopView} board={board}>
    <blocker width={750} height={1720} />
  </PointShop>
)
