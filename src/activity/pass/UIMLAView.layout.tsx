import { edges, ink } from '../../framework/widgets/look'
import { Face } from '../../social/PlayerFace'
import { MLARedTag } from './MLARedTag'
import { MLASubjectBase } from './MLASubjectBase'
import { UIMLAView } from './UIMLAView'

const tags = ['toggle_reward', 'toggle_task', 'toggle_luckyDraw']
const [sceneHeight, tabsTop, pageTop] = [620, 538, 618]

const Tab = ({ page, text, sign }: { page: number; text: string; sign: string }) => (
  <tap ref="tabs" data={page} width={230} height={84} onClick="onTabClick">
    <sprite name="chosen" frame="ui/common/tab_chosen" width={230} height={88} active={false}>
      <sprite frame={`prefabs:pass/${sign}`} x={-46} y={4} width={52} height={52} />
      <label text={text} x={30} y={3} size={38} color={ink} />
    </sprite>
    <sprite name="other" ref="tabFaces" width={230} height={78} y={-6}>
      <sprite frame={`prefabs:pass/${sign}`} x={-42} y={2} width={44} height={44} />
      <label text={text} x={28} y={2} size={33} outline={0x3a2a50} outlineWidth={2} />
    </sprite>
    <node ref="hondian" component={MLARedTag} with={{ curName: tags[page]! }} x={96} y={30}>
      <sprite nodeRef="hot" frame="ui/common/badge_news" width={36} height={36} active={false} />
    </node>
  </tap>
)

const Best = ({ index }: { index: number }) => (
  <node x={-123 + 123 * index}>
    <Face ref="heads" y={24} size={84} starSize={0} />
    <label ref="nickNames" text="虚位以待" y={-28} size={21} maxWidth={116} color={ink} />
    <layout type="row" spacing={4} y={-53}>
      <sprite ref="rankXp" width={22} height={22} />
      <label ref="scores" text="-" size={22} color={0xc4562a} />
    </layout>
  </node>
)

export default () => (
  <node component={UIMLAView}>
    <blocker />
    <node name="uiNode">
      <sprite ref="veil" width={750} height={1800} />
      <edges top={0} height={sceneHeight} to="screen">
        <sprite ref="scene" width={750} height={sceneHeight} />
        <sprite ref="heading" x={-146} y={140} fit={430} />
        <sprite frame="ui/common/label_blue" x={-149} y={50} width={330} height={48}>
          <sprite frame="prefabs:pass/clock" x={-134} width={38} height={38} />
          <label ref="downTime" x={20} y={1} width={256} height={38} size={27} />
        </sprite>
        <tap
          frame="ui/common/btn_back"
          x={-321}
          y={242}
          width={76}
          height={76}
          onClick="OnEventBackBtnClicked"
        />
        <tap
          nodeRef="rankBtn"
          frame="ui/common/label_orange"
          x={225}
          y={242}
          width={76}
          height={76}
          onClick="OnRankBtnClicked"
        >
          <sprite frame="prefabs:pass/trophy" width={46} height={46} />
        </tap>
        <tap
          frame="ui/common/label_blue"
          x={319}
          y={242}
          width={76}
          height={76}
          onClick="OnEventHelpBtnClicked"
        >
          <label text="?" size={44} />
        </tap>
        <sprite frame="ui/common/card" x={-161} y={-56} width={392} height={140}>
          <label ref="story" width={344} height={108} size={25} lineHeight={34} align="left" color={ink} />
        </sprite>
        <tap
          nodeRef="rank"
          frame="ui/common/card"
          x={-161}
          y={-56}
          width={392}
          height={152}
          onClick="OnRankBtnClicked"
        >
          {[0, 1, 2].map(index => (
            <Best index={index} />
          ))}
          <sprite nodeRef="mask" frame="ui/common/card" width={392} height={152}>
            <label text="选一支队伍，和邻居们比一比" y={22} size={26} maxWidth={340} color={ink} />
            <sprite frame="ui/common/btn_green" y={-32} width={170} height={60}>
              <label text="去看看" y={2} size={28} shadow={edges.green} />
            </sprite>
          </sprite>
        </tap>
        <tap nodeRef="libaoBtn" x={306} y={-72} width={120} height={124} active={false} onClick="onGiftClick">
          <sprite ref="giftPicture" y={10} fit={92} />
          <sprite frame="ui/common/label_red" y={-48} width={112} height={34}>
            <label ref="cdTime" y={1} size={22} maxWidth={100} />
          </sprite>
        </tap>
      </edges>
      <node ref="mlaSubject" component={MLASubjectBase}>
        <edges top={0} height={sceneHeight} to="screen">
          <node nodeRef="xpNode" x={-229} y={243} />
          <sprite frame="ui/common/counter" x={-149} y={243} width={200} height={50}>
            <sprite ref="xp" x={-80} width={66} height={66} />
            <label ref="totalXp" x={14} y={1} size={30} maxWidth={110} />
          </sprite>
          <node nodeRef="coins">
            <sprite frame="ui/common/counter" x={75} y={243} width={180} height={50}>
              <sprite ref="totalRaffleCoinNode" x={-72} width={66} height={66} />
              <label ref="totalRaffleCoin" x={14} y={1} size={30} maxWidth={90} />
            </sprite>
          </node>
          <node nodeRef="progressNode" y={-176}>
            <bar ref="progress" x={14} width={618} height={46}>
              <label ref="progressNum" size={28} outline={ink} outlineWidth={4} />
            </bar>
            <sprite frame="prefabs:pass/reached" x={-311} width={92}>
              <label ref="level" y={1} size={38} maxWidth={60} shadow={0x9c2730} />
            </sprite>
            <sprite ref="xp" x={322} width={70} height={70} />
          </node>
        </edges>
        <edges top={pageTop} height={0} to="screen">
          <sprite frame="ui/common/paper" width={734} height={1130} anchorY={1} />
        </edges>
        <edges top={tabsTop} height={84} to="screen">
          <Tab page={0} text="奖励" sign="rewards" />
          <Tab page={1} text="任务" sign="tasks" />
          <Tab page={2} text="抽奖" sign="draw" />
        </edges>
        <edges nodeRef="view" top={pageTop} bottom={0} left={0} right={0} to="screen" />
      </node>
    </node>
  </node>
)
