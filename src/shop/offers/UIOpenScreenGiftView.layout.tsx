import { TouchBlocker } from '../../engine/widgets/TouchBlocker'
import { ink, white } from '../../framework/widgets/look'
import { Price } from '../panel/PriceButton'
import { Part } from '../panel/shelves'
import { Card } from './Card'
import { ShopGroupTemp } from './ShopGroupTemp'
import { UIOpenScreenGiftView } from './UIOpenScreenGiftView'

const quiet = 0x9a6a3c

/** A group with its price beside it. */
const Group = () => (
  <node component={ShopGroupTemp} width={610} height={246}>
    <sprite frame="ui/common/card" width={610} height={246} />
    <sprite frame="ui/common/inset_small" x={-82} y={-22} width={422} height={174} />
    <label
      ref="title"
      x={-286}
      y={92}
      anchorX={0}
      width={330}
      height={36}
      size={28}
      color={ink}
      align="left"
    />
    <layout type="row" spacing={6} x={286} y={92} anchorX={1}>
      <sprite frame="prefabs:shop/clock" width={26} />
      <richtext ref="time" size={22} color={0xd0521f} />
    </layout>
    <layout nodeRef="contentNode" type="row" spacing={6} x={-82} y={-30} />
    <template ref="prefab">
      <Part width={98} />
    </template>
    <node x={212} y={44}>
      <label ref="discountPrice" size={24} color={quiet} />
      <sprite frame="ui/common/white" width={64} height={3} color={0xe0452a} angle={4} />
    </node>
    <Price ref="btnBuy" x={212} y={-14} width={162} height={72} guard={0.3} onClick="OnBtnBuyGift" />
    <label ref="surplusShopNums" x={212} y={-72} width={170} height={28} size={21} color={quiet} />
    <sprite nodeRef="discount" frame="prefabs:shop/slip" x={36} y={90} width={116} height={46} angle={-4}>
      <label ref="zhekouLabel" width={100} height={32} size={22} color={white} />
    </sprite>
  </node>
)

export default () => (
  <node component={UIOpenScreenGiftView}>
    <node nodeRef="mask">
      <backdrop />
      <deliberateTap width={750} height={1720} onClick="OnCloseBtnClicked" />
    </node>
    <node name="uiNode">
      <node nodeRef="frame">
        <sprite ref="bg" y={130} />
        <sprite
          nodeRef="paper"
          frame="ui/common/paper"
          width={670}
          height={900}
          anchorY={1}
          component={TouchBlocker}
        />
        <title text="好货上门" y={-4} height={96} />
        <tap
          name="closeBtn"
          frame="ui/common/btn_close"
          x={316}
          y={-4}
          width={84}
          onClick="OnCloseBtnClicked"
        />
        <scroll ref="list" y={-80} width={640} height={760} anchorY={1}>
          <node name="content" />
        </scroll>
      </node>
      <Card ref="singleGroup" onClose="OnCloseBtnClicked" />
    </node>
    <template ref="item">
      <Group />
    </template>
  </node>
)
