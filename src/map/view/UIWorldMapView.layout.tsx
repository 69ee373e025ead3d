import { Edges } from '../../engine/widgets/Edges'
import { edges } from '../../framework/widgets/look'
import { HelicopterBody } from '../prefabs/map/helicopter_body.layout'
import { UIWorldMapView } from './UIWorldMapView'
import { WorldMapItem } from './WorldMapItem'

const art = (name: string) => `prefabs:worldMap/${name}`
const page = { width: 750, height: 1700 }

interface WorldArea {
  name: string
  x: number
  y: number
}
/** The areas by their ids: five by the sea, the landing place, and the others above the clouds. */
const areas: WorldArea[] = [
  { name: '帆船旅店', x: -147, y: -655 },
  { name: '樱花亭', x: 175, y: -570 },
  { name: '花店', x: -175, y: -359 },
  { name: '我的小家', x: 175, y: -330 },
  { name: '甜品屋', x: -175, y: -82 },
  { name: '停机坪', x: 175, y: -53 },
  { name: '云朵小屋', x: -175, y: 208 },
  { name: '星星礼品店', x: 173, y: 194 },
  { name: '观星殿堂', x: -173, y: 478 },
  { name: '传送门', x: 171, y: 511 },
]
const firstAbove = 7

const Area = ({ id, name, x, y }: WorldArea & { id: number }) => (
  <node component={WorldMapItem} with={{ id }} x={x} y={y}>
    <progress
      ref="frame_jindutiao_small1"
      frame="ui/common/bar_track"
      y={-106}
      width={158}
      height={34}
      inset={4}
    >
      <sprite name="bar" ref="frame_jindutiao_small2" frame="ui/common/bar_fill" />
      <label
        ref="precentFont"
        text="0 / 0"
        y={1}
        width={130}
        height={32}
        size={23}
        outline={0x5a3214}
        outlineWidth={3}
      />
      <tap width={158} height={60} onClick="tryGetAward" />
    </progress>
    {/* Ends below the name: the whole item would also cover the bar. */}
    <tap y={23} width={270} height={224} onClick="onClick">
      <sprite name="frame" frame={art(id < firstAbove ? 'meadow' : 'puff')} y={43} scale={0.9} />
      <sprite nodeRef="img" frame={art(`area${id}`)} y={43} scale={0.9} />
      <sprite nodeRef="img_suoi" frame="ui/common/lock" y={31} width={80} />
      <sprite ref="plate" frame="ui/common/label_orange" y={-91} width={name.length * 28 + 44} height={42}>
        <label text={name} y={1} size={26} shadow={edges.orange} shadowDrop={2} />
      </sprite>
    </tap>
    <sprite nodeRef="shine" frame={art('shine')} x={92} y={-88} active={false} />
    <tap x={92} y={-88} width={84} height={84} onClick="tryGetAward">
      <sprite nodeRef="img_liwu" frame={art('gift')} />
    </tap>
  </node>
)

export default () => (
  <node component={UIWorldMapView}>
    <blocker {...page} />
    <scroll
      nodeRef="scrollView"
      hasBar={false}
      component={Edges}
      with={{ left: 0, right: 0, top: 0, bottom: 0 }}
    >
      <node nodeRef="content" {...page}>
        {/* Lists hang from their upper edge. */}
        <node y={-page.height / 2}>
          <sprite frame={art('world')} />
          <node nodeRef="mapAreasNode">
            {areas.map((area, index) => (
              <Area id={index + 1} {...area} />
            ))}
          </node>
          <node nodeRef="helicopter">
            <node name="helicopter" scale={0.45}>
              <HelicopterBody />
            </node>
          </node>
        </node>
      </node>
    </scroll>
    <edges nodeRef="title" top={18} height={0}>
      <title text="世界地图" y={-50} />
    </edges>
    <edges left={40} bottom={40} width={94} height={94}>
      <tap name="backButton" frame="ui/common/btn_back" width={94} onClick="backMap" />
    </edges>
  </node>
)
