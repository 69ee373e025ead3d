import { assets } from '../../engine/assets/assets'
import { loadPicture } from '../../engine/assets/remote'
import { type Asset, type AssetType, Prefab, type SpriteFrame } from '../../engine/assets/types'
import type { Node } from '../../engine/Node'
import { timers } from '../../engine/timers'
import { host } from '../../host/Host'
import { instanceOf } from '../../host/instances'
import { AppUtils } from '../AppUtils'
import { channel } from '../channel'
import { ChannalID } from '../channels'
import { log } from '../log'

type Progress = (finished: number, total: number) => void
type Fail = (error: unknown) => void

const retrySeconds = 3
/** Timers of this owner outlive every scene. */
const everRunning = { isRunning: true, isValid: true }

/**
 * Loads the assets of the game. One that can't be fetched is retried every 3 s, unless the caller wants a
 * single attempt. So null means that the bundle isn't loaded, or that the single attempt has failed.
 */
export class LoaderManager {
  static get Instance(): LoaderManager {
    return instanceOf(LoaderManager)
  }

  constructor() {
    if (AppUtils.hasDevHooks) Object.assign(globalThis, { loader111: this })
  }

  /** Calls back before it returns if the asset is already loaded. */
  loadAsset<T extends Asset>(
    bundleName: string,
    path: string,
    type: AssetType<T>,
    done: (asset: T | null) => void,
    progress?: Progress,
    once = false,
  ): void {
    const bundle = assets.bundle(bundleName)
    const cached = bundle?.get(path, type)
    if (!bundle || cached) {
      done(cached ?? null)
      return
    }
    bundle.load(path, type).then(
      asset => {
        progress?.(1, 1)
        done(asset)
      },
      error => {
        log.warn('loadAsset error:', path, error)
        if (once) done(null)
        else this.retry(() => this.loadAsset(bundleName, path, type, done, progress))
      },
    )
  }

  /** Loads several assets and calls back once all are there, with the assets by their paths. */
  loadAssets<T extends Asset>(
    bundleName: string,
    paths: string[],
    type: AssetType<T>,
    done: (found: Map<string, T> | null) => void,
    progress?: Progress,
    once = false,
  ): void {
    const bundle = assets.bundle(bundleName)
    const found = new Map<string, T>()
    if (!bundle) {
      done(found)
      return
    }
    for (const path of paths) {
      const cached = bundle.get(path, type)
      if (cached) found.set(path, cached)
    }
    const missing = paths.filter(path => !found.has(path))
    if (missing.length === 0) {
      done(found)
      return
    }
    let finished = 0
    const loads = missing.map(async path => {
      found.set(path, await bundle.load(path, type))
      progress?.(++finished, missing.length)
    })
    Promise.all(loads).then(
      () => done(found),
      error => {
        log.warn('loadAssets error:', error)
        if (once) done(null)
        else this.retry(() => this.loadAssets(bundleName, paths, type, done, progress))
      },
    )
  }

  /** Loads a layout without its pictures, which may appear later. Retries as `loadAsset` does. */
  loadLayout(bundleName: string, path: string, done: (layout: Prefab | null) => void): void {
    const bundle = assets.bundle(bundleName)
    if (!bundle) {
      done(null)
      return
    }
    bundle.layout(path).then(done, error => {
      log.warn('loadLayout error:', path, error)
      this.retry(() => this.loadLayout(bundleName, path, done))
    })
  }

  /** Loads an asset ahead of time, after pictures that are needed now. Does nothing without the bundle. */
  preloadAsset(
    bundleName: string,
    path: string,
    type: AssetType,
    done?: (loaded: true) => void,
    fail?: Fail,
    progress?: Progress,
  ): void {
    const bundle = assets.bundle(bundleName)
    if (!bundle) return
    if (bundle.get(path, type)) {
      done?.(true)
      return
    }
    bundle.load(path, type, true).then(
      () => {
        progress?.(1, 1)
        done?.(true)
      },
      error => {
        log.error('preloadAsset error:', path, error)
        fail?.(error)
      },
    )
  }

