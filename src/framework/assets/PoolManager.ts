import { Prefab } from '../../engine/assets/types'
import type { Node } from '../../engine/Node'
import { NodePool } from '../../engine/NodePool'
import { instanceOf } from '../../host/instances'
import { log } from '../log'
import { LoaderManager } from './LoaderManager'

/** Keeps small nodes that effects need often, instead of making and destroying them every time. */
export class PoolManager {
  static get Instance(): PoolManager {
    return instanceOf(PoolManager)
  }

  private readonly Pool_ObjsPath = 'prefabs/pool'
  private readonly m_cacheData = new Map<string, Prefab>()
  private readonly m_poolNodeList = new Map<string, NodePool>()
  private readonly m_customNodeList = new Map<string, NodePool>()

  /** Loads every layout of the pool's folder, with one node of each to begin with. */
  preloadPoolItems(
    done?: (prefabs: Prefab[]) => void,
    fail?: (error: unknown) => void,
    progress?: (finished: number, total: number) => void,
  ): void {
    const finish = (error: unknown, prefabs: Prefab[] | null) => {
      if (error || !prefabs) {
        log.error('preloadPoolItems error:', error)
        fail?.(error)
        return
      }
      this.preloadItems(prefabs, 1, this.getPoolResPath())
      done?.(prefabs)
    }
    LoaderManager.Instance.loadResDir('resources', this.Pool_ObjsPath, Prefab, finish, progress)
  }

  preloadItems(prefabs: readonly Prefab[] | null | undefined, count: number, keyPrefix: string): void {
    if (!prefabs?.length) return
    log.info('preloadItems: ', prefabs)
    for (const prefab of prefabs) this.preloadItem(prefab, count, keyPrefix + prefab.name)
  }

  /** Fills a new pool; one that exists stays as it is. */
  preloadItem(prefab: Prefab, count: number, key: string): void {
    this.m_cacheData.set(key, prefab)
    if (this.m_poolNodeList.has(key)) return
    log.info('preloadItem , key:', prefab.name)
    const pool = poolOf(this.m_poolNodeList, key)
    for (let i = 0; i < count; i++) pool.put(prefab.create())
  }

  /** A node of the preloaded layout with this name. */
  createItemByKey(name: string): Node | null {
    const key = this.getPoolResPath() + name
    const node = this.m_poolNodeList.get(key)?.get() ?? this.m_cacheData.get(key)?.create()
    if (!node) log.error('createItemByKey: there is no', key)
    return node ?? null
  }

  /** Gives back a node of `createItemByKey`. */
  removeItemByKey(name: string, node: Node): void {
    const key = this.getPoolResPath() + name
    const pool = this.m_poolNodeList.get(key)
    if (pool) pool.put(node)
    else log.error('PoolNode is null! key:', key)
  }

  /** A node of any layout, from the caller's own pool if that has one. */
  createCustomItem(key: string, prefab: Prefab): Node {
    return this.m_customNodeList.get(key)?.get() ?? prefab.create()
  }

  /** Gives back a node of `createCustomItem`. */
  removeCustomItem(key: string, node: Node): void {
    poolOf(this.m_customNodeList, key).put(node)
  }

  getPoolResPath(): string {
    return `${this.Pool_ObjsPath}/`
  }
}

function poolOf(pools: Map<string, NodePool>, key: string): NodePool {
  let pool = pools.get(key)
  if (!pool) {
    pool = new NodePool()
    pools.set(key, pool)
  }
  return pool
}
