import { Consent } from './Consent'
import { UIPolicyView } from './UIPolicyView'

const link = { look: 'grey', width: 250, height: 76 } as const

export default () => (
  <node component={UIPolicyView}>
    <backdrop />
    <Consent disagree="disagreeBtn" agree="agreeBtn">
      <button name="privacyBtn" {...link} text="隐私政策" x={-144} onClick="onPrivacyClick" />
      <button name="userBtn" {...link} text="用户协议" x={144} onClick="onUserClick" />
    </Consent>
  </node>
)
