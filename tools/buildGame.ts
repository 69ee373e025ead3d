import { build, type InlineConfig, mergeConfig } from 'vite'
import { buildContent } from './content/build'

/** The builds of the game: for the page, and for the two mini-game hosts. */
export const channels = ['Web', 'WX', 'QQ']

export function distOf(channel: string): string {
  return `dist/${channel}`
}

/** Builds the content and the game as players of this channel get it. */
export async function buildGame(channel: string, more: InlineConfig = {}): Promise<string> {
  if (!channels.includes(channel))
    throw new Error(`There is no channel "${channel}", only ${channels.join(', ')}`)
  await buildContent()
  process.env.VITE_CHANNEL = channel
  const outDir = distOf(channel)
  await build(mergeConfig({ logLevel: 'warn', build: { outDir, emptyOutDir: true } }, more))
  return outDir
}
