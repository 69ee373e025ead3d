import { DataManager } from '../../src/data/DataManager'
import '../../src/parts'
import '../../src/platform/Channal_Web'
import type { AllTables } from '../../content/kit/rows'
import { StrengthManager } from '../../src/data/StrengthManager'
import { JsonAsset } from '../../src/engine/assets/types'
import { LoaderManager } from '../../src/framework/assets/LoaderManager'
import { ConfigManager } from '../../src/framework/tables/ConfigManager'
import { UIManager } from '../../src/framework/windows/UIManager'
import { useHost } from '../../src/host/Host'
import { HeadlessHost, type MemoryStorage } from '../../src/host/headless'
import { forgetInstances } from '../../src/host/instances'
import { PlatAdaptorManager } from '../../src/platform/PlatAdaptorManager'

/** Starts the game as it is written now, on a device that may have been used before, and without a screen. */
export function startGame(
  tables: AllTables,
  storage: MemoryStorage,
  now: number,
  seed: number,
): HeadlessHost {
  forgetInstances()
  const host = new HeadlessHost(storage, now, seed)
  useHost(host)
  PlatAdaptorManager.Instance.setAppPlatAdaptor()
  LoaderManager.Instance.loadAsset = (bundle, path, _type, done) =>
    done(bundle === 'configs' ? (new JsonAsset(path, structuredClone(tables)) as never) : null)
  Object.assign(UIManager.Instance, { ShowTips() {}, ShowWindow() {}, ShowLoading() {}, HideLoading() {} })
  ConfigManager.Instance.preload(() => {})
  DataManager.Instance.init(() => {})
  host.advance(0)
  host.every(1000, () => StrengthManager.Instance.checkStrength())
  return host
}
