import { DataManager } from '../../src/data/DataManager'
import { StrengthManager } from '../../src/data/StrengthManager'
import '../../src/platform/Channal_Web'
import { JsonAsset } from '../../src/engine/assets/types'
import { LoaderManager } from '../../src/framework/assets/LoaderManager'
import { EventMonitor } from '../../src/framework/registers/EventMonitor'
import type { GameEvent } from '../../src/framework/registers/GameEvent'
import { ConfigManager } from '../../src/framework/tables/ConfigManager'
import { UIManager } from '../../src/framework/windows/UIManager'
import { setHost } from '../../src/host/Host'
import { HeadlessHost } from '../../src/host/headless'
import { forgetInstances } from '../../src/host/instances'
import { PlatAdaptorManager } from '../../src/platform/PlatAdaptorManager'
import '../../src/parts'
import { ActivityMergeManager } from '../../src/merge/ActivityMergeManager'
import { MergeManager } from '../../src/merge/MergeManager'

type Rows = Record<string, Record<string, unknown>>

/** Rows of a chain: each level merges into the next. */
export function chain(group: number, levels: number, ...more: object[]): Rows {
  return Object.fromEntries(
    Array.from({ length: levels }, (_, n) => {
      const id = group * 100 + n + 1
      const mergeDropId = n + 1 < levels ? 100_000 + id : 0
      return [id, { imgPath: `${group}/${id}`, itemGroup: group, itemLv: n + 1, mergeDropId, ...more[n] }]
    }),
  )
}

/** Rows of `drop` for all merges of these items. */
export function mergesOf(items: Rows): Rows {
  const merging = Object.entries(items).filter(([, row]) => row.mergeDropId)
  return Object.fromEntries(
    merging.map(([id, row]) => [row.mergeDropId, { type: 5, propId: Number(id) + 1 }]),
  )
}

/** Managers that know these tables, on this device. None has started yet, and windows stay shut. */
function withTables(tables: Record<string, Rows>, host: HeadlessHost): void {
  forgetInstances()
  setHost(host)
  LoaderManager.Instance.loadAsset = (bundle, name, _type, done) =>
    done(bundle === 'configs' ? (new JsonAsset(name, structuredClone(tables)) as never) : null)
  Object.assign(UIManager.Instance, { ShowTips() {}, ShowWindow() {}, ShowLoading() {}, HideLoading() {} })
  ConfigManager.Instance.preload(() => {})
}

/** Starts the boards with these tables. A host that was used before brings back what they saved. */
export function boardsWith(tables: Record<string, Rows>, host = new HeadlessHost()): HeadlessHost {
  withTables(tables, host)
  const config = ConfigManager.Instance
  MergeManager.Instance.init(config.getLocalStorage('mergeData', null))
  ActivityMergeManager.Instance.init(config.getLocalStorage('actMergeData', null))
  host.advance(0)
  return host
}

/** Starts all managers with these tables, as the browser's build does. */
export function rulesWith(tables: Record<string, Rows>, host: HeadlessHost): HeadlessHost {
  withTables(tables, host)
  PlatAdaptorManager.Instance.setAppPlatAdaptor()
  DataManager.Instance.init(() => {})
  host.advance(0)
  host.every(1000, () => StrengthManager.Instance.checkStrength())
  return host
}

/** Collects what is sent with an event from now on. */
export function heard(event: GameEvent): unknown[][] {
  const payloads: unknown[][] = []
  EventMonitor.Instance.on(
    event,
    (_event: string, ...payload: unknown[]) => payloads.push(payload.slice(0, -1)),
    payloads,
  )
  return payloads
}
