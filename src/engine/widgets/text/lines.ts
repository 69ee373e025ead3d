import { fonts } from './fonts'
import { lineBreakCost } from './lineBreakCost'

/** Letters in a row that share a colour; without one they take the text's. */
export interface Run {
  text: string
  color: number | null
}

/** One line of a text. Its width is a share of the font size. */
export interface Line {
  runs: Run[]
  width: number
}

interface Letter extends Run {
  width: number
}

/** Letters that no line break parts. */
interface Piece {
  letters: Letter[]
  width: number
  /** The width of the spaces at its end. */
  blank: number
  /** How much a reader minds when a line ends here. */
  cost: number
}

interface Options {
  /** Cuts words that fill more than a line. */
  cutWords?: boolean
  /** Makes the lines about equally long. */
  isEven?: boolean
}

/** Keeps the rounding of widths from breaking a line that just fits. */
const slack = 0.01
// Penalties besides `lineBreakCost`. One more line is worse than all the rest together.
const lineCost = 1000
/**
 * For an empty line; a half-empty one gets a quarter, and the last one nothing. With `isEven`, `unevenCost`
 * takes its place, for the last line, too.
 */
const emptyCost = 2
const unevenCost = 3
/** A last line that is no wider than this. */
const shortCost = 1
const shortWidth = 2.5

/** Breaks a text into as few lines as `room`, a share of the font size, allows, and where a reader minds it least. */
export function breakLines(
  runs: readonly Run[],
  room = Number.POSITIVE_INFINITY,
  options: Options = {},
): Line[] {
  return paragraphsOf(runs).flatMap(letters => {
    const line = joinLetters(letters)
    if (line.width <= room + slack) return [line]
    return joinPieces(piecesOf(letters, options.cutWords ? room : Number.POSITIVE_INFINITY), room, options)
  })
}

function paragraphsOf(runs: readonly Run[]): Letter[][] {
  const paragraphs: Letter[][] = [[]]
  for (const { text, color } of runs) {
    for (const char of text) {
      if (char === '\n') paragraphs.push([])
      else paragraphs.at(-1)!.push({ text: char, color, width: fonts.widthOf(char) })
    }
  }
  return paragraphs
}

/** Takes a text apart wherever a line may end, and words that are wider than `maxWidth`, too. */
function piecesOf(letters: readonly Letter[], maxWidth: number): Piece[] {
  const pieces: Piece[] = []
  for (const letter of letters) {
    const { text, width } = letter
    const last = pieces.at(-1)
    const cost = last ? lineBreakCost(last.letters.at(-1)!.text, text) : 0
    const isBlank = text === ' '
    if (last && cost === null && (isBlank || last.width + width <= maxWidth + slack)) {
      last.letters.push(letter)
      last.width += width
      last.blank = isBlank ? last.blank + width : 0
      continue
    }
    if (last) last.cost = cost ?? 0
    pieces.push({ letters: [letter], width, blank: isBlank ? width : 0, cost: 0 })
  }
  return pieces
}

/** Finds the lines that cost least together. */
function joinPieces(pieces: readonly Piece[], room: number, { isEven }: Options): Line[] {
  /** The best way to end a line before each piece: what everything up to there costs, and where that line starts. */
  const ways = [{ cost: 0, start: 0 }]
  for (const [last, { blank, cost }] of pieces.entries()) {
    const isEnd = last === pieces.length - 1
    let best = { cost: Number.POSITIVE_INFINITY, start: last }
    let width = -blank
    for (let start = last; start >= 0; start--) {
      width += pieces[start]!.width
      if (width > room + slack && start < last) break
      const empty = (isEven ? unevenCost : isEnd ? 0 : emptyCost) * (1 - width / room) ** 2
      const short = isEnd && width < shortWidth ? shortCost : 0
      const whole = ways[start]!.cost + lineCost + cost + empty + short
      if (whole < best.cost) best = { cost: whole, start }
    }
    ways.push(best)
  }
  const lines: Line[] = []
  for (let end = pieces.length; end > 0; end = ways[end]!.start) {
    lines.unshift(joinLetters(pieces.slice(ways[end]!.start, end).flatMap(piece => piece.letters)))
  }
  return lines
}

/** Width of the longest line. */
export function widestOf(lines: readonly Line[]): number {
  return Math.max(...lines.map(line => line.width))
}

/** Puts neighbours of one colour together and drops the blanks at the end of the line. */
function joinLetters(letters: Letter[]): Line {
  const runs: Run[] = []
  let last = letters.length
  while (last > 0 && letters[last - 1]!.text === ' ') last--
  let width = 0
  for (const { text, color, width: own } of letters.slice(0, last)) {
    const run = runs.at(-1)
    if (run && run.color === color) run.text += text
    else runs.push({ text, color })
    width += own
  }
  return { runs, width }
}
