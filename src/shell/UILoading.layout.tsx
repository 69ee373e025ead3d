import { AppUtils } from '../framework/AppUtils'
import { phrase } from '../framework/phrases'
import { UILoading } from './UILoading'

const darkGreen = 0x2f6b1c
const trackWidth = 556

export default () => (
  <node component={UILoading}>
    <sprite frame="loading/sky" />
    <sway x={-235} y={735} byX={70} seconds={9}>
      <sprite frame="town/cloud" width={190} />
    </sway>
    <sway x={262} y={150} byX={-80} seconds={12}>
      <sprite frame="town/cloud" width={150} />
    </sway>

    <edges bottom={0} width={750} height={840}>
      <sprite frame="loading/hills" />
      <sprite frame="town/house_old" x={-190} y={180} width={200} />
      <sprite frame="town/house" x={205} y={190} width={260} />
      <sprite frame="town/tree" x={-330} y={110} width={120} />
      <sway x={-262} y={12} turn={5} anchorY={0} seconds={1.7}>
        <sprite frame="town/sunflower" y={40} width={84} />
      </sway>
      <sway x={-180} y={0} turn={-6} anchorY={0} seconds={1.4}>
        <sprite frame="town/tulip" y={34} width={66} />
      </sway>
      <sprite frame="town/pine" x={320} y={30} width={110} />
      <skeleton data="town/heroine" animation="idle" loop x={18} y={112} />
    </edges>

    <edges top={150} width={500} height={500}>
      <sway byY={12} seconds={1.8}>
        <sprite frame="loading/title" />
      </sway>
    </edges>

    <edges bottom={0} width={750} height={400}>
      <sprite frame="ui/common/bar_track" y={140} width={trackWidth + 16} height={46}>
        <clip width={trackWidth} height={36} round={18}>
          <sprite
            nodeRef="m_upProgressBar"
            frame="ui/common/bar_fill"
            x={-trackWidth / 2}
            anchorX={0}
            width={1}
            height={36}
          />
        </clip>
        <node ref="m_progressRole" y={20}>
          <skeleton data="town/rabbit" animation="hop" loop y={41} />
        </node>
      </sprite>

      <node ref="loadingTip" y={76}>
        <label text="疯狂加载中，等一下呗！" x={-46} size={32} outline={darkGreen} />
      </node>
      <label ref="m_loadLabel" x={186} y={76} size={32} outline={darkGreen} />
      <label ref="m_tipsLabel3" y={20} size={28} color={darkGreen} maxWidth={690} />

      <node ref="m_tipsNode2" y={-42} active={false}>
        <label text="如果等待太久，关闭微信、" x={-110} size={26} color={darkGreen} />
        <button text="重启游戏" look="green" x={126} width={150} height={58} onClick="onResetBtnClick" />
        <label text="试试" x={236} size={26} color={darkGreen} />
      </node>

      <label
        text={
          '抵制不良游戏，拒绝盗版游戏。注意自我保护，谨防受骗上当。\n' +
          '适度游戏益脑，沉迷游戏伤身。合理安排时间，享受健康生活。' +
          AppUtils.registration
        }
        y={-114}
        size={20}
        lineHeight={27}
        color={0x3f7a28}
      />
      <label text={phrase('test.warnTip')} y={-158} size={20} color={0x3f7a28} />
      <label ref="realProgress" x={-360} y={190} anchorX={0} size={20} active={AppUtils.isDebug} />
    </edges>
    <label ref="m_tipsLabel" size={24} outline={darkGreen} />
  </node>
)
