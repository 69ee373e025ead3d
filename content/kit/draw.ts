import type { Collage } from './collage'

interface Traits {
  /** How far it reaches out of its box. */
  reach: number
  /** Pixels drawn for one design unit. */
  scale: number
  /** Edges that keep their size when it is stretched: left, top, right, bottom. */
  border?: [number, number, number, number]
  /** Pictures of one place share small sheets, which come and go with it. */
  place?: string
  /** What it is a part of, and where its upper left corner lies there. */
  part?: { of: Collage; x: number; y: number }
}

/**
 * Something drawn in a box of design units. What reaches out of the box, such as a shadow, is shown but doesn't
 * count in the size: a button is as large as its layout says.
 */
export class Drawing implements Traits {
  readonly reach: number
  readonly scale: number
  readonly border?: Traits['border']
  readonly place?: string
  readonly part?: Traits['part']

  constructor(
    readonly width: number,
    readonly height: number,
    /** SVG elements; the box's top left corner is at 0, 0. */
    readonly svg: string,
    { reach = 0, scale = 2, border, place, part }: Partial<Traits> = {},
  ) {
    this.reach = reach
    this.scale = scale
    this.border = border
    this.place = place
    this.part = part
  }

  /** Moves it to the right and down. */
  at(x: number, y: number): Drawing {
    return this.inside(`transform="translate(${x} ${y})"`)
  }

  /** Turns it clockwise around its middle. */
  turned(degrees: number): Drawing {
    return this.inside(`transform="rotate(${degrees} ${this.width / 2} ${this.height / 2})"`)
  }

  scaled(factor: number): Drawing {
    const svg = `<g transform="scale(${factor})">${this.svg}</g>`
    return new Drawing(this.width * factor, this.height * factor, svg, {
      ...this,
      reach: Math.ceil(this.reach * factor),
      border: this.border?.map(edge => edge * factor) as Traits['border'],
    })
  }

  /** As large as fits into a box of this size. */
  within(width: number, height = width): Drawing {
    return this.scaled(Math.min(width / this.width, height / this.height))
  }

  mirrored(): Drawing {
    return this.inside(`transform="translate(${this.width} 0) scale(-1 1)"`)
  }

  faded(opacity: number): Drawing {
    return this.inside(`opacity="${opacity}"`)
  }

  /** Puts a soft shadow below it. */
  shaded(depth = 3, colour = '#6b3f1d', opacity = 0.3): Drawing {
    return this.cast(depth, depth * 0.8, colour, opacity)
  }

  /** Lets light of this colour shine around it. */
  glowing(colour: string, size = 8): Drawing {
    return this.cast(0, size / 2, colour, 1)
  }

  blurred(radius: number): Drawing {
    const filter = `<feGaussianBlur stdDeviation="${radius}"/>`
    return this.filtered(`blur-${radius}`, filter, 3 * radius)
  }

  /** Pixels drawn for one design unit: 2 keeps edges crisp on every phone, soft backgrounds do with less. */
  detailed(scale: number): Drawing {
    return new Drawing(this.width, this.height, this.svg, { ...this, scale })
  }

  /** Puts it into the sheets of a place. */
  beside(place: string): Drawing {
    return new Drawing(this.width, this.height, this.svg, { ...this, place })
  }

  /** Tells how wide the edges are that keep their size when it is stretched. */
  stretching(left: number, top = left, right = left, bottom = top): Drawing {
    return new Drawing(this.width, this.height, this.svg, { ...this, border: [left, top, right, bottom] })
  }

  /** Shows what lies outside of its box, up to this distance. */
  reaching(reach: number): Drawing {
    return new Drawing(this.width, this.height, this.svg, { ...this, reach })
  }

  private cast(depth: number, blur: number, colour: string, opacity: number): Drawing {
    const light = `flood-color="${colour}" flood-opacity="${opacity}"`
    const filter = `<feDropShadow dx="0" dy="${depth}" stdDeviation="${blur}" ${light}/>`
    return this.filtered(`cast-${depth}-${blur}-${colour.slice(1)}-${opacity}`, filter, depth + 3 * blur)
  }

  /** Filters of one name are the same everywhere. `reach` is how far it makes the drawing larger. */
  private filtered(name: string, filter: string, reach: number): Drawing {
    const definition = `<filter id="${name}" x="-0.5" y="-0.5" width="2" height="2">${filter}</filter>`
    const svg = `${definition}<g filter="url(#${name})">${this.svg}</g>`
    return new Drawing(this.width, this.height, svg, { ...this, reach: this.reach + Math.ceil(reach) })
  }

  private inside(attribute: string): Drawing {
    return new Drawing(this.width, this.height, `<g ${attribute}>${this.svg}</g>`, this)
  }
}

/** The pictures of a group, by their paths. */
export type Pictures = Record<string, Drawing>

/** What the modules of `content/drawings` give: an SVG document, alone or with the box that counts as its size. */
type Source =
  string | { svg: string; width: number; height: number; reach?: number; stretch?: Traits['border'] }

/** A drawing of `content/drawings`, to be listed as it is or put together with others. */
export function drawn(source: Source): Drawing {
  if (typeof source !== 'string') {
    const { width, height, svg, reach, stretch } = source
    return new Drawing(width, height, svg, { reach, border: stretch })
  }
  const sideOf = (side: string) => Number(source.match(`^<svg [^>]*? ${side}="([^"]+)"`)![1])
  return new Drawing(sideOf('width'), sideOf('height'), source)
}

