import { phrase } from '../../framework/phrases'
import { Reading } from './Reading'
import { UIPolicyView } from './UIPolicyView'

export default () => (
  <node component={UIPolicyView}>
    <backdrop />
    <Reading title="隐私保护" text={phrase('terms.agreement')} room={330} below={210}>
      <button
        name="privacyBtn"
        look="grey"
        text="隐私政策"
        x={-144}
        y={60}
        width={250}
        height={76}
        onClick="onPrivacyClick"
      />
      <button
        name="userBtn"
        look="grey"
        text="用户协议"
        x={144}
        y={60}
        width={250}
        height={76}
        onClick="onUserClick"
      />
      <button
        name="disagreeBtn"
        look="grey"
        text="不同意"
        x={-144}
        y={-48}
        width={250}
        onClick="onDisagreeClick"
      />
      <button name="agreeBtn" look="green" text="同 意" x={144} y={-48} width={250} onClick="onAgreeClick" />
    </Reading>
  </node>
)
