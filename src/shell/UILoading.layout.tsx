import { AppUtils } from '../framework/AppUtils'
import { UILoading } from './UILoading'

const deepSea = 0x14507f
const trackWidth = 556

/** The picture, the bar and the texts belong to the page. What moves here unseen tells them what to show. */
export default () => (
  <node component={UILoading}>
    <edges bottom={0} width={750} height={400}>
      <node opacity={0}>
        <node width={trackWidth} height={36}>
          <node ref="m_upProgressBar" x={-trackWidth / 2} anchorX={0} width={1} height={36} />
          <node ref="m_progressRole" />
        </node>
        <node ref="loadingTip" />
        <label ref="m_loadLabel" />
        <label ref="m_tipsLabel3" />
      </node>

      <node ref="m_tipsNode2" y={96} active={false}>
        <label text="如果等待太久，关闭微信、" x={-110} size={26} outline={deepSea} />
        <button text="重启游戏" look="green" x={126} width={150} height={58} onClick="onResetBtnClick" />
        <label text="试试" x={236} size={26} outline={deepSea} />
      </node>
      <label ref="realProgress" x={-360} y={80} anchorX={0} size={20} active={AppUtils.isDebug} />
    </edges>
    <label ref="m_tipsLabel" size={24} outline={deepSea} />
  </node>
)
