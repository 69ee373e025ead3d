import type { Component } from '../Component'
import { splitAddress } from './address'
import { assets } from './assets'
import { trackLoading } from './loading'
import type { Asset, AssetType } from './types'

const retrySeconds = 3

/**
 * Loads what a component shows, by the address that layouts use, and hands it to `use`. While the network fails,
 * it tries again; it gives up when the component is gone or `isWanted` says no.
 */
export async function loadForComponent<T extends Asset>(
  component: Component,
  address: string,
  type: AssetType<T>,
  use: (asset: T) => void,
  isWanted: () => boolean = () => true,
): Promise<void> {
  const [bundleName, path] = splitAddress(address)
  const isAwaited = () => component.isValid && isWanted()
  const settled = trackLoading(component, isWanted)
  try {
    const bundle = await assets.loadBundle(bundleName)
    const asset = await bundle.load(path, type)
    if (isAwaited()) use(asset)
  } catch (error) {
    if (!isAwaited()) return
    const again = () => isAwaited() && loadForComponent(component, address, type, use, isWanted)
    if (assets.bundle(bundleName)?.has(path, type) === false) console.warn(error)
    else component.scheduleOnce(again, retrySeconds)
  } finally {
    settled()
  }
}
