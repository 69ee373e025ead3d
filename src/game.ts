import type { LayoutLoader } from './engine/assets/assets'
import { assets } from './engine/assets/assets'
import { scenes } from './engine/scenes'
import './engine/widgets'
import './framework/widgets'
import { addLayouts } from './layouts'
import { addScenes } from './scenes'

/** Opens the start scene. The host, and where the assets are, must have been told before. */
export async function startGame(layouts?: Record<string, LayoutLoader>): Promise<void> {
  addLayouts(layouts)
  addScenes()
  await assets.loadBundle('resources')
  await scenes.load('start')
}
