import { host } from '../../host/Host'
import { AppUtils } from '../AppUtils'
import { StringType } from '../tables/LevelUtils'

/** A passage of a text, plain or in one colour. */
export interface TextRun {
  type: StringType
  /** Six hexadecimal digits; empty for a plain passage. */
  color: string
  stringArr: string
}

const colouredRun = /<color=#([\da-f]{6})>(.*?)<\/c(?:olor)?>/is

export class StringUtils {
  /** The prefix of every server address: the scheme and "://". */
  static getUrlHead(): string {
    return AppUtils.urlHead
  }

  /** Fills a number with zeros in front. One that is wider stays whole. */
  static prefixInteger(value: number, width: number): string {
    return String(value).padStart(width, '0')
  }

  /** Turns each "/n" in a text of the tables into a line break. */
  static lineFeed(text?: string | null): string {
    return (text ?? '').replaceAll('/n', '\n')
  }

  /** Cuts a text at its marks "<color=#ff8800>…</c>". */
  static cutRickTextString(text: string): TextRun[] {
    const runs: TextRun[] = []
    // Comes as a plain passage, a colour and its passage, the next plain one, and so on.
    const parts = text.split(colouredRun)
    for (let i = 0; i < parts.length; i += 3) {
      const [plain, color, coloured] = parts.slice(i, i + 3)
      if (plain) runs.push({ type: StringType.Common, color: '', stringArr: plain })
      if (color) runs.push({ type: StringType.Special, color, stringArr: coloured! })
    }
    return runs
  }

  /** Draws the index of one entry; its chance is its share of all weights. Without any weight all are equal. */
  static randomByWeight(weights: readonly (number | undefined)[]): number {
    const total = weights.reduce<number>((sum, weight) => sum + (weight ?? 0), 0)
    if (total <= 0) return Math.floor(host.random() * weights.length)
    const draw = host.random() * total
    let sum = 0
    return weights.findIndex(weight => {
      sum += weight ?? 0
      return draw < sum
    })
  }

  /** The Chinese numeral of a digit. It follows "周" to name a weekday, so 0 and 7 both read as Sunday. */
  static num2chs(digit: number | string): string {
    return '日一二三四五六日八九'[Number(digit)] ?? ''
  }
}
