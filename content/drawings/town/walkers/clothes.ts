import type { Brush } from '../../../kit/brush'
import { darker, lighter } from '../../../kit/colours'
import { oval } from '../../../kit/outlines'
import { dot, shape, short, stroke } from '../../../kit/shapes'
import { both, slab, solid, squeezed } from './materials'
import type { Material, Person, View } from './person'

export const cuts = {
  shirt: 'M182 374Q240 348 298 374C314 424 316 490 312 540Q240 568 168 540C164 490 166 424 182 374Z',
  coat: 'M182 374Q240 348 298 374C316 430 324 510 328 576Q240 606 152 576C156 510 164 430 182 374Z',
  smock: 'M184 374Q240 348 296 374C318 432 336 510 344 580Q240 616 136 580C144 510 162 432 184 374Z',
  dress: 'M186 374Q240 348 294 374C304 432 336 508 360 572Q240 626 120 572C144 508 176 432 186 374Z',
}

/** Squeezes what is drawn for the chest, when the person is seen from the side. */
export const turnedTo = (view: View, body: string): string =>
  view === 'side' ? squeezed(body, 0.55, 154) : body

export const collar = (brush: Brush, view: View, material: Material, size = 1): string => {
  if (view === 'back')
    return solid(brush, 'M180 366Q240 346 300 366L304 390Q240 412 176 390Z', material, { depth: 5 })
  const neck =
    view === 'side'
      ? solid(brush, 'M190 368Q240 346 286 364L306 396Q286 416 262 398Q222 404 184 394Z', material, {
          depth: 5,
        })
      : both(
          solid(
            brush,
            'M240 404C226 384 204 366 180 364C166 376 164 396 172 412C198 424 226 420 240 404Z',
            material,
            { depth: 5 },
          ),
        )
  return size === 1
    ? neck
    : `<g transform="translate(240 366) scale(${size}) translate(-240 -366)">${neck}</g>`
}

export const button = (brush: Brush, view: View, y: number, material: Material): string =>
  solid(brush, oval(view === 'side' ? 292 : 240, y, 13), material, { depth: 4 })

export const ribbon = (brush: Brush, view: View, material: Material): string =>
  turnedTo(
    view,
    solid(
      brush,
      'M240 402C226 384 196 382 196 402S226 422 240 408C254 422 284 422 284 402S254 384 240 402Z',
      material,
      { depth: 4 },
    ),
  )

export function neckerchief(brush: Brush, view: View, material: Material): string {
  const ring = 'M172 362Q240 342 308 362C322 380 318 404 300 412Q240 430 180 412C162 404 158 380 172 362Z'
  if (view === 'back')
    return solid(
      brush,
      'M172 362Q240 342 308 362C322 380 316 400 300 408L240 466L180 408C164 400 158 380 172 362Z',
      material,
      { depth: 7 },
    )
  const ends =
    'M236 408C214 416 204 436 202 456C220 460 236 446 242 424C250 446 264 458 282 456C278 434 266 416 244 408Z'
  return (
    turnedTo(view, solid(brush, ends, material, { depth: 5 })) +
    solid(brush, ring, material, { depth: 8 }) +
    solid(brush, oval(view === 'side' ? 292 : 240, 414, view === 'side' ? 11 : 16, 15), material, {
      depth: 4,
    })
  )
}

export const apron = (brush: Brush, material: Material): string =>
  stroke('M200 350L204 430M280 350L276 430', material.colours[1]!, 14) +
  solid(brush, 'M196 420H284L292 480L322 500V640H158V500L188 480Z', material, { depth: 7 })
export const bib = (brush: Brush, material: Material): string =>
  stroke('M196 350L200 430M284 350L280 430', material.colours[1]!, 20) +
  solid(brush, 'M188 426H292V500H188Z', material, { depth: 5 }) +
  both(dot(280, 434, 9, '#ffd25e'))
export const bow = (colour: string): string =>
  stroke('M140 486H340', colour, 11) +
  shape('M240 486l-46 -24v48ZM240 486l46 -24v48ZM240 486l-20 56h16l8 -40l8 40h16Z', colour)
