import { UIFittingView } from './UIFittingView'

export default () => (
  <node component={UIFittingView}>
    <backdrop />
    <panel name="uiNode" width={650} height={708}>
      <sprite frame="ui/common/inset" y={92} width={570} height={404} />
      <node nodeRef="showRoot" y={96}>
        <sprite ref="icon" fit={200} scale={1.5} />
      </node>
      {/* The colours of quality are made for a dark ground. */}
      <sprite frame="ui/common/toast" y={-224} width={590} height={190}>
        <label ref="fillingTitleLabel" y={44} width={540} height={60} size={42} maxWidth={540} />
        <label ref="fillingLabel" y={-30} width={540} height={80} size={30} maxWidth={540} />
      </sprite>
      <closeButton onClick="OnBtnClose" />
    </panel>
  </node>
)
