import type { ComponentType } from '../../engine/Component'
import type { NodeProps } from '../../engine/jsx/elements'
import { Edges } from '../../engine/widgets/Edges'
import { TouchBlocker } from '../../engine/widgets/TouchBlocker'
import { ShelfList } from './ShelfList'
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

/** The shelves of a window, which calls them `list`. */
export const Shelves = (props: NodeProps) => (
  <node ref="list" width={640} anchorY={1} component={ShelfList} {...props}>
    <node name="content" />
    <template ref="bagItem">
      <Shelf />
    </template>
  </node>
)

/** A shop: its shelves hang down from an awning. */
export const Stall = ({ window, title }: { window: ComponentType; title: string }) => (
  <node component={window}>
    <backdrop />
    <deliberateTap width={750} height={1720} onClick="onCloseClick" />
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
        <Shelves y={-60} height={1256} />
        <node nodeRef="foot">
          <sprite frame={art('flowers')} x={-318} y={74} />
          <sprite frame={art('cat')} x={318} y={66} />
        </node>
        <sprite frame={art('awning')} y={-18} />
        <sprite frame={art('parrot')} x={219} y={64} />
        <title text={title} y={30} />
      </node>
      <tap nodeRef="btnClose" frame="ui/common/btn_close" x={319} width={80} onClick="onCloseClick" />
    </node>
  </node>
)

export default () => <Stall window={UINewShopPanelView} title="商 店" />
