import '../../src/parts'
import { AppUtils } from '../../src/framework/AppUtils'
import { ChannalID } from '../../src/framework/channels'
import { setHost } from '../../src/host/Host'
import { HeadlessHost, MemoryStorage } from '../../src/host/headless'
import { forgetInstances } from '../../src/host/instances'
import { ScriptedScreen } from '../../src/host/simulation/ScriptedScreen'
import { SimulatedHost } from '../../src/host/simulation/SimulatedHost'
import type { HostChannel } from '../../src/platform/HostChannel'
import '../../src/platform/Channal_QQ'
import '../../src/platform/Channal_WeChat'
import '../../src/platform/Channal_Web'
import { PlatAdaptorManager } from '../../src/platform/PlatAdaptorManager'

/** Starts a channel inside its simulated host, on a device that may have been used before. */
export function startChannel<Channel extends HostChannel>(
  name: 'Web' | 'WX' | 'QQ',
  { storage = new MemoryStorage(), now = Date.UTC(2026, 0, 5, 4), query = '' } = {},
) {
  forgetInstances()
  AppUtils.resetSwitches()
  const host = new HeadlessHost(storage, now)
  setHost(host)
  const screen = new ScriptedScreen()
  const simulated = new SimulatedHost(screen, query)
  if (name !== 'Web') host.runtime = simulated.runtime(name)
  AppUtils.channalID = ChannalID[name]
  const adaptor = PlatAdaptorManager.Instance
  adaptor.setAppPlatAdaptor()
  return { host, screen, simulated, adaptor, channel: adaptor.channalApi as Channel }
}

/** Lets responses that are on their way arrive. */
export const answersArrive = () => new Promise(resolve => setImmediate(resolve))
