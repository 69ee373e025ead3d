import '../../../host/node'
import { DOMAdapter, type ICanvas, type Renderer } from 'pixi.js'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { screen } from '../../screen'
import { TextPicture, type TextStyle } from './TextPicture'

const usual = DOMAdapter.get()
const pen = new Proxy({}, { get: () => () => {}, set: () => true })

beforeAll(() => {
  const createCanvas = (width = 1, height = 1) =>
    ({ width, height, getContext: () => pen }) as unknown as ICanvas
  DOMAdapter.set({ ...usual, createCanvas })
})

afterAll(() => {
  DOMAdapter.set(usual)
  screen.fit(375, 812)
})

const style: TextStyle = {
  ...{ size: 30, lineHeight: 40, align: 0, color: 0, bold: false },
  ...{ outline: null, outlineWidth: 0, shadow: null, shadowDrop: 0 },
}
const lines = [{ runs: [{ text: '', color: null }], width: 3 }]

test('text is not stretched, however often the page is resized', () => {
  const picture = new TextPicture()
  for (const [width, height] of [
    [375, 812],
    [340, 736],
    [812, 375],
    [360, 780],
    [600, 900],
  ] as const) {
    screen.fit(width, height, 2)
    picture.show(lines, 90, 0, 0, style)
    picture.view.onRender?.({} as Renderer)
    const { texture } = picture.view
    const density = screen.pixelWidth / screen.width
    expect(texture.width * density, `${width} × ${height}`).toBeCloseTo(texture.source.pixelWidth)
    expect(texture.height * density, `${width} × ${height}`).toBeCloseTo(texture.source.pixelHeight)
  }
})

test('a canvas has its new size when it is sent to the graphics card', () => {
  const picture = new TextPicture()
  const show = (width: number) => {
    picture.show(lines, width, 0, 0, style)
    picture.view.onRender?.({} as Renderer)
  }
  show(90)
  const sent: number[][] = []
  const { source } = picture.view.texture
  source.on('resize', () => sent.push([source.resource.width, source.pixelWidth]))
  show(900)
  expect(sent).toEqual([[source.pixelWidth, source.pixelWidth]])
})
