import { scrollViewIntegrate } from '../../framework/list/scrollViewIntegrate'
import { edges, ink } from '../../framework/widgets/look'
import { MailItem } from './MailItem'
import { UIMailView } from './UIMailView'

const width = 580
const rowHeight = 124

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
    <panel name="uiNode" width={660} height={980} title="信 箱">
      <Tab text="系 统" tab="all" x={-144} />
      <Tab text="私 信" tab="single" x={144} />

      <node ref="listPanel" y={-58}>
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
              <sprite frame="prefabs:dialogs/letter" x={-232} width={72} />
              <label
                ref="title"
                x={-180}
                y={20}
                anchorX={0}
                width={300}
                height={40}
                size={30}
                align="left"
                color={ink}
              />
              <label ref="date" x={-180} y={-24} anchorX={0} size={24} color={0xa07c50} />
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

      <node ref="detailPanel" y={-58} active={false}>
        <sprite frame="ui/common/editbox" y={112} width={width} height={530}>
          <label ref="detailTitle" y={224} width={520} height={46} size={34} color={ink} />
          <label ref="detailDate" x={260} y={180} anchorX={1} size={22} color={0xa07c50} />
          <label ref="sender" x={-260} y={180} anchorX={0} size={24} color={0xa07c50} />
          <scroll ref="letter" y={-54} width={540} height={392}>
            <richtext ref="content" y={196} width={510} size={27} lineHeight={42} align="left" color={ink} />
          </scroll>
        </sprite>
        <node ref="rewardNode" y={-238}>
          <label text="邮件奖励" x={-150} size={30} color={ink} />
          <tap ref="gift" x={40} width={150} height={150} onClick="onGiftClick">
            <sprite frame="prefabs:dialogs/present" />
          </tap>
          <sprite nodeRef="claimedMark" frame="ui/common/ribbon" x={40} y={-30} width={150} height={56}>
            <label text="已领取" size={26} shadow={edges.red} />
          </sprite>
        </node>
        <button look="grey" text="返 回" y={-352} width={220} height={76} onClick="onBackBtnClick" />
      </node>
      <closeButton onClick="onCloseBtnClick" />
    </panel>
  </node>
)
