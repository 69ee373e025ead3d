import { Edges } from '../../engine/widgets/Edges'
import { DCList } from '../../framework/list/DCList'
import { edges, ink } from '../../framework/widgets/look'
import { AtlasDCItem, columns } from './AtlasDCItem'
import { BookTitle } from './BookTitle'
import { UIAtlasView } from './UIAtlasView'

const art = (name: string) => `prefabs:book/${name}`
const cell = 142

const Cell = () => (
  <node component={AtlasDCItem} width={164} height={166}>
    <sprite ref="tile" frame={art('tile_0')} width={cell} height={cell} />
    <sprite nodeRef="bgHui" frame={art('found')} width={cell} height={cell} />
    <sprite nodeRef="wenHaoImg" frame={art('unknown')} width={cell} height={cell} />
    <sprite ref="nextImg" frame={art('next')} x={82} />
    <node>
      <sprite ref="iconImg" fit={[116, 100]} />
    </node>
    <sprite nodeRef="btnGreen" frame="ui/common/btn_green" y={-51} width={136} height={58} />
    <label nodeRef="labelGet" text="领取" x={-18} y={-50} size={27} shadow={edges.green} shadowDrop={2} />
    <sprite nodeRef="iconZuanShi" frame="ui/common/icon_diamond" x={32} y={-50} width={36} />
    <tap nodeRef="btnGet" width={cell} height={160} onClick="onBtnClickGet" />
  </node>
)

const Title = () => (
  <node component={BookTitle} width={656} height={98}>
    <sprite frame={art('dots')} y={-6} />
    <sprite ref="plate" frame="ui/common/label_orange" y={-6} width={276} height={60} />
    <node y={-4}>
      <sprite ref="sign" width={42} height={42} />
      <label ref="title" size={32} maxWidth={190} shadow={0xa8501a} shadowDrop={2} />
    </node>
  </node>
)

const Page = () => (
  <scroll
    ref="lists"
    x={-8}
    width={668}
    height={1200}
    component={DCList}
    with={{
      NumberOfCols: columns,
      isUsingGroupTitle: true,
      itemRenderEvent: 'onDCListRender',
      titleRenderEvent: 'onTitleRender',
    }}
  >
    <node name="content" />
    <template ref="tmpPrefab">
      <Cell />
    </template>
    <template ref="groupTitlePrefab">
      <Title />
    </template>
  </scroll>
)

interface TabProps {
  page: number
  text: string
  icon: string
  x: number
}

const Tab = ({ page, text, icon, x }: TabProps) => (
  <node nodeRef="tabs" x={x}>
    <node name="bg1">
      <tap frame={art('tab')} y={8} width={226} height={76} data={page} onClick="onTab">
        <sprite frame={icon} x={-60} width={44} />
        <label text={text} x={22} size={33} shadow={edges.orange} />
      </tap>
    </node>
    <node name="bg2">
      <sprite frame={art('tab_chosen')} width={226} height={134}>
        <sprite frame={icon} x={-54} y={17} width={52} />
        <label text={text} x={30} y={17} size={38} color={ink} />
      </sprite>
    </node>
  </node>
)

export default () => (
  <node component={UIAtlasView}>
    <backdrop />
    <blocker />
    <edges top={70} height={104}>
      <title text="图 鉴" />
      <tap frame="ui/common/btn_close" x={325} width={80} height={80} onClick="OnBtnClose" />
    </edges>
    <sprite frame={art('cover')} width={750} height={1352} component={Edges} with={{ top: 254, bottom: 18 }}>
      <edges top={-68} height={134}>
        <Tab page={0} text="道 具" icon={art('items')} x={-186} />
        <Tab page={1} text="活 动" icon={art('events')} x={54} />
      </edges>
      <Page />
      <Page />
      <sprite frame={art('fade')} width={668} height={60} component={Edges} with={{ bottom: 88 }} />
    </sprite>
  </node>
)
