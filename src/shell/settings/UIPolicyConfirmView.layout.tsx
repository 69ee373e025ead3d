import { Question } from './Question'
import { UIPolicyConfirmView } from './UIPolicyConfirmView'

export default () => (
  <node component={UIPolicyConfirmView}>
    <backdrop />
    <Question textRef="desc">
      <button name="cancel" look="grey" text="退 出" x={-134} width={236} onClick="onCancelClick" />
      <button name="ok" look="green" text="再想想" x={134} width={236} onClick="onOkClick" />
    </Question>
  </node>
)
