import { TouchBlocker } from '../../engine/widgets/TouchBlocker'
import { Shelves } from './UINewShopPanelView.layout'
import { UITodayBenefitsView } from './UITodayBenefitsView'

export default () => (
  <node component={UITodayBenefitsView}>
    <backdrop />
    <deliberateTap width={750} height={1720} onClick="onCloseClick" />
    <node name="uiNode" y={75}>
      <sprite nodeRef="paper" frame="ui/common/paper" width={652} anchorY={1} component={TouchBlocker} />
      <Shelves width={612} with={{ top: 37, gap: 57 }} />
      <node nodeRef="title">
        <title text="今日福利" />
      </node>
      <tap nodeRef="btnClose" frame="ui/common/btn_close" width={80} onClick="onCloseClick" />
    </node>
  </node>
)
