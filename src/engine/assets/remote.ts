import { ImageSource, Texture } from 'pixi.js'
import { host } from '../../host/Host'
import { SpriteFrame } from './types'

/** Loads a picture from any URL; rejects whatever isn't one. */
export async function loadPicture(address: string): Promise<SpriteFrame> {
  if (!/^https?:\/\//i.test(address)) throw new Error('This is no address on the web')
  if (!host.picture) throw new Error('This host shows no pictures')
  const resource = await host.picture(address)
  const texture = new Texture({ source: new ImageSource({ resource }) })
  return new SpriteFrame(address, texture, texture.width, texture.height)
}
