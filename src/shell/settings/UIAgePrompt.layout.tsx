import { phrase } from '../../framework/text/phrases'
import { Reading } from './Reading'
import { UIAgePrompt } from './UIAgePrompt'

export default () => (
  <node component={UIAgePrompt}>
    <backdrop />
    <Reading title="适龄提示" text={phrase('terms.age')} room={560} below={110}>
      <button name="back" look="green" text="知道了" onClick="onBackClick" />
    </Reading>
  </node>
)
