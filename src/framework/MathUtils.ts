import type { Point } from '../engine/Node'
import { screen } from '../engine/screen'
import { host } from '../host/Host'
import { AppUtils } from './AppUtils'
import { ChannalID } from './channels'
import { log } from './log'

/** From these values on, a screen is tall: its height in page pixels in a browser, else height / width. */
const tallHeight = 780
const tallRatio = 16.5 / 9

/** Numbers, and the places of things on a plane. */
export class MathUtils {
  // Chance

  /** A whole number from `min` to `max`, both included. */
  static getRandom(min: number, max: number): number {
    return Math.floor(host.random() * (max - min + 1) + min)
  }

  /** A whole number from `min` up to, but not including, `max`. */
  static random(min: number, max: number): number {
    return Math.floor(host.random() * (max - min) + min)
  }

  /** Draws this many different whole numbers from `from` up to, but not including, `to`; all if there are fewer. */
  static roa(count: number, from: number, to: number): number[] {
    const candidates = Array.from({ length: Math.max(to - from, 0) }, (_, index) => from + index)
    const drawn = Math.min(count, candidates.length)
    return Array.from(
      { length: drawn },
      () => candidates.splice(MathUtils.random(0, candidates.length), 1)[0]!,
    )
  }

  /** Makes a generator whose numbers follow from its seed alone. */
  static createRandomHandle(seed: number): (max?: number, min?: number) => number {
    let state = seed
    return (max = 1, min = 0) => {
      state = (9301 * state + 49297) % 233280
      return min + (state / 233280) * (max - min)
    }
  }

  /** The time in ms, followed by a random number from 0 to 1000. */
  static generateUUID(): number {
    return Number(`${host.now()}${MathUtils.getRandom(0, 1000)}`)
  }

  /** A string of this many random digits; undefined for less than one. */
  static creatorRandomUUID(length: number): string | undefined {
    if (length <= 0) return undefined
    return Array.from({ length }, () => MathUtils.random(0, 10)).join('')
  }

  // Places

  static distance(a: Point, b: Point): number {
    return Math.hypot(a.x - b.x, a.y - b.y)
  }

  /** The direction from one point to another in degrees, counter-clockwise from the right, from 0 up to 360. */
  static getAngle(from: Point, to: Point): number {
    const angle = (Math.atan2(to.y - from.y, to.x - from.x) * 180) / Math.PI
    return angle < 0 ? angle + 360 : angle
  }

  /** The x of an item in a row. Only rows of one or two items are centred on 0. */
  static computePosX(index: number, spacing: number, count: number): number {
    return (-spacing / 2) * Math.floor(count / 2) + spacing * index
  }

  static isHightDevice(): boolean {
    const [width, height] = [screen.width * screen.scale, screen.height * screen.scale]
    const ratio = height / width
    log.info('isHightDevice ===============', width, height, ratio)
    return AppUtils.channalID === ChannalID.Web ? height >= tallHeight : ratio > tallRatio
  }

  // Numbers as strings

  /** Whether something reads as a decimal number. "-0" doesn't. */
  static isNumber(value: unknown): boolean {
    const text = String(value)
    return /^\d+(\.\d+)?$/.test(text) || (/^-\d+(\.\d+)?$/.test(text) && Number(text) !== 0)
  }

  /** Whether something reads as a number other than 0. */
  static judegeIsTrue(value: unknown): boolean {
    return Boolean(Number(value ?? 0))
  }

  /** Subtracts without floating-point errors: 0.3 and 0.1 give "0.2". */
  static Subtr(a: number, b: number): string {
    const digits = Math.max(...[a, b].map(value => (String(value).split('.')[1] ?? '').length))
    const scale = 10 ** digits
    return ((Math.round(a * scale) - Math.round(b * scale)) / scale).toFixed(digits)
  }

  /** Converts each hexadecimal digit to four bits, and skips all other characters. */
  static hex_to_bin(text = ''): string {
    const digits = text.match(/[\da-f]/gi) ?? []
    return digits.map(digit => Number.parseInt(digit, 16).toString(2).padStart(4, '0')).join('')
  }

  /** Converts bits to hexadecimal digits. Groups of four that contain anything but bits are skipped. */
  static bin_to_hex(bits: string | number): string {
    const text = String(bits)
    const groups = text.padStart(Math.ceil(text.length / 4) * 4, '0').match(/.{4}/gs) ?? []
    return groups
      .filter(group => /^[01]{4}$/.test(group))
      .map(group => Number.parseInt(group, 2).toString(16))
      .join('')
  }

  // Lists

  static getMin(values: readonly number[]): number | undefined {
    return values[MathUtils.getMinIdex(values) ?? 0]
  }

  /** Index of the smallest value, the first one if there are several. */
  static getMinIdex(values: readonly number[]): number | undefined {
    if (values.length === 0) return undefined
    return values.reduce((least, value, index) => (value < values[least]! ? index : least), 0)
  }

  static findAll<T>(
    list: readonly T[],
    predicate: (element: T, index: number, list: readonly T[]) => boolean,
  ): T[] {
    return list.filter(predicate)
  }
}
