import { Layout } from '../../engine/widgets/Layout'
import { edges, ink, white } from '../../framework/widgets/look'
import { Price } from './PriceButton'
import { pageWidth, UIShopBagItem } from './UIShopBagItem'
import { UIShopGroupItem } from './UIShopGroupItem'
import { UIShopItem } from './UIShopItem'

const outlined = { color: white, outline: ink, outlineWidth: 3 }
const quiet = 0x9a6a3c

/** Goods on a shelf. */
export const Goods = () => (
  <node component={UIShopItem} width={168} height={252}>
    <sprite frame="ui/common/card" width={168} height={252} />
    <label ref="title" y={103} width={154} height={32} size={24} color={ink} />
    <tap ref="normalBg" y={30} width={146} height={114} onClick="onItemClick">
      <sprite ref="itemSprite" fit={[124, 100]} />
      <label ref="itemNum" x={66} y={-42} anchorX={1} size={28} {...outlined} />
      <sprite nodeRef="info" frame="prefabs:shop/info" x={-60} y={42} width={28} />
      <sprite nodeRef="qiehuanBtn" frame="prefabs:shop/switch" x={56} y={40} width={32} />
    </tap>
    <sprite nodeRef="discountImg" frame="prefabs:shop/slip" x={62} y={59} width={80} height={66} angle={-6}>
      <label text="原价的" y={12} size={20} color={white} />
      <label ref="discount" y={-12} size={26} color={white} />
    </sprite>
    <richtext ref="left" y={-43} size={21} color={quiet} />
    <Price ref="btnBuy" y={-85} width={146} height={56} onClick="onBtnBuyClick" />
    <template ref="badge">
      <sprite frame="ui/common/badge" x={64} y={-60} width={42} height={42}>
        <label ref="surplusCount" size={26} shadow={edges.red} />
      </sprite>
    </template>
  </node>
)

/** One of the things in a group. */
export const Part = ({ width = 126 }: { width?: number }) => (
  <node component={UIShopItem} width={width} height={150}>
    <tap frame="ui/common/tile" y={16} width={width} height={118} onClick="onItemClick">
      <sprite ref="itemSprite" fit={[width - 22, 94]} />
      <label ref="itemNum" x={width / 2 - 8} y={-42} anchorX={1} size={28} {...outlined} />
      <sprite nodeRef="info" frame="prefabs:shop/info" x={12 - width / 2} y={46} width={26} />
      <sprite nodeRef="qiehuanBtn" frame="prefabs:shop/switch" x={width / 2 - 16} y={42} width={30} />
    </tap>
    <label ref="title" y={-62} width={width + 6} height={28} size={22} color={ink} />
  </node>
)

/** A group on its page. */
export const GroupPage = () => (
  <node component={UIShopGroupItem} width={pageWidth} height={286}>
    <sprite frame="prefabs:shop/rays" width={560} height={282} />
    <layout nodeRef="contentNode" type="row" spacing={11} y={54} />
    <template ref="prefab">
      <Part />
    </template>
    <node nodeRef="steps" x={-204} y={-46}>
      {[0, 1, 2].map(step => (
        <sprite frame="prefabs:shop/step" x={step * 62} />
      ))}
    </node>
    <label ref="labVedioNum" x={-232} y={-78} anchorX={0} size={25} color={ink} align="left" />
    <Price ref="btnBuy" x={138} y={-66} width={250} height={76} guard={0.3} onClick="OnBtnBuyGift" />
  </node>
)

/** A shelf, hanging down from its place. */
export const Shelf = () => (
  <node component={UIShopBagItem} width={580}>
    <sprite nodeRef="dikuang" frame="ui/common/card" width={580} height={349} anchorY={1} />
    <sprite
      nodeRef="titlePlate"
      frame="ui/common/label_red"
      x={-299}
      y={-19}
      anchorX={0}
      height={62}
      component={Layout}
      with={{ padding: 10, spacing: 11 }}
    >
      <sprite frame="prefabs:shop/disc" width={50}>
        <sprite ref="titleSign" width={40} />
      </sprite>
      <label ref="title" size={33} color={white} shadow={edges.red} />
      <node width={2} />
    </sprite>
    <layout type="row" spacing={8} x={262} y={-28} anchorX={1}>
      <sprite nodeRef="clock" frame="prefabs:shop/clock" width={30} />
      <richtext ref="refTime" size={22} color={0x8a5a30} />
    </layout>
    <node nodeRef="content1" />
    <scroll ref="pages" horizontal vertical={false} y={-196} width={pageWidth} height={286}>
      <node name="content" height={286} />
    </scroll>
    <layout nodeRef="dots" type="row" spacing={10} y={-326}>
      {Array.from({ length: 10 }, () => (
        <sprite frame="prefabs:shop/dot" />
      ))}
    </layout>
    <node nodeRef="btnRef">
      <label text="换一批" x={-237} size={24} color={0x8a5a30} />
      <button
        nodeRef="freeBtn"
        look="green"
        text="免费刷新"
        icon="atlas:common/adIcon"
        x={-78}
        width={223}
        height={62}
        guard={0.3}
        onClick="OnBtnRefFree"
      />
      <button
        nodeRef="diamondBtn"
        look="blue"
        text="20 刷新"
        icon="ui/common/icon_diamond"
        x={159}
        width={223}
        height={62}
        onClick="OnBtnRefDiamond"
      />
    </node>
    <template ref="shopItem">
      <Goods />
    </template>
    <template ref="groupItem">
      <GroupPage />
    </template>
  </node>
)
