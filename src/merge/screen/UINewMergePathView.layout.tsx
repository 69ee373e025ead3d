import type { Children } from '../../engine/jsx/elements'
import { Edges } from '../../engine/widgets/Edges'
import { DCList } from '../../framework/list/DCList'
import { edges, ink, white } from '../../framework/widgets/look'
import { UINewMergePathView } from './UINewMergePathView'

const art = (name: string) => `atlas:merge/board/${name}`
const width = 640
/** Of a source or a drop. */
const tile = 118
const level = { width: 124, height: 162 }

interface SectionProps {
  text: string
  look: 'blue' | 'green' | 'orange'
  field: string
  height: number
  /** The field of the heading, if it changes. */
  heading?: string
  children: Children
}

const Heading = ({
  text,
  look,
  heading,
  y,
}: Omit<SectionProps, 'field' | 'height' | 'children'> & { y: number }) => (
  <sprite frame={`ui/common/label_${look}`} y={y} width={224} height={52}>
    <label ref={heading} text={text} width={200} height={44} size={29} shadow={edges[look]} shadowDrop={2} />
  </sprite>
)

/** A card with its heading on its upper edge. */
const Section = ({ field, height, children, ...heading }: SectionProps) => (
  <node nodeRef={field} width={width} height={height + 24}>
    <sprite frame="ui/common/card" y={-12} width={width + 12} height={height}>
      {children}
    </sprite>
    <Heading {...heading} y={height / 2 - 12} />
  </node>
)

/** One side of a recipe, or what comes of it. */
const Part = ({ n, x, children }: { n: number; x: number; children?: Children }) => (
  <sprite name={`pathTemp${n}`} frame={art('plate')} x={x} y={-20} width={120} height={120}>
    <sprite name="icon" fit={90} />
    {children}
  </sprite>
)

export default () => (
  <node
    component={UINewMergePathView}
    with={{ gainIcon: [art('shop'), 'atlas:ui/common/img_dengji', art('source_gift'), art('source_event')] }}
  >
    <backdrop />
    <sprite nodeRef="uiNode" frame="ui/common/paper" width={700} height={800}>
      <blocker />
      <node height={86} component={Edges} with={{ top: -35 }}>
        <title ref="title" text="" />
      </node>
      <closeButton ref="closeBtn" onClick="onCloseBtnClicked" />
      <layout nodeRef="body" type="column" spacing={14}>
        <sprite nodeRef="levels" frame="ui/common/inset" width={width + 8} height={200}>
          <scroll
            ref="pathScrollList"
            vertical={false}
            width={width}
            height={level.height}
            component={DCList}
            with={{ itemRenderEvent: 'onPathListRender' }}
          >
            <node name="content" />
            <template ref="tmpPrefab">
              <node {...level}>
                <tap name="bg" frame={art('plate')} y={14} width={108} height={108} />
                <sprite name="frame" frame="ui/common/card_ready" y={14} width={112} height={112} />
                <sprite name="icon" y={16} fit={[84, 84]} />
                <sprite name="lock" frame="ui/common/inset" y={14} width={108} height={108}>
                  <sprite frame="ui/common/lock" width={46} opacity={190} />
                </sprite>
                <sprite name="hasDrop" frame="atlas:merge/effect/bolt" x={40} y={-22} width={32} />
                <sprite name="tag" frame="ui/common/label_green" y={-44} width={56} height={36} />
                <label name="lv" y={-43} size={23} color={white} outline={ink} outlineWidth={2} />
                <sprite name="hasNext" frame={art('next')} x={level.width / 2} y={14} />
              </node>
            </template>
          </scroll>
        </sprite>
        <Section text="产 自" look="blue" field="gainSection" height={210}>
          <scroll
            ref="gainScrollList"
            horizontal
            vertical={false}
            width={width - 24}
            height={tile}
            component={DCList}
            with={{ itemRenderEvent: 'onGainListRender' }}
          >
            <node name="content" />
            <template ref="tmpPrefab">
              <node width={tile} height={tile}>
                <tap name="bg" frame={art('plate')} width={108} height={108} />
                <sprite name="icon" fit={[90, 90]} />
                <sprite name="btn_i" frame={art('info')} x={36} y={-36} width={30} />
              </node>
            </template>
          </scroll>
        </Section>
        <Section
          text="可能掉落"
          look="green"
          field="dropContainer"
          heading="dropHeading"
          height={2 * tile + 60}
        >
          <scroll
            ref="dropScrollList"
            width={width - 24}
            height={2 * tile + 8}
            component={DCList}
            with={{ itemRenderEvent: 'onDropListRender', NumberOfCols: 5 }}
          >
            <node name="content" />
            <template ref="tmpPrefab">
              <node width={tile} height={tile}>
                <tap name="bg" frame={art('plate')} width={108} height={108} />
                <sprite name="icon" fit={[90, 90]} />
              </node>
            </template>
          </scroll>
          <label ref="des" width={width - 100} height={2 * tile - 40} size={31} color={ink} />
        </Section>
        <node nodeRef="extraScrollView" width={width} height={214}>
          <sprite frame="ui/common/card" y={-12} width={width + 12} height={190} />
          <Heading text="配 方" look="orange" y={83} />
          <Part n={1} x={-190} />
          <label text="+" x={-95} y={-16} size={60} color={ink} />
          <Part n={2} x={0} />
          <label text="=" x={95} y={-16} size={60} color={ink} />
          <Part n={3} x={190}>
            <sprite name="frame" frame={art('unknown')} />
          </Part>
        </node>
      </layout>
      <tap nodeRef="dropFloatingClose" width={1000} height={2000} onClick="closeFloating" active={false} />
      <node nodeRef="dropFloating" active={false}>
        <sprite name="bg" frame="ui/common/card" anchorY={1} width={660} height={347} />
        <sprite name="imgFrame" frame={art('plate')} x={-245} y={-84} width={116} height={116}>
          <sprite name="img" fit={[90, 90]} />
        </sprite>
        <label name="title" x={-165} y={-46} anchorX={0} size={32} color={0xc9561f} />
        <label
          name="des"
          x={-165}
          y={-106}
          anchorX={0}
          width={460}
          height={74}
          size={28}
          color={ink}
          align="left"
        />
        <node nodeRef="dfGainContainer" y={-250}>
          <label text="可能掉落" x={-300} y={66} anchorX={0} size={28} color={ink} />
          <sprite frame="ui/common/inset" y={-10} width={620} height={118} />
          <scroll ref="dfGainScroll" horizontal vertical={false} y={-10} width={600} height={106}>
            <node name="view" width={600} height={106}>
              <layout nodeRef="dfGainContent" type="row" spacing={8} padding={4} height={106} />
            </node>
          </scroll>
        </node>
        <template ref="dropTemp">
          <sprite frame={art('plate')} width={100} height={100}>
            <sprite name="img" fit={[84, 84]} />
          </sprite>
        </template>
      </node>
    </sprite>
  </node>
)
