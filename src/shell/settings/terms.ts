import { AppUtils } from '../../framework/AppUtils'
import { phrase } from '../../framework/text/phrases'
import { PlatAdaptorManager } from '../../platform/PlatAdaptorManager'

/** The privacy policy. It promises a copy on the server and a customer service only where the build has them. */
export function privacyTerms(): string {
  const hasService = PlatAdaptorManager.Instance.offers('customServer')
  return phrase('terms.privacy')
    .replace('{copy}', AppUtils.isEnableRemoteSave ? phrase('terms.copy') : '')
    .replace('{service}', hasService ? phrase('terms.service') : '')
}
