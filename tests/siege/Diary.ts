import { host } from '../../src/host/Host'
import type { Order } from './Books'

interface Line {
  text: string
  order?: Order
}

/** What has happened, for whoever must find out why something went wrong. */
export class Diary {
  /** How many deeds there were. */
  step = 0
  private readonly lines: Line[] = []

  note(text: string, order?: Order): void {
    const time = new Date(host.now()).toISOString().slice(0, 19)
    const about = order ? `${order.what} (${order.id ?? 'no number yet'}): ` : ''
    this.lines.push({ text: `${this.step}  ${time}  ${about}${text}`, order })
  }

  /** All lines about an order, and the latest ones about anything. */
  read(order?: Order): string {
    const isTold = (line: Line, index: number) =>
      (order && line.order === order) || index >= this.lines.length - 40
    return this.lines
      .filter(isTold)
      .map(({ text }) => text)
      .join('\n')
  }
}
