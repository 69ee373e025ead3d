import { phrase } from '../../framework/phrases'
import { Reading } from './Reading'
import { UIPrivacyAgreementView } from './UIPrivacyAgreementView'

export default () => (
  <node component={UIPrivacyAgreementView}>
    <backdrop />
    <Reading title="隐私保护" text={phrase('terms.agreement')} room={330} below={210}>
      <button
        name="privacy"
        look="grey"
        text="查看隐私政策"
        y={60}
        width={300}
        height={76}
        onClick="onPrivacyClick"
      />
      <button
        name="disagree"
        look="grey"
        text="不同意"
        x={-144}
        y={-48}
        width={250}
        onClick="onDisagreeClick"
      />
      <button name="agree" look="green" text="同 意" x={144} y={-48} width={250} onClick="onAgreeClick" />
    </Reading>
  </node>
)
