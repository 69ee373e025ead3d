import { beforeEach, expect, test, vi } from 'vitest'
import { Prefab } from '../../engine/assets/types'
import { forgetInstances } from '../../host/instances'
import { LoaderManager } from './LoaderManager'
import { PoolManager } from './PoolManager'

const coin = new Prefab('coin', () => ({ type: 'node', props: {} }))
let pools: PoolManager

beforeEach(() => {
  forgetInstances()
  pools = PoolManager.Instance
})

test('nodes given back to a pool are used again before new ones are created', () => {
  vi.spyOn(LoaderManager.Instance, 'loadResDir').mockImplementation((_bundle, _folder, _type, done) =>
    done(null, [coin as never]),
  )
  const create = vi.spyOn(coin, 'create')
  pools.preloadPoolItems()
  pools.preloadItems([coin], 5, pools.getPoolResPath()) // has a pool already
  expect(create).toHaveBeenCalledOnce()

  const burst = [1, 2, 3].map(() => pools.createItemByKey('coin')!)
  for (const node of burst) pools.removeItemByKey('coin', node)
  const next = [1, 2, 3].map(() => pools.createItemByKey('coin')!)
  expect(new Set(next)).toEqual(new Set(burst))
  expect(create).toHaveBeenCalledTimes(3)
})

test('an unknown pool gives no nodes and takes none back; a custom pool needs no loading', () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const [parent, node] = [coin.create(), coin.create()]
  parent.addChild(node)
  expect(pools.createItemByKey('gem')).toBeNull()
  pools.removeItemByKey('gem', node)
  expect(node.parent).toBe(parent)
  pools.removeCustomItem('rows', node)
  expect(node.parent).toBeNull()
  expect(pools.createCustomItem('rows', coin)).toBe(node)
})
