import { AppUtils } from '../framework/AppUtils'
import { phrase } from '../framework/text/phrases'
import { UILoading } from './UILoading'

const deepSea = 0x14507f
const trackWidth = 556

export default () => (
  <node component={UILoading}>
    <sprite frame="loading/scene" />
    <edges top={110} width={750} height={490}>
      <sway byY={10} seconds={1.8}>
        <sprite frame="loading/title" width={620} />
      </sway>
    </edges>

    <edges bottom={0} width={750} height={400}>
      <sprite frame="ui/common/bar_track" y={36} width={trackWidth + 16} height={46}>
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
          <sway turn={5} seconds={1.1}>
            <sprite frame="town/sailboat" y={26} width={64} />
          </sway>
        </node>
      </sprite>

      <node ref="loadingTip" y={-18}>
        <label text="疯狂加载中，等一下呗！" x={-46} size={32} outline={deepSea} />
      </node>
      <label ref="m_loadLabel" x={186} y={-18} size={32} outline={deepSea} />
      <label ref="m_tipsLabel3" y={-62} size={26} outline={deepSea} maxWidth={690} />

      <node ref="m_tipsNode2" y={96} active={false}>
        <label text="如果等待太久，关闭微信、" x={-110} size={26} outline={deepSea} />
        <button text="重启游戏" look="green" x={126} width={150} height={58} onClick="onResetBtnClick" />
        <label text="试试" x={236} size={26} outline={deepSea} />
      </node>

      <label
        text={
          '抵制不良游戏，拒绝盗版游戏。注意自我保护，谨防受骗上当。\n' +
          '适度游戏益脑，沉迷游戏伤身。合理安排时间，享受健康生活。' +
          AppUtils.registration
        }
        y={-122}
        size={20}
        lineHeight={27}
        color={0xe3f4ff}
      />
      <label text={phrase('test.warnTip')} y={-166} size={20} color={0xe3f4ff} />
      <label ref="realProgress" x={-360} y={80} anchorX={0} size={20} active={AppUtils.isDebug} />
    </edges>
    <label ref="m_tipsLabel" size={24} outline={deepSea} />
  </node>
)
