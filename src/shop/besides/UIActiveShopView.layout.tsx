import type { ComponentType } from '../../engine/Component'
import type { Children } from '../../engine/jsx/elements'
import { TouchBlocker } from '../../engine/widgets/TouchBlocker'
import { ink } from '../../framework/widgets/look'
import { Reward } from '../../rewards/RewardIcon'
import { PointGoods } from './PointGoods'
import { PointTier } from './PointTier'
import { UIActiveShopView } from './UIActiveShopView'

const [width, height] = [698, 1060]
export const shelfWidth = 654

const Goods = () => (
  <node component={PointGoods}>
    <sprite frame="ui/common/card" width={194} height={226} />
    <Reward ref="reward" size={108} onTile y={30} />
    <button
      ref="btn"
      look="orange"
      icon="atlas:ui/mergeItem/IntegralXp/206"
      y={-76}
      width={158}
      height={66}
      onClick="buyButtonClick"
    >
      <sprite nodeRef="dot" frame="ui/common/badge" x={74} y={26} width={26} height={26} />
    </button>
    <sprite ref="sold" frame="ui/common/btn_grey" y={-76} width={158} height={66}>
      <label ref="soldWord" y={2} size={26} color={ink} />
    </sprite>
  </node>
)

const Tier = ({ board }: { board: Children }) => (
  <node component={PointTier} width={shelfWidth}>
    {board}
    <sprite nodeRef="cover" frame="prefabs:pointShop/cover" width={shelfWidth} component={TouchBlocker}>
      <node nodeRef="lock">
        <sprite frame="prefabs:offers/lock" x={-170} />
        <label text="购买完上一层后解锁" x={24} size={32} outline={0x4a2410} outlineWidth={3} />
      </node>
    </sprite>
    <sprite nodeRef="banner" frame="ui/common/label_blue" width={300} height={56}>
      <label ref="title" y={2} size={28} maxWidth={270} shadow={0x2a74b4} />
    </sprite>
  </node>
)

interface ShopProps {
  window: ComponentType<UIActiveShopView>
  /** Behind the goods of a tier. */
  board: Children
  /** Behind the window. */
  children: Children
}

export const PointShop = ({ window, board, children }: ShopProps) => (
  <node component={window}>
    {children}
    <node name="uiNode">
      <sprite frame="prefabs:pointShop/beam" y={512} />
      <sprite frame="prefabs:pointShop/painter" y={462} />
      <sprite frame="ui/common/paper" y={-184} width={width} height={height}>
        <blocker />
        <title ref="heading" text="积分商店" y={height / 2 - 6} />
        <sprite frame="ui/common/counter" x={-214} y={410} width={178} height={50}>
          <sprite ref="coin" x={-76} fit={70} />
          <counter ref="coinLabel" x={16} size={30} maxWidth={110} />
        </sprite>
        <label ref="scoreLabel" x={-24} y={410} size={24} maxWidth={180} color={ink} />
        <bar ref="progress" x={196} y={410} width={236} height={44}>
          <label ref="progressLabel" size={26} outline={ink} outlineWidth={3} />
        </bar>
        <scroll ref="list" y={-76} width={width - 30} height={868}>
          <node name="content" width={shelfWidth} />
        </scroll>
        <closeButton onClick="onCloseBtnClick" />
      </sprite>
    </node>
    <template ref="tier">
      <Tier board={board} />
    </template>
    <template ref="shopItem">
      <Goods />
    </template>
  </node>
)

export default () => (
  <PointShop
    window={UIActiveShopView}
    board={<sprite nodeRef="board" frame="ui/common/inset" width={shelfWidth} />}
  >
    <backdrop />
  </PointShop>
)