/** An icon of the emoji set, such as "hammer"; people are best in their "-light" form. */
export function emoji(name: string, size = 100): Drawing {
  return new Drawing(size, size, `<g transform="scale(${size / 32})"><emoji name="${name}"/></g>`)
}

/** A letter of the game's font; its outline is filled with the colour around it. */
export function letter(char: string, size: number): Drawing {
  return new Drawing(size, size, `<letter char="${char}" size="${size}"/>`)
}

/** Whatever SVG can draw. Fills may be those that `down`, `across` and `ball` return. */
export function svg(width: number, height: number, ...elements: string[]): Drawing {
  const body = elements.join('')
  return new Drawing(width, height, definitionsFor(body) + body)
}

/** Puts drawings on top of each other, each around the middle unless it has been moved. */
export function stack(width: number, height: number, ...parts: Drawing[]): Drawing {
  const placed = parts.map(part => part.at((width - part.width) / 2, (height - part.height) / 2).svg)
  return new Drawing(width, height, placed.join(''), { reach: Math.max(...parts.map(part => part.reach)) })
}

/** A thing that lies on a board cell or in a row of rewards. */
export function item(...parts: Drawing[]): Drawing {
  return stack(100, 100, ...parts).shaded()
}

/** Colours from the top to the bottom. */
export type Gradient = [top: string, bottom: string]

export interface PanelLook {
  radius: number
  fill: Gradient
  /** Width and colour of the border. */
  rim?: [number, string]
  /** Height and colour of the edge below, as of a thick board. */
  edge?: [number, string]
  /** How far the soft shadow below it reaches. */
  shadow?: number
  /** Colour of a line along the upper edge: light for what stands out, dark for what lies deeper. */
  light?: string
  /** The height it is mostly used at. Without one it is made for any height. */
  height?: number
  /** Without one it is made for any width. */
  width?: number
}

/** A rounded board. It stretches to any size unless both width and height are given. */
export function panel(look: PanelLook): Drawing {
  const { radius, fill, rim, edge, shadow = 0, light } = look
  const { width = 2 * radius + 8, height = 3 * radius } = look
  // A board that grows far has its gradient between the corners only, where it spreads evenly.
  const paint = look.height ? down(...fill) : down(fill[0], fill[0], fill[1], fill[1])
  const depth = edge?.[0] ?? 0
  const rimWidth = rim?.[0] ?? 0
  // The border covers the last of the paint, so that nothing shines through between them.
  const inset = Math.max(rimWidth - 0.5, 0)

  const board = (look: string, margin = 0, top = margin) => {
    const size = `width="${width - 2 * margin}" height="${height - margin - top}" rx="${radius - margin}"`
    return svg(width, height, `<rect x="${margin}" y="${top}" ${size} ${look}/>`)
  }
  const layers: Drawing[] = []
  if (shadow) {
    const soft = board('fill="#6b3f1d"', 1)
      .blurred(shadow / 3)
      .faded(0.3)
    layers.push(soft.at(0, depth + shadow / 3))
  }
  if (edge) layers.push(board(`fill="${edge[1]}"`).at(0, depth))
  if (light) layers.push(board(`fill="${light}"`, inset))
  layers.push(board(`fill="${paint}"`, inset, light ? inset + 3 : inset))
  if (rim) layers.push(board(`fill="none" stroke="${rim[1]}" stroke-width="${rimWidth}"`, rimWidth / 2))
  const whole = stack(width, height, ...layers).reaching(depth + 2 * shadow)
  return look.width && look.height ? whole : whole.stretching(radius)
}

/** A fill that changes from the top of a shape to its bottom. */
export function down(...colours: string[]): string {
  return paint('down', colours)
}

/** A fill that changes from the left of a shape to its right. */
export function across(...colours: string[]): string {
  return paint('across', colours)
}

/** A fill that makes a shape look round: lit from the top left, darker towards its edge. */
export function ball(...colours: string[]): string {
  return paint('ball', colours)
}

/** A fill that is strong in the middle of a shape and gone at its edge. */
export function glow(colour: string): string {
  return paint('glow', [colour, `${colour}00`])
}

function paint(kind: string, colours: string[]): string {
  return `url(#${kind}${colours.map(colour => colour.replace('#', '-')).join('')})`
}

/** The gradients that the fills in `body` name. */
function definitionsFor(body: string): string {
  const names = new Set(body.match(/(?<=url\(#)(down|across|ball|glow)(-[0-9a-f]+)+/g))
  return [...names].map(gradient).join('')
}

function gradient(name: string): string {
  const [kind, ...colours] = name.split('-')
  const stops = colours.map((colour, index) => {
    return `<stop offset="${index / (colours.length - 1)}" stop-color="#${colour}"/>`
  })
  if (kind === 'ball' || kind === 'glow') {
    const circle = kind === 'ball' ? 'cx="0.35" cy="0.3" r="0.75"' : 'cx="0.5" cy="0.5" r="0.5"'
    return `<radialGradient id="${name}" ${circle}>${stops.join('')}</radialGradient>`
  }
  const end = kind === 'down' ? 'x2="0" y2="1"' : 'x2="1" y2="0"'
  return `<linearGradient id="${name}" x1="0" y1="0" ${end}>${stops.join('')}</linearGradient>`
}
