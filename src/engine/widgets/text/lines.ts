import { fonts } from './fonts'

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

/** Keeps the rounding of widths from breaking a line that just fits. */
const slack = 0.01
const cannotBegin = /[,.!?:;%)\]}~…，。！？：；％）】》」』”’、·～]/
const cannotEnd = /[([{（【《「『“‘#$￥]/
const wordLetter = /[^\s\u2e80-\udfff\uf900-\uffef]/

/**
 * Breaks a text into lines that are no wider than `room`, a share of the font size. Chinese breaks between any
 * two characters but not before a comma; words stay whole unless `cutWords` allows to cut what fills a line.
 */
export function breakLines(runs: readonly Run[], room = Number.POSITIVE_INFINITY, cutWords = false): Line[] {
  const lines: Line[] = []
  let line: Letter[] = []
  let width = 0
  /** How many letters the line keeps when it must break. */
  let keep = 0

  const end = (count: number) => {
    lines.push(joinLetters(line.slice(0, count)))
    line = line.slice(count)
    width = line.reduce((sum, letter) => sum + letter.width, 0)
    keep = 0
  }
  for (const { text, color } of runs) {
    for (const char of text) {
      if (char === '\n') {
        end(line.length)
        continue
      }
      const letter = { text: char, color, width: fonts.widthOf(char) }
      const previous = line.at(-1)
      if (previous && canBreak(previous.text, char)) keep = line.length
      if (char !== ' ' && width + letter.width > room + slack) {
        if (keep > 0) end(keep)
        if (cutWords && line.length > 0 && width + letter.width > room + slack) end(line.length)
      }
      line.push(letter)
      width += letter.width
    }
  }
  end(line.length)
  return lines
}

/** Makes the lines about equally long, as far as that takes no more of them: no word is left over at the end. */
export function balanceLines(runs: readonly Run[], lines: Line[]): Line[] {
  const narrower = breakLines(runs, widestOf(lines) - 0.5)
  if (narrower.length > lines.length || widestOf(narrower) >= widestOf(lines)) return lines
  return balanceLines(runs, narrower)
}

/** Width of the longest line. */
export function widestOf(lines: readonly Line[]): number {
  return Math.max(...lines.map(line => line.width))
}

function canBreak(before: string, after: string): boolean {
  if (after === ' ' || cannotBegin.test(after) || cannotEnd.test(before)) return false
  return !(wordLetter.test(before) && wordLetter.test(after))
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
