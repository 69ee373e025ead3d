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
/** Knows where Chinese words end. Some hosts have none. */
const words = 'Segmenter' in Intl ? new Intl.Segmenter('zh', { granularity: 'word' }) : undefined
const particle = /[的了是在和也就都还再里吧呢啊吗会有我你他她它这那把给到去来不\p{P}\s]/u
const wordLetter = /[^\s\u2e80-\udfff\uf900-\uffef]/

/**
 * Breaks a text into lines that are no wider than `room`, a share of the font size, but not before a comma. Words
 * stay whole unless `cutWords` allows to cut what fills a line; Chinese ones only as far as that takes no more lines.
 */
export function breakLines(runs: readonly Run[], room = Number.POSITIVE_INFINITY, cutWords = false): Line[] {
  const lines = fillLines(runs, room, cutWords)
  if (lines.length < 2) return lines
  const whole = fillLines(runs, room, cutWords, wordEnds(runs))
  return whole.length > lines.length ? lines : whole
}

/** Where words may part. Two letters that stand alone are a word that no dictionary has, such as a name. */
function wordEnds(runs: readonly Run[]): Set<number> | undefined {
  if (!words) return undefined
  const ends = new Set<number>()
  let isAlone = false
  for (const { index, segment } of words.segment(runs.map(run => run.text).join(''))) {
    const isName = segment.length === 1 && !particle.test(segment)
    if (!isAlone || !isName) ends.add(index)
    isAlone = isName && !isAlone
  }
  return ends
}

/** Fills one line after the other. With `ends`, it breaks where a word ends, if one does. */
function fillLines(runs: readonly Run[], room: number, cutWords: boolean, ends?: Set<number>): Line[] {
  const lines: Line[] = []
  let line: Letter[] = []
  let width = 0
  /** How many letters the line keeps when it must break: whole words, or else as many as there is room for. */
  let keep = 0
  let most = 0
  /** How far the text is read. */
  let index = 0

  const end = (count: number) => {
    lines.push(joinLetters(line.slice(0, count)))
    line = line.slice(count)
    width = line.reduce((sum, letter) => sum + letter.width, 0)
    keep = most = 0
  }
  for (const { text, color } of runs) {
    for (const char of text) {
      const isWordEnd = ends?.has(index) ?? true
      index += char.length
      if (char === '\n') {
        end(line.length)
        continue
      }
      const letter = { text: char, color, width: fonts.widthOf(char) }
      const previous = line.at(-1)
      if (previous && canBreak(previous.text, char)) {
        most = line.length
        if (isWordEnd) keep = most
      }
      if (char !== ' ' && width + letter.width > room + slack) {
        if (most > 0) end(keep || most)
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
  const narrower = fillLines(runs, widestOf(lines) - 0.5, false, wordEnds(runs))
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
