import { scrollViewIntegrate } from '../../framework/list/scrollViewIntegrate'
import { edges, ink } from '../../framework/widgets/look'
import { MailItem } from './MailItem'
import { UIMailView } from './UIMailView'

const width = 580
const rowHeight = 124
const quiet = 0xa07c50

const Tab = ({ text, tab, x }: { text: string; tab: string; x: number }) => (
  <tap ref="tabs" x={x} y={388} width={270} height={80} data={tab} onClick="onToggleBtnClick">
    <sprite frame="ui/common/btn_orange" width={270} height={76}>
      <label text={text} size={32} shadow={edges.orange} />
    </sprite>
    <sprite frame="ui/common/btn_grey" width={270} height={76}>
      <label text={text} size={32} color={ink} />
    </sprite>
  </tap>
)

/** Looks like a button; the whole row takes the tap. */
const Sign = ({ name, text, look }: { name: string; text: string; look: keyof typeof edges }) => (
  <sprite nodeRef={name} frame={`ui/common/btn_${look}`} x={204} width={132} height={60}>
    <label
      text={text}
      size={26}
      color={look === 'grey' ? ink : 0xffffff}
      shadow={look === 'grey' ? null : edges[look]}
    />
  </sprite>
)

export default () => (
  <node component={UIMailView}>
    <backdrop />
    <node name="uiNode">
      <node ref="listPanel">
        <panel width={660} height={980} title="信 箱">
          <Tab text="系 统" tab="all" x={-144} />
          <Tab text="私 信" tab="single" x={144} />

          <node y={-58}>
            <scroll
              ref="list"
              width={width + 16}
              height={780}
              component={scrollViewIntegrate}
              with={{ spacingY: 14 }}
            >
              <node name="content" />
              <template ref="item">
                <tap
                  frame="ui/common/card"
                  width={width}
                  height={rowHeight}
                  component={MailItem}
                  onClick="onMailClick"
                >
                  <sprite frame="prefabs:letters/stamp" x={-232} y={2} height={98} angle={4} />
                  <label
                    ref="title"
                    x={-180}
                    y={32}
                    anchorX={0}
                    width={300}
                    height={40}
                    size={30}
                    align="left"
                    color={ink}
                  />
                  <label
                    ref="date"
                    x={-180}
                    y={-18}
                    anchorX={0}
                    width={300}
                    height={62}
                    size={24}
                    lineHeight={30}
                    align="left"
                    color={quiet}
                  />
                  <Sign name="yiliq" text="已领取" look="grey" />
                  <Sign name="lqu" text="领 取" look="green" />
                  <Sign name="chak" text="查 看" look="orange" />
                  <sprite nodeRef="hot" frame="prefabs:dialogs/gift" x={-204} y={-22} width={44} />
                  <sprite nodeRef="hasGet" frame="prefabs:dialogs/taken" x={-204} y={-22} width={44} />
                </tap>
              </template>
            </scroll>
            <node ref="emptyLine">
              <sprite frame="prefabs:dialogs/mailbox" y={60} />
              <label text="暂无信件" y={-60} size={32} color={ink} />
            </node>
          </node>

          <closeButton onClick="onCloseBtnClick" />
        </panel>
      </node>

      <node ref="detailPanel" active={false}>
        <blocker width={700} height={1130} />
        <sprite frame="prefabs:letters/paper" y={125} />
        <sprite frame="prefabs:letters/postmark" x={66} y={382} />
        <sprite frame="prefabs:letters/stamp" x={178} y={402} />
        <label
          ref="detailTitle"
          x={-254}
          y={466}
          anchorX={0}
          width={330}
          height={60}
          size={42}
          align="left"
          color={ink}
        />
        <label
          ref="detailDate"
          x={-254}
          y={434}
          anchorX={0}
          anchorY={1}
          width={255}
          height={74}
          verticalAlign="top"
          size={26}
          lineHeight={36}
          align="left"
          color={quiet}
        />
        <scroll ref="letter" y={110} width={530} height={440}>
          <richtext ref="content" y={220} width={500} size={29} lineHeight={48} align="left" color={ink} />
        </scroll>
        <label ref="sender" x={246} y={-140} anchorX={1} size={27} color={quiet} />
        <sprite frame="prefabs:letters/envelope" y={-320} />
        <node ref="rewardNode" y={-318}>
          <sprite frame="ui/award/rays" width={420} opacity={120} />
          <tap ref="gift" y={-20} width={264} height={280} onClick="onGiftClick">
            <sprite frame="prefabs:letters/present" y={20} />
            <sprite frame="ui/common/label_red" y={-112} width={264} height={54}>
              <label ref="rewardLabel" text="邮件奖励" size={32} shadow={edges.red} />
            </sprite>
          </tap>
          <sprite nodeRef="claimedMark" frame="ui/common/tick" x={84} y={-66} width={78} />
        </node>
        <title text="信 箱" y={616} />
        <tap name="back" frame="ui/common/btn_back" x={-298} y={616} width={82} onClick="onBackBtnClick" />
        <tap frame="ui/common/btn_close" x={298} y={616} width={82} height={82} onClick="onCloseBtnClick" />
      </node>
    </node>
  </node>
)
