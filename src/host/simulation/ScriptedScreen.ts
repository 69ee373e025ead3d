import { host } from '../Host'
import type { HostCanvas, HostRect, ModalOptions } from '../MiniGameRuntime'
import type { Excursion, HostScreen, Overlay } from './HostScreen'

/** Draws nothing, but keeps the pictures that it was asked to draw, and where. */
export class ScriptedCanvas implements HostCanvas {
  width = 0
  height = 0
  readonly drawn: { picture: unknown; at: number[] }[] = []
  canExport = true

  getContext(): ReturnType<HostCanvas['getContext']> {
    return {
      clearRect: () => {
        this.drawn.length = 0
      },
      drawImage: (picture: unknown, ...at: number[]) => void this.drawn.push({ picture, at }),
    }
  }

  toTempFilePath({ success, fail }: Parameters<HostCanvas['toTempFilePath']>[0]): void {
    host.after(0, () => {
      if (this.canExport) success?.({ tempFilePath: 'file://card.jpg' })
      else fail?.({ errMsg: 'toTempFilePath:fail' })
    })
  }
}

/** What a host would show, where nobody looks. The player does as the test says. */
export class ScriptedScreen implements HostScreen {
  readonly size = { windowWidth: 375, windowHeight: 812, pixelRatio: 2 }
  readonly avatar = 'https://host.example/avatar.jpg'
  readonly canvases: ScriptedCanvas[] = []
  readonly said: string[] = []
  /** Questions that wait for an answer. */
  readonly questions: { question: ModalOptions; answer: (isConfirmed: boolean) => void }[] = []
  readonly excursions: Excursion[] = []
  readonly overlays: { text: string; rect: HostRect; isShown: boolean; tap: () => void }[] = []
  /** Whether videos are watched to their end, and how long they are watched. */
  watchesVideos = true
  videoMs = 3000
  /** How long the player stays away with a card, and whether it is sent. */
  awayMs = 6000
  sendsCards = true

  say(text: string): void {
    this.said.push(text)
  }

  ask(question: ModalOptions, answer: (isConfirmed: boolean) => void): void {
    this.questions.push({ question, answer })
  }

  /** Answers the question that was asked last. */
  reply(isConfirmed: boolean): void {
    this.questions.pop()?.answer(isConfirmed)
  }

  playVideo(answer: (isWhole: boolean) => void): void {
    host.after(this.videoMs, () => answer(this.watchesVideos))
  }

  goElsewhere(excursion: Excursion, answer: (isDone: boolean) => void): void {
    this.excursions.push(excursion)
    host.after(this.awayMs, () => answer(this.sendsCards))
  }

  createOverlay(text: string, rect: HostRect, tap: () => void): Overlay {
    const overlay = { text, rect: { ...rect }, isShown: false, tap }
    this.overlays.push(overlay)
    return {
      show: () => {
        overlay.isShown = true
      },
      hide: () => {
        overlay.isShown = false
      },
      move: next => {
        overlay.rect = { ...next }
      },
      remove: () => void this.overlays.splice(this.overlays.indexOf(overlay), 1),
    }
  }

  createCanvas(): HostCanvas {
    const canvas = new ScriptedCanvas()
    this.canvases.push(canvas)
    return canvas
  }
}
