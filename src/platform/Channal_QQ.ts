import { AppUtils } from '../framework/AppUtils'
import { host } from '../host/Host'
import { Channal_Base } from './Channal_Base'

/** The game inside the QQ host: newer tables come from a server, the save stays on the device. */
export class Channal_QQ extends Channal_Base {
  override init(): void {
    super.init()
    this.m_api = host.runtime
    AppUtils.isEnableRemoteLoad = true
    AppUtils.isEnableRemoteSave = false
    AppUtils.isLogin = false
  }
}
