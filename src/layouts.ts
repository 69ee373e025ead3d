import { assets, type LayoutLoader } from './engine/assets/assets'
import { mainWindows } from './framework/windows/UIManager'
import { WindowID } from './framework/windows/WindowID'
import { layoutPath } from './layoutPath'

/** Every layout of the game by its file. Each becomes a file of its own that loads when it is first asked for. */
const files = import.meta.glob<Awaited<ReturnType<LayoutLoader>>>('./**/*.layout.tsx')

/** Layouts beside the main windows that must be at hand from the start. */
const early = new Set([...mainWindows.map(id => WindowID[id]), 'UIWaiting', 'UITipView', 'UIFingerShow'])
const earlyFolders = /^prefabs\/(pool|items|npc)\//

/** Adds all layouts to their bundles. */
export function addLayouts(loaders: Record<string, LayoutLoader> = files): void {
  for (const [file, loader] of Object.entries(loaders)) {
    const path = layoutPath(file)
    const name = path.slice(path.lastIndexOf('/') + 1)
    const bundle = early.has(name) || earlyFolders.test(path) ? 'resources' : 'prefabs'
    assets.addLayouts(bundle, { [path]: loader })
  }
}

/** Loads all layouts now, so that a run without a screen need not wait for files. */
export async function loadAllLayouts(): Promise<Record<string, LayoutLoader>> {
  const loaded = await Promise.all(
    Object.entries(files).map(async ([file, loader]) => {
      const layout = await loader()
      return [file, () => Promise.resolve(layout)] as const
    }),
  )
  return Object.fromEntries(loaded)
}
