import { Question } from './Question'
import { UIClearArchiveView } from './UIClearArchiveView'

export default () => (
  <node component={UIClearArchiveView}>
    <backdrop />
    <Question title="清除存档" text={'清除后，小镇会回到最初的样子，\n进度无法恢复。确定清除吗？'}>
      <button name="cancelBtn" look="grey" text="取 消" x={-134} width={236} onClick="onCancelClick" />
      <button name="determineBtn" look="red" text="清 除" x={134} width={236} onClick="onDetermineClick" />
    </Question>
  </node>
)
