import { Reading } from './Reading'
import { privacyTerms } from './terms'
import { UIPrivacyPolicyDesView } from './UIPrivacyPolicyDesView'

export default () => (
  <node component={UIPrivacyPolicyDesView}>
    <backdrop />
    <Reading title="隐私政策" text={privacyTerms()} room={820} below={110}>
      <button name="back" look="green" text="返 回" onClick="onBackClick" />
    </Reading>
  </node>
)
