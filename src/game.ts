import './parts'
import '#channel'
import type { LayoutLoader } from './engine/assets/assets'
import { assets } from './engine/assets/assets'
import { scenes } from './engine/scenes'
import './engine/widgets'
import './framework/widgets'
import { addLayouts } from './layouts'
import { addScenes } from './scenes'

/** Registers the game's layouts and scenes, and loads the first assets. */
export async function prepareGame(layouts?: Record<string, LayoutLoader>): Promise<void> {
  addLayouts(layouts)
  addScenes()
  await assets.loadBundle('resources')
}

/** Opens the start scene. The host, and where the assets are, must be set before. */
export async function startGame(layouts?: Record<string, LayoutLoader>): Promise<void> {
  await prepareGame(layouts)
  await scenes.load('start')
}
