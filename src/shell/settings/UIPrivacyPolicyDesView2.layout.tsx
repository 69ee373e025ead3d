import { Reading } from './Reading'
import { privacyTerms } from './terms'
import { UIPrivacyPolicyDesView2 } from './UIPrivacyPolicyDesView2'

export default () => (
  <node component={UIPrivacyPolicyDesView2}>
    <backdrop />
    <Reading title="隐私政策" text={privacyTerms()} room={820} below={110}>
      <button ref="refuse" look="grey" text="不同意" x={-144} width={250} onClick="onRefuseClick" />
      <button ref="confirm" look="green" text="同 意" x={144} width={250} onClick="onConfirmClick" />
    </Reading>
  </node>
)
