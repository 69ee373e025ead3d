import { type ColorMatrix, ColorMatrixFilter, type Container, Rectangle, Sprite, Texture } from 'pixi.js'
import { type Drawer, engine } from '../Engine'

/** How bright red, green and blue look to the eye. */
const light = [0.3, 0.59, 0.11]
/** Turns every colour into one of paper, lighter or darker: a plain grey would look dead. */
const matrix = [
  ...[1.06, 1.01, 0.92].flatMap(tint => [...light.map(share => share * tint), 0, 0]),
  ...[0, 0, 0, 1, 0],
] as ColorMatrix

let filter: ColorMatrixFilter | null = null

/** Takes the colours out of a picture and all in it, or gives them back. */
export function setGrey(view: Container, isGrey: boolean): void {
  if (!engine.drawer || isGrey === (view.filters?.length ?? 0) > 0) return
  if (!filter) {
    filter = new ColorMatrixFilter({ resolution: 'inherit' })
    filter.matrix = matrix
  }
  view.filters = isGrey ? [filter] : []
}

export function compileGreyShader(drawer: Drawer): void {
  const sample = new Sprite(Texture.WHITE)
  setGrey(sample, true)
  drawer.snapshot(sample, new Rectangle(0, 0, 4, 4), 1).destroy(true)
  sample.destroy()
}
