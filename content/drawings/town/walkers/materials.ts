import type { Brush } from '../../../kit/brush'
import { many } from '../../../kit/repeat'
import { at, dot, ellipse, stroke } from '../../../kit/shapes'
import type { Material, Skin } from './person'

export const skins = {
  fair: { light: '#fff0e4', tone: '#ffdcc6', deep: '#f6bd9f', shade: '#d9704f', blush: '#f77f7c' },
  warm: { light: '#ffe9d6', tone: '#fdcfae', deep: '#eeaa84', shade: '#c4613a', blush: '#f2705f' },
  rosy: { light: '#ffeadb', tone: '#ffc9ac', deep: '#f2a283', shade: '#c9563a', blush: '#f4605a' },
  tanned: { light: '#ffdcbc', tone: '#f3b98d', deep: '#d98f62', shade: '#a24a24', blush: '#e8604a' },
  brown: { light: '#e9b48a', tone: '#cf8f63', deep: '#ab6a43', shade: '#6f321b', blush: '#cf4f3c' },
} satisfies Record<string, Skin>

export const brown: Material = { colours: ['#94685a', '#66433a', '#4a2f2c'], dark: '#2a1413', shine: 0.25 }
export const silver: Material = { colours: ['#ffffff', '#ebe9f4', '#c6c6de'], dark: '#7083b3', shine: 0.9 }
export const tuft: Material = { colours: ['#8a5636', '#5b3422'], dark: '#2a1413', shine: 0.25 }
export const plum: Material = { colours: ['#6a5f8c', '#453c66', '#2f2949'], dark: '#140f2c', shine: 0.25 }
export const mahogany: Material = { colours: ['#a3523f', '#74322c', '#51201f'], dark: '#2a0c10', shine: 0.25 }
export const ginger: Material = { colours: ['#f3a95c', '#d47a34', '#a95623'], dark: '#5a2008' }
export const cocoa: Material = { colours: ['#74525a', '#4e353e', '#35222b'], dark: '#100a10', shine: 0.25 }
export const chestnut: Material = { colours: ['#c27a4c', '#8d4c2f', '#6b3524'], dark: '#3d150c', shine: 0.32 }
export const wheaten: Material = { colours: ['#f0b45c', '#d0873a', '#b36a26'], dark: '#6e3208' }
export const coal: Material = { colours: ['#4a4154', '#2a2333'], dark: '#07060f', shine: 0.35 }
export const copper: Material = { colours: ['#fb9c58', '#e56c34', '#c44e24'], dark: '#5c1406' }
export const curly: Material = { colours: ['#74483c', '#4d2c2a', '#351d20'], dark: '#12060c', shine: 0.15 }
export const ink: Material = { colours: ['#62628a', '#3d3d5c', '#292945'], dark: '#080a1e', shine: 0.3 }
export const golden: Material = { colours: ['#ffe39a', '#f3bd5c', '#d8933a'], dark: '#7a4210', shine: 0.6 }

export const white: Material = { colours: ['#ffffff', '#f4f6fc', '#d6dcec'], dark: '#6d7fae', shine: 0.9 }
export const cream: Material = { colours: ['#fffaf0', '#fff1dc', '#ecd9bd'], dark: '#a06a50', shine: 0.8 }
export const navy: Material = { colours: ['#4f76bd', '#35589c', '#27437e'], dark: '#12244f', shine: 0.3 }
export const red: Material = { colours: ['#ff8a70', '#ec4f3f', '#c93430'], dark: '#741420' }
export const yellow: Material = { colours: ['#fff08a', '#ffd02e', '#f0a010'], dark: '#9a4a00', shine: 0.8 }
export const honey: Material = { colours: ['#ffe591', '#ffb938'], dark: '#9a4a00', shine: 0.8 }
export const straw: Material = { colours: ['#ffe9a8', '#f5c65e', '#d99a3c'], dark: '#8a4a10', shine: 0.6 }
export const blue: Material = { colours: ['#7fd0ff', '#3fa3ec', '#2678c4'], dark: '#12386e' }
export const denim: Material = { colours: ['#6f9fe0', '#4f7fcb', '#3f6cb8'], dark: '#132c5e' }
export const teal: Material = { colours: ['#7be3d4', '#36b3ac', '#1f8288'], dark: '#06363f' }
export const pink: Material = { colours: ['#f295a8', '#d9607f', '#b94468'], dark: '#6e1840' }
export const amber: Material = { colours: ['#ffd86a', '#f9ab3c', '#ee8a2c'], dark: '#8a2d08' }
export const wood: Material = { colours: ['#e6a868', '#b97a42'], dark: '#5a2a10' }
export const steel: Material = { colours: ['#f4f7fb', '#b9c4d4', '#8f9db4'], dark: '#3a4a6a', shine: 0.8 }
export const gold: Material = { colours: ['#ffe28a', '#f0a52e'], dark: '#7a3a10', shine: 0.7 }

/** One solid piece with soft edges of light and shadow. */
export function solid(brush: Brush, path: string, material: Material, { depth = 10, on = '' } = {}): string {
  const { colours, dark, shade = 0.5, shine = 0.45 } = material
  return brush.piece(path, brush.down(...colours), { depth, dark, shade, shine, on })
}

export const slab = (x: number, y: number, width: number, height: number, r = 6): string =>
  `M${x + r} ${y}h${width - 2 * r}q${r} 0 ${r} ${r}v${height - 2 * r}q0 ${r} ${-r} ${r}h${2 * r - width}` +
  `q${-r} 0 ${-r} ${-r}v${2 * r - height}q0 ${-r} ${r} ${-r}Z`
/** A drawing together with its mirror image. */
export const both = (body: string): string => body + at(480, 0, body, { mirrored: true })
/** Makes a drawing narrower, for the side view. */
export const squeezed = (body: string, width: number, x: number): string =>
  `<g transform="translate(${x} 0) scale(${width} 1)">${body}</g>`
export const gleam = (brush: Brush, path: string, colour = '#ffffff', opacity = 0.5): string =>
  `<g filter="${brush.blur(4)}">${stroke(path, colour, 13, opacity)}</g>`

export function flower(
  brush: Brush,
  x: number,
  y: number,
  radius: number,
  petal = '#ffffff',
  heart = '#ffc23d',
): string {
  const petals = many(5, index =>
    at(0, 0, ellipse(0, radius * -0.72, radius * 0.52, radius * 0.62, petal), { turn: index * 72 }),
  )
  const volume = brush.volume({ depth: 4, dark: '#b98a55', shade: 0.5, shine: 0.9 })
  return at(x, y, `<g filter="${volume}">${petals}</g>${dot(0, 0, radius * 0.42, heart)}`)
}
