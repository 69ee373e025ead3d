import { Edges } from '../../engine/widgets/Edges'
import { TouchBlocker } from '../../engine/widgets/TouchBlocker'
import { Shelf } from './shelves'
import { UINewShopPanelView } from './UINewShopPanelView'

const art = (name: string) => `prefabs:shop/${name}`

const Post = (side: { left: number } | { right: number }) => (
  <sprite
    frame="ui/common/white"
    width={14}
    color={0xc07d46}
    component={Edges}
    with={{ ...side, top: 0, bottom: 24 }}
  />
)

export default () => (
  <node component={UINewShopPanelView}>
    <backdrop />
    <tap width={750} height={1720} onClick="onCloseClick" />
    <node name="uiNode">
      <node nodeRef="front">
        <sprite
          name="paper"
          frame={art('front')}
          width={652}
          height={1330}
          anchorY={1}
          component={TouchBlocker}
        >
          <Post left={-12} />
          <Post right={-12} />
        </sprite>
        <scroll ref="list" y={-60} width={640} height={1256} anchorY={1}>
          <node name="content" />
        </scroll>
        <node nodeRef="foot">
          <sprite frame={art('flowers')} x={-318} y={74} />
          <sprite frame={art('cat')} x={318} y={66} />
        </node>
        <sprite frame={art('awning')} y={-18} />
        <sprite frame={art('parrot')} x={219} y={64} />
        <title text="商 店" y={30} />
      </node>
      <tap nodeRef="btnClose" frame="ui/common/btn_close" x={319} width={80} onClick="onCloseClick" />
    </node>
    <template ref="bagItem">
      <Shelf />
    </template>
  </node>
)
