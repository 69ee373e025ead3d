import { Consent } from './Consent'
import { UIPrivacyAgreementView } from './UIPrivacyAgreementView'

export default () => (
  <node component={UIPrivacyAgreementView}>
    <backdrop />
    <Consent disagree="disagree" agree="agree">
      <button
        name="privacy"
        look="grey"
        text="查看隐私政策"
        width={300}
        height={76}
        onClick="onPrivacyClick"
      />
    </Consent>
  </node>
)
