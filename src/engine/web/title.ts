import { engine, type Title } from '../Engine'
import { compileForNextVisit } from './nextVisit'
import { rememberFirstPixels } from './pixels'

let left: () => void
/** Resolves when the title has left, or at once where there is none. */
export const afterTitle = new Promise<void>(resolve => (left = resolve))
if (!globalThis.document?.querySelector('.title')) left!()

/** The title as the page has it from the start. */
export class PageTitle implements Title {
  /** The bar's filling, and the boat on it. */
  private readonly moving: HTMLElement[]
  private readonly percentage: HTMLElement

  constructor(private readonly view: HTMLElement) {
    this.moving = [...view.querySelectorAll<HTMLElement>('i, .boat')]
    this.percentage = view.querySelector('b')!
  }

  get isBelow(): boolean {
    return this.view.classList.contains('below')
  }
  set isBelow(value: boolean) {
    if (value !== this.isBelow) this.view.classList.toggle('below', value)
  }

  fill(share: number): void {
    for (const { style } of this.moving) {
      style.setProperty('--share', String(share))
      // The title leaves before a transition would have filled the bar.
      if (share === 1) style.transition = 'none'
    }
    this.percentage.textContent = ` ${Math.round(100 * share)}%`
  }

  write(name: string, text: string): void {
    this.view.querySelector(`.${name}`)!.textContent = text
  }

  leave(): void {
    engine.title = null
    this.isBelow = true
    // By then the canvas has been drawn.
    requestAnimationFrame(() => {
      this.view.remove()
      performance.mark('town')
      left()
      rememberFirstPixels()
      compileForNextVisit()
    })
  }
}
