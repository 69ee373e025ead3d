import type { Collage } from './collage'
import { definitionsFor } from './fills'

interface Traits {
  /** How far shadows and the like reach beyond the box. */
  reach: number
  /** Rendered pixels for each design unit. */
  scale: number
  /** Edges that keep their size when it is stretched: left, top, right, bottom. */
  border?: [number, number, number, number]
  /** Pictures with the same `place` share small sheets, which are loaded and released together. */
  place?: string
  /** The collage from which this picture is cut, and the position of its upper left corner there. */
  part?: { of: Collage; x: number; y: number }
}

/**
 * A picture in a box of design units. What reaches beyond the box, such as a shadow, is visible but not part
 * of its size: a button is as large as its layout says.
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

  /** Scales it to the largest size that fits into this box. */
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

  /** Adds a glow around it. */
  glowing(colour: string, size = 8): Drawing {
    return this.cast(0, size / 2, colour, 1)
  }

  blurred(radius: number): Drawing {
    const filter = `<feGaussianBlur stdDeviation="${radius}"/>`
    return this.filtered(`blur-${radius}`, filter, 3 * radius)
  }

  /** Sets the pixels for each design unit: 2 is crisp on every phone, less is enough for soft backgrounds. */
  detailed(scale: number): Drawing {
    return new Drawing(this.width, this.height, this.svg, { ...this, scale })
  }

  /** Puts it into sheets that only pictures with the same `place` share. */
  inSheetsOf(place: string): Drawing {
    return new Drawing(this.width, this.height, this.svg, { ...this, place })
  }

  /** Sets the edges that keep their size when it stretches. */
  stretching(left: number, top = left, right = left, bottom = top): Drawing {
    return new Drawing(this.width, this.height, this.svg, { ...this, border: [left, top, right, bottom] })
  }

  /** Shows what lies up to this far outside the box. */
  withOverflow(reach: number): Drawing {
    return new Drawing(this.width, this.height, this.svg, { ...this, reach })
  }

  private cast(depth: number, blur: number, colour: string, opacity: number): Drawing {
    const light = `flood-color="${colour}" flood-opacity="${opacity}"`
    const filter = `<feDropShadow dx="0" dy="${depth}" stdDeviation="${blur}" ${light}/>`
    return this.filtered(`cast-${depth}-${blur}-${colour.slice(1)}-${opacity}`, filter, depth + 3 * blur)
  }

  /** Equal names must mean equal filters: `name` becomes the id. `reach` is how much the drawing grows. */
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

/** The results of `content/drawings`: an SVG document, alone or with the box that counts as its size. */
type Source =
  string | { svg: string; width: number; height: number; reach?: number; stretch?: Traits['border'] }

/** Makes a picture from a drawing of `content/drawings`. */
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

/** A character of the game's font as an outline. It takes the colour of the SVG element around it. */
export function letter(char: string, size: number): Drawing {
  return new Drawing(size, size, `<letter char="${char}" size="${size}"/>`)
}

/** A picture from SVG elements. Their fills may come from `down`, `across` and `ball`. */
export function svg(width: number, height: number, ...elements: string[]): Drawing {
  const body = elements.join('')
  return new Drawing(width, height, definitionsFor(body) + body)
}

/** Puts pictures on top of each other. Each is centred, unless it was moved. */
export function stack(width: number, height: number, ...parts: Drawing[]): Drawing {
  const placed = parts.map(part => part.at((width - part.width) / 2, (height - part.height) / 2).svg)
  return new Drawing(width, height, placed.join(''), { reach: Math.max(...parts.map(part => part.reach)) })
}

/** A picture in the size of an item, for the board and for rows of rewards. */
export function item(...parts: Drawing[]): Drawing {
  return stack(100, 100, ...parts).shaded()
}
