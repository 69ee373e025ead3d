import type { CanvasFileOptions, HostCanvas, HostRect, ModalOptions } from '../MiniGameRuntime'
import { playVideo } from '../playVideo'
import type { Excursion, HostScreen, Overlay } from './HostScreen'

type Props = Record<string, unknown>

/** Makes an element with these properties and this content. */
export function element<Tag extends keyof HTMLElementTagNameMap>(
  tag: Tag,
  props: Props = {},
  ...content: (Node | string | undefined)[]
): HTMLElementTagNameMap[Tag] {
  const made = Object.assign(document.createElement(tag), props)
  made.append(...content.filter(one => one !== undefined))
  return made
}

/** Shows on the page what belongs to the host, around and over the game. */
export class PageScreen implements HostScreen {
  readonly avatar = new URL('vemo/share/avatar.jpg', document.baseURI).href

  get size(): HostScreen['size'] {
    const { innerWidth: windowWidth, innerHeight: windowHeight, devicePixelRatio: pixelRatio } = window
    return { windowWidth, windowHeight, pixelRatio }
  }

  say(text: string, ms: number): void {
    const toast = element('div', { className: 'host-toast', textContent: text })
    document.body.append(toast)
    window.setTimeout(() => toast.remove(), ms)
  }

  /** Escape closes a question without confirming it. */
  ask(question: ModalOptions, answer: (isConfirmed: boolean) => void): void {
    const { title, content, showCancel = true, cancelText = '取消', confirmText = '确定' } = question
    const texts = [title, content].filter(Boolean).map(text => element('p', {}, text))
    this.open([...texts], showCancel ? [cancelText, confirmText] : [confirmText], answer)
  }

  playVideo(answer: (isWhole: boolean) => void): void {
    playVideo(answer)
  }

  /** Stands in for a chat, in which the card can be sent, or tapped as a friend would. */
  goElsewhere(
    { title, text, picture, query, action = '发送' }: Excursion,
    answer: (isDone: boolean) => void,
  ): void {
    const content = [
      element('p', {}, title),
      text ? element('small', {}, text) : undefined,
      picture ? element('img', { src: picture, alt: '' }) : undefined,
      query
        ? element('a', { href: `?player=friend&${query}`, target: '_blank' }, '像朋友那样打开')
        : undefined,
    ]
    this.open(content, ['返回游戏', action], answer)
  }

  private open(
    content: (Node | undefined)[],
    buttons: string[],
    answer: (isConfirmed: boolean) => void,
  ): void {
    const dialog = element('dialog', { className: 'host-dialog' }, ...content)
    const row = buttons.map((text, index) => {
      const isLast = index === buttons.length - 1
      return element('button', { onclick: () => dialog.close(isLast ? 'confirm' : '') }, text)
    })
    dialog.append(element('footer', {}, ...row))
    dialog.onclose = () => {
      dialog.remove()
      answer(dialog.returnValue === 'confirm')
    }
    document.body.append(dialog)
    dialog.showModal()
  }

  createOverlay(text: string, rect: HostRect, tapped: () => void): Overlay {
    const box = element('button', { className: 'host-overlay', hidden: true, onclick: tapped }, text)
    box.classList.toggle('is-ad', text !== '')
    const move = ({ left, top, width, height }: HostRect) => {
      const sides = { left, top, width, height: height ?? 0 }
      for (const [side, pixels] of Object.entries(sides)) box.style.setProperty(side, `${pixels}px`)
    }
    move(rect)
    document.body.append(box)
    return {
      show: () => {
        box.hidden = false
      },
      hide: () => {
        box.hidden = true
      },
      move,
      remove: () => box.remove(),
    }
  }

  createCanvas(): HostCanvas {
    const canvas = document.createElement('canvas')
    const toTempFilePath = (options: CanvasFileOptions) => exportPart(canvas, options)
    return Object.assign(canvas, { toTempFilePath }) as unknown as HostCanvas
  }

  readonly gameCanvas: HostScreen['gameCanvas'] = {
    toTempFilePath: options => exportPart(document.querySelector('canvas')!, options),
  }
}

/** Gives a part of a canvas as a file. */
function exportPart(canvas: HTMLCanvasElement, options: CanvasFileOptions): void {
  // What the graphics card has drawn is there only until the frame ends.
  requestAnimationFrame(() => {
    try {
      const { x, y, width, height, destWidth, destHeight } = options
      const part = element('canvas', { width: destWidth, height: destHeight })
      part.getContext('2d')!.drawImage(canvas, x, y, width, height, 0, 0, destWidth, destHeight)
      options.success?.({ tempFilePath: part.toDataURL('image/jpeg') })
    } catch (error) {
      options.fail?.(error)
    }
    options.complete?.()
  })
}
