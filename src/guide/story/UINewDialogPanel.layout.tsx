import type { Children } from '../../engine/jsx/elements'
import { Clip } from '../../engine/widgets/Clip'
import { DCList } from '../../framework/list/DCList'
import { edges, ink } from '../../framework/widgets/look'
import { AnswerItem } from './AnswerItem'
import { ChatPage } from './ChatPage'
import { HerPortrait } from './Speaker'
import { UINewDialogPanel } from './UINewDialogPanel'

const art = (name: string) => `prefabs:story/${name}`
const screen = { width: 750, height: 1750 }
const people = [1, 2, 3, 4, 5, 6, 7]

/** Stands on the lower edge of the screen, whatever its height. */
const Ground = ({ children }: { children: Children }) => (
  <edges to="screen" left={0} right={0} bottom={0} height={0}>
    {children}
  </edges>
)

/** A tap anywhere on the screen leads on. */
const Next = ({ field }: { field: string }) => (
  <node ref={field} {...screen}>
    <Ground>
      <label text="点击继续" x={-14} y={76} size={34} color={0xffeed0} />
      <sprite frame={art('more')} x={82} y={76} />
    </Ground>
  </node>
)

const answer = { width: 344, height: 124 }
const Answer = ({ x, y }: { x: number; y: number }) => (
  <node ref="answerPres" component={AnswerItem} x={x} y={y} {...answer} active={false}>
    <tap frame={art('answer')} {...answer} onClick="onClick" />
    <sprite
      nodeRef="maskNode"
      frame={art('share')}
      x={-166}
      anchorX={0}
      scaleX={332 / 274}
      width={274}
      height={112}
    />
    <label ref="des" width={310} height={104} size={34} color={ink} />
    <sprite nodeRef="tick" frame={art('chosen')} x={156} y={52} active={false} />
  </node>
)

const row = { width: 640, height: 172 }

export default () => (
  <node component={UINewDialogPanel}>
    <sprite nodeRef="maskNode" frame={art('dusk')} {...screen} opacity={100} />

    <node ref="black">
      <sprite frame={art('bar')} />
      <sprite frame={art('bar')} scaleY={-1} />
    </node>

    <node ref="jqtypeContent1">
      <Next field="btnNextNode" />
      <Ground>
        <node ref="ImgView">
          <sprite ref="npc2" x={186} y={530} anchorY={0} height={510} color={0xd9cfd6}>
            <HerPortrait size={510 / 620} color={0xd9cfd6} />
          </sprite>
          <sprite ref="npc" x={-134} y={526} anchorY={0} height={620}>
            <HerPortrait />
          </sprite>
          <sprite frame={art('words')} y={452} width={706} height={252} />
          <sprite frame={art('name')} x={-190} y={578} width={274} height={76}>
            <label ref="nameDes" width={240} height={64} size={40} shadow={edges.red} />
          </sprite>
        </node>
        <label
          ref="dialogue"
          y={438}
          width={630}
          height={180}
          size={36}
          lineHeight={54}
          align="left"
          verticalAlign="top"
          color={ink}
        />
        <Answer x={-181} y={236} />
        <Answer x={181} y={236} />
      </Ground>
    </node>

    <node
      nodeRef="jqtypeContent2"
      ref="chat"
      component={ChatPage}
      with={{ colorHead: people.map(n => art(`plate${n}`)), colorFrame: people.map(n => art(`bubble${n}`)) }}
    >
      <sprite frame={art('screen')} width={706} height={1080} />
      <Next field="btnNextNode2" />
      <scroll
        ref="mainList"
        width={row.width}
        height={1000}
        hasBar={false}
        component={DCList}
        with={{ itemRenderEvent: 'onListRender' }}
      >
        <node name="content" />
        <template ref="tmpPrefab">
          <node {...row}>
            <node name="bubble" {...row}>
              <node name="frame">
                <sprite x={-262} y={16} width={104} height={104} />
                <sprite x={58} y={-12} width={500} height={112} />
              </node>
              <node name="head" x={-262} y={16} width={94} height={94} component={Clip} with={{ round: 26 }}>
                <sprite y={-12} width={130}>
                  <HerPortrait size={0.23} y={-72} />
                </sprite>
              </node>
              <label
                name="name"
                x={58}
                y={64}
                width={480}
                height={34}
                size={26}
                align="left"
                color={0xa07c50}
              />
              <label
                name="dialogue"
                x={58}
                y={-10}
                width={452}
                height={92}
                size={32}
                align="left"
                color={ink}
              />
            </node>
          </node>
        </template>
      </scroll>
      <node ref="answerBtnContent" y={-420} active={false}>
        {['0', '1', '2'].map((data, n) => (
          <tap
            frame={art('answer')}
            y={-104 * n + 104}
            width={600}
            height={92}
            data={data}
            onClick="onAnswerBtnClick"
          />
        ))}
      </node>
      <node ref="answerTxtContent" y={-416} active={false}>
        {[1, 0, -1].map(n => (
          <label y={104 * n} width={540} height={80} size={34} color={ink} />
        ))}
      </node>
    </node>

    <edges left={0} right={0} top={0} height={0}>
      <tap
        nodeRef="btnSkipNode"
        frame={art('skip')}
        x={244}
        y={-76}
        width={216}
        height={74}
        onClick="OnClickBtnSkip"
      >
        <label text="跳过剧情" x={-22} size={30} shadow={0x4a2c14} />
        <sprite frame={art('forward')} x={70} />
      </tap>
    </edges>
  </node>
)
