import { vi } from 'vitest'
import { JsonAsset } from '../engine/assets/types'
import { LoaderManager } from '../framework/assets/LoaderManager'
import { EventMonitor } from '../framework/registers/EventMonitor'
import type { GameEvent } from '../framework/registers/GameEvent'
import { ConfigManager } from '../framework/tables/ConfigManager'
import { UIManager } from '../framework/windows/UIManager'
import { useHost } from '../host/Host'
import { HeadlessHost } from '../host/headless'
import { forgetInstances } from '../host/instances'
import '../parts'
import { ActivityMergeManager } from './ActivityMergeManager'
import { MergeManager } from './MergeManager'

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

/** A fresh start of the boards with these tables. The same host brings back what was saved. */
export function startBoards(tables: Record<string, Rows>, host = new HeadlessHost()): HeadlessHost {
  forgetInstances()
  useHost(host)
  const config = ConfigManager.Instance
  vi.spyOn(LoaderManager.Instance, 'loadAsset').mockImplementation((_bundle, name, _type, done) =>
    done(new JsonAsset(name, structuredClone(tables)) as never),
  )
  config.preload(() => {})
  vi.spyOn(UIManager.Instance, 'ShowTips').mockReturnValue()
  vi.spyOn(UIManager.Instance, 'ShowWindow').mockReturnValue()
  MergeManager.Instance.init(config.getLocalStorage('mergeData', null))
  ActivityMergeManager.Instance.init(config.getLocalStorage('actMergeData', null))
  host.advance(0)
  return host
}

/** What is sent with an event from now on. */
export function heard(event: GameEvent): unknown[][] {
  const payloads: unknown[][] = []
  EventMonitor.Instance.on(
    event,
    (_event: string, ...payload: unknown[]) => payloads.push(payload.slice(0, -1)),
    payloads,
  )
  return payloads
}