export const leaf = (brush: Brush, x: number, y: number): string =>
  solid(
    brush,
    `M${x} ${y + 18}C${x + 4} ${y - 10} ${x + 30} ${y - 16} ${x + 40} ${y - 10}C${x + 36} ${y + 12} ${x + 18} ${y + 22} ${x} ${y + 18}C${x - 18} ${y + 22} ${x - 36} ${y + 12} ${x - 40} ${y - 10}C${x - 30} ${y - 16} ${x - 4} ${y - 10} ${x} ${y + 18}Z`,
    { colours: ['#c9f58e', '#9adf66'], dark: '#2a6a20' },
    { depth: 4 },
  )

export function bodyOf(brush: Brush, { clothes, skin, girth = 1 }: Person, view: View): string {
  const { cut, cloth, around, chest, back, neck } = clothes
  const details =
    (around?.(brush) ?? '') + (view === 'back' ? (back?.(brush) ?? '') : turnedTo(view, chest?.(brush) ?? ''))
  const throat = shape(
    'M206 340H274L284 376Q240 400 196 376Z',
    brush.down([skin.shade, 0.2], [skin.deep, 0.7]),
  )
  const width = short(girth * (view === 'side' ? 0.86 : 1) * 100) / 100
  return (
    `<g transform="translate(${short(240 - 240 * width)} 0) scale(${width} 1)">` +
    `${throat}${solid(brush, cuts[cut], cloth, { depth: 11, on: details })}${neck?.(brush, view) ?? ''}</g>`
  )
}

// Limbs have no soft edges: these would show where two parts meet.

const round = (brush: Brush, colour: string): string =>
  brush.across(lighter(colour, 0.28), colour, darker(colour, 0.14))

export function upperArm(brush: Brush, { clothes, skin }: Person): string {
  const { colour, length } = clothes.sleeves
  const flesh = brush.across(skin.light, skin.tone, skin.deep)
  if (length === 'none') return shape(slab(-24, -24, 48, 112, 23), flesh)
  const arm = length === 'short' ? shape(slab(-20, -20, 40, 108, 19), flesh) : ''
  const sleeve =
    length === 'short' ? 'M-33 8C-36 -34 36 -34 33 8L34 44Q0 62 -34 44Z' : slab(-28, -24, 56, 118, 27)
  return arm + shape(sleeve, round(brush, colour))
}

export function lowerArm(brush: Brush, { clothes, skin }: Person): string {
  const { colour, lower = colour, length } = clothes.sleeves
  const flesh = brush.across(skin.light, skin.tone, skin.deep)
  if (length !== 'long') return shape(slab(-20, -20, 40, 108, 19), flesh) + dot(0, 72, 23, flesh)
  return (
    dot(0, 74, 22, flesh) +
    shape(slab(-28, -27, 56, 90, 24), round(brush, lower)) +
    stroke('M-22 54H22', darker(lower, 0.2), 6, 0.35)
  )
}

export function thigh(brush: Brush, { clothes: { legs }, skin }: Person): string {
  const { trousers, shorts, tights } = legs
  if (trousers || shorts)
    return shape(
      slab(-34, -24, 68, shorts ? 116 : 132, shorts ? 14 : 32),
      round(brush, (trousers ?? shorts)!),
    )
  return shape(
    slab(-24, -24, 48, 136, 23),
    tights ? round(brush, tights) : brush.across(skin.light, skin.tone, skin.deep),
  )
}

export function shin(brush: Brush, { clothes: { legs }, skin }: Person, view: View): string {
  const { trousers, tights, socks, shoes, boots } = legs
  const colour = trousers ?? tights
  const half = trousers ? 31 : 23
  const limb = shape(
    slab(-half, -24, half * 2, 118, half - 1),
    colour ? round(brush, colour) : brush.across(skin.light, skin.tone, skin.deep),
  )
  const sock = socks ? shape(slab(-25, 36, 50, 50, 10), round(brush, socks)) : ''
  const toe = view === 'side' ? 34 : 0
  const shaft = boots ? shape(slab(-35, 24, 70, 70, 14), round(brush, shoes)) : ''
  const shoe = `M-37 92C-38 62 -20 54 0 54S${34 + toe * 0.5} 62 ${37 + toe} 92Q${38 + toe} 106 ${24 + toe} 106H-24Q-38 106 -37 92Z`
  return (
    limb +
    sock +
    shaft +
    shape(shoe, brush.ball(lighter(shoes, 0.45), shoes, darker(shoes, 0.25))) +
    stroke(`M-30 100H${30 + toe}`, darker(shoes, 0.4), 6, 0.35)
  )
}
