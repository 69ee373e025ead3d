import { assets, type LayoutLoader } from './engine/assets/assets'
import { mainWindows } from './framework/windows/UIManager'
import { WindowID } from './framework/windows/WindowID'
import { layoutPath } from './layoutPath'

type Layout = Awaited<ReturnType<LayoutLoader>>

/** The layouts of the town and of its first conversation are part of the game's own script. */
const townFiles = import.meta.glob<Layout>(
  [
    './framework/**/*.layout.tsx',
    './guide/**/*.layout.tsx',
    './map/prefabs/**/*.layout.tsx',
    './map/view/UIMapView.layout.tsx',
    './shell/*.layout.tsx',
  ],
  { eager: true },
)

/** Every other layout of the game by its file. Each has a script of its own, which loads when it is first asked for. */
const otherFiles = import.meta.glob<Layout>([
  './**/*.layout.tsx',
  '!./framework/**',
  '!./guide/**',
  '!./map/prefabs/**',
  '!./map/view/UIMapView.layout.tsx',
  '!./shell/*.layout.tsx',
])

const files: Record<string, LayoutLoader> = {
  ...Object.fromEntries(Object.entries(townFiles).map(([file, layout]) => [file, async () => layout])),
  ...otherFiles,
}

/** Layouts that must be at hand from the start: the main windows and a few more. */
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
