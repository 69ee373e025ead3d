import { UIFittingView } from './UIFittingView'

export default () => (
  <node component={UIFittingView}>
    <blocker />
    <sprite frame="ui/common/paper" width={650} height={640}>
      <label ref="fillingTitleLabel" y={242} width={480} height={60} size={44} maxWidth={480} />
      <sprite frame="ui/common/inset" y={20} width={570} height={360} />
      <node nodeRef="showRoot" y={24}>
        <sprite ref="icon" fit={300} />
      </node>
      <label ref="fillingLabel" y={-226} width={560} height={90} size={30} maxWidth={560} />
      <closeButton onClick="OnBtnClose" />
    </sprite>
  </node>
)
