import { StringUtils } from './StringUtils'

const twoDigits = (value: number) => StringUtils.prefixInteger(value, 2)

/** Countdowns take seconds, everything else ms since the epoch. Days are those of the device's time zone. */
export class TimeUtils {
  /** "01:02:03", or "02:03" below an hour. */
  static cdTimeToString(seconds: number): string {
    const [hours, minutes, rest] = clock(seconds)
    return hours > 0 ? joinClock(hours, minutes, rest) : joinClock(minutes, rest)
  }

  /** "01:02" in hours and minutes, below an hour in minutes and seconds. */
  static cdTimeToString2(seconds: number): string {
    const [hours, minutes, rest] = clock(seconds)
    return hours > 0 ? joinClock(hours, minutes) : joinClock(minutes, rest)
  }

  /** Splits a countdown into days, hours, minutes and what is left of the seconds. */
  static cdTimeToString3(seconds: number): { d: number; h: number; m: number; s: number } {
    return {
      d: Math.floor(seconds / 86400),
      h: Math.floor((seconds % 86400) / 3600),
      m: Math.floor((seconds % 3600) / 60),
      s: seconds % 60,
    }
  }

  /** "01天02时", or "02时03分" below a day; with letters in place of the words when not Chinese. */
  static cdTimeToString4(seconds: number, _unused?: unknown, isChinese = true): string {
    const { d, h, m } = TimeUtils.cdTimeToString3(seconds)
    const [days, hours, minutes] = isChinese ? ['天', '时', '分'] : ['d', 'h', 'm']
    return d > 0 ? twoDigits(d) + days + twoDigits(h) + hours : twoDigits(h) + hours + twoDigits(m) + minutes
  }

  /** Writes a countdown such as "1天2时3分", or "2时3分4秒" below a day, into a label. */
  static setTime(seconds: number, label: { text: string }, prefix = ''): void {
    const { d, h, m, s } = TimeUtils.cdTimeToString3(Math.floor(seconds))
    label.text = prefix + (d > 0 ? `${d}天${h}时${m}分` : `${h}时${m}分${s}秒`)
  }

  /** Reads a date such as "2023-06-06 10:00:00" or "2023-06-06T10:00:00" as local time. */
  static transformDate(date: Date | string): Date {
    // With slashes every platform reads local time; with dashes some take a bare date for universal time.
    return typeof date === 'string' ? new Date(date.replaceAll('-', '/').replace('T', ' ')) : date
  }

  static getMillTime(date: Date | string): number {
    return TimeUtils.transformDate(date).getTime()
  }

  /** How many ms `to` is later than `from`. */
  static getDifMillSeconds(from: Date | string, to: Date | string): number {
    return TimeUtils.getMillTime(to) - TimeUtils.getMillTime(from)
  }

  static getDifSeconds(from: Date | string, to: Date | string): number {
    return Math.floor(TimeUtils.getDifMillSeconds(from, to) / 1000)
  }

  static isSameDay(a: Date, b: Date): boolean {
    return a.getFullYear() === b.getFullYear() && a.getMonth() === b.getMonth() && a.getDate() === b.getDate()
  }

  static isSameDayTimestamp(a: number, b: number): boolean {
    return TimeUtils.isSameDay(new Date(a), new Date(b))
  }

  /** The midnight at which the day of this time began, even on a day on which the clocks change. */
  static normalTime(time: number): number {
    const date = new Date(time)
    return new Date(date.getFullYear(), date.getMonth(), date.getDate()).getTime()
  }

  /** "2024-03-05 09:07:03", or the date alone with the format "YYYY-MM-DD". */
  static moment(date: Date, format = 'YYYY-MM-DD HH:mm:ss'): string {
    const day = [date.getFullYear(), twoDigits(date.getMonth() + 1), twoDigits(date.getDate())].join('-')
    if (format === 'YYYY-MM-DD') return day
    return `${day} ${joinClock(date.getHours(), date.getMinutes(), date.getSeconds())}`
  }

  /** Year, month, day and hour. Month and day below 10 are strings such as "03", to be joined into a key. */
  static getCurDate(date: Date): [number, number | string, number | string, number] {
    const padded = (value: number) => (value < 10 ? twoDigits(value) : value)
    return [date.getFullYear(), padded(date.getMonth() + 1), padded(date.getDate()), date.getHours()]
  }

  /** Reads a date of the tables, "2024|1|20" with or without hour, minute and second. 0 when there is none. */
  static stringConvertToTimeStamp(text?: string | number | null): number {
    const parts = String(text ?? '').split('|')
    if (parts.length < 3 || parts.length > 6) return 0
    const [year, month, day, hour, minute, second] = Array.from({ length: 6 }, (_, i) => parts[i] || '00')
    return TimeUtils.getMillTime(`${year}/${month}/${day} ${hour}:${minute}:${second}`)
  }
}

/** Whole hours, minutes and seconds. */
function clock(seconds: number): [number, number, number] {
  return [Math.floor(seconds / 3600), Math.floor((seconds % 3600) / 60), Math.floor(seconds % 60)]
}

function joinClock(...parts: number[]): string {
  return parts.map(twoDigits).join(':')
}
