import { ink } from '../../framework/widgets/look'
import { Reward } from '../../rewards/RewardIcon'
import { loopShopItem } from './loopShopItem'
import { UILoopShopView } from './UILoopShopView'

const [width, height] = [750, 1440]

export default () => (
  <node component={UILoopShopView}>
    <backdrop />
    <node name="uiNode" y={-48} width={width} height={height}>
      <sprite frame="prefabs:loopShop/harbour">
        <blocker />
      </sprite>
      <label text="领完一箱，下一箱马上升上来！" y={550} size={31} outline={0x2a6fae} outlineWidth={3} />
      <clip width={704} height={1352} y={-18}>
        <node nodeRef="view" y={18} />
      </clip>
      <template ref="item">
        <node component={loopShopItem}>
          <sprite ref="crate" />
          <sprite ref="banner" y={142} width={252} height={62}>
            <label ref="bannerText" y={2} size={31} />
          </sprite>
          <Reward ref="rewards" size={104} onTile x={-96} y={26} countSize={34} />
          <Reward ref="rewards" size={104} onTile x={96} y={26} countSize={34} />
          <button
            ref="btn"
            look="green"
            y={-124}
            width={300}
            height={100}
            icon="atlas:common/adIcon"
            onClick="onPayClicked"
          >
            <sprite nodeRef="redNode" frame="ui/common/badge_news" x={134} y={42} width={40} height={40} />
          </button>
        </node>
      </template>
      <node nodeRef="emptyTip" y={60} active={false}>
        <sprite frame="ui/common/card" width={560} height={220} />
        <label text="商店补货中，请您下次再来！" y={30} size={34} color={ink} />
        <label ref="coolDown" y={-36} size={28} color={0xa5763f} />
      </node>
      <sprite frame="prefabs:loopShop/sea" />
      <sprite frame="prefabs:loopShop/parrot" x={-295} y={726} />
      <title text="连环好礼" y={686} />
      <node width={694} height={1396}>
        <closeButton onClick="onCloseBtnClicked" />
      </node>
    </node>
  </node>
)