  /** Makes a new node from a layout of the bundle `resources`. */
  loadPrefab(path: string, done: (node: Node | null) => void, once = false): void {
    this.loadAsset('resources', path, Prefab, prefab => done(prefab?.create() ?? null), undefined, once)
  }

  /** Loads a whole folder without retries. After an error the callback gets the assets that were loaded. */
  loadResDir<T extends Asset>(
    bundleName: string,
    folder: string,
    type: AssetType<T>,
    done: (error: unknown, loaded: T[] | null) => void,
    progress?: Progress,
  ): void {
    const bundle = assets.bundle(bundleName)
    if (!bundle) {
      done(true, null)
      return
    }
    bundle.loadFolder(folder, type, progress).then(
      loaded => done(null, loaded),
      error => {
        log.error('loadResDir error:', folder, error)
        done(
          error,
          bundle.pathsIn(folder, type).flatMap(path => bundle.get(path, type) ?? []),
        )
      },
    )
  }

  preloadDir<T extends Asset>(
    bundleName: string,
    folder: string,
    type: AssetType<T>,
    done?: (loaded: T[]) => void,
    fail?: Fail,
    progress?: Progress,
  ): void {
    const finish = (error: unknown, loaded: T[] | null) => (error ? fail?.(error) : done?.(loaded!))
    this.loadResDir(bundleName, folder, type, finish, progress)
  }

  loadBundle(name: string, done?: () => void, fail?: Fail): void {
    this.openBundle(name).then(done, error => {
      log.error('loadBundle error:', name, error)
      fail?.(error)
    })
  }

  /** Loads bundles one after another, taking the names from the end of the list, until one fails. */
  async loadSubpackage(
    names: string[],
    done?: () => void,
    progress?: (share: number) => void,
    fail?: Fail,
  ): Promise<'success'> {
    const start = host.now()
    const total = names.length
    try {
      while (names.length > 0) {
        await this.openBundle(names.pop()!)
        if (names.length > 0) progress?.((total - names.length) / total)
      }
    } catch (error) {
      log.error('loadBundle catch error', error)
      fail?.(error)
      throw error
    }
    log.info('end loadBundle, total use time =', host.now() - start)
    done?.()
    progress?.(1)
    return 'success'
  }

  /** Loads an asset by its id instead of its path. */
  loadAssetByUuid<T extends Asset>(
    bundleName: string,
    id: string,
    type: AssetType<T>,
    done: (asset: T | null) => void,
    progress?: Progress,
  ): void {
    const path = assets.bundle(bundleName)?.pathOf(id)
    if (path) this.loadAsset(bundleName, path, type, done, progress)
    else done(null)
  }

  /** Loads a picture from any URL, without retries. */
  loadRemoteAsset(address: string, done: (picture: SpriteFrame | null) => void): void {
    loadPicture(address).then(done, error => {
      log.warn('loadExternalAsset error', error)
      done(null)
    })
  }

  /** Loads a JSON file from a server, without retries. */
  loadRemoteJson(address: string, done: (json: unknown) => void): void {
    log.info('loadRemoteJson')
    if (AppUtils.channalID === ChannalID.WX || AppUtils.channalID === ChannalID.TT) {
      channel().request(address, done)
      return
    }
    requestJson(address).then(done, error => {
      log.warn('loadExternalAsset error', error)
      done(null)
    })
  }

  /** Loads a player's picture. Not everybody has one. */
  loadRemoteAvatar(address: string | null | undefined, done: (picture: SpriteFrame | null) => void): void {
    if (address) this.loadRemoteAsset(address, done)
    else done(null)
  }

  private async openBundle(name: string): Promise<void> {
    log.info('start loadBundle...')
    const start = host.now()
    await assets.loadBundle(name)
    log.info(`loadBundle ${name} success!`, host.now() - start)
  }

  private retry(attempt: () => void): void {
    timers.add(everRunning, attempt, retrySeconds, 1)
  }
}

async function requestJson(address: string): Promise<unknown> {
  const { status, text } = await host.request(address)
  if (status < 200 || status > 299) throw new Error(`The server has answered ${status}`)
  return JSON.parse(text)
}
