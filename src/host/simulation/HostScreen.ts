import type { HostCanvas, HostRect, ModalOptions, SystemInfo } from '../MiniGameRuntime'

/** Where the player goes from the game, such as a chat with friends, customer service or a payment. */
export interface Excursion {
  title: string
  text?: string
  picture?: string
  /** The query of the launch that the card leads to. */
  query?: string
  /** What the player goes there for, if not to send something. */
  action?: string
}

/** Something of the host's that lies over the game. */
export interface Overlay {
  show(): void
  hide(): void
  move(rect: HostRect): void
  remove(): void
}

/** Everything that a simulated host shows of its own: on the page, or by the script of a test. */
export interface HostScreen {
  readonly size: Pick<SystemInfo, 'windowWidth' | 'windowHeight' | 'pixelRatio'>
  /** The player's picture at the host. */
  readonly avatar: string
  say(text: string, ms: number): void
  /** Answers with true when the player confirms. */
  ask(question: ModalOptions, answer: (isConfirmed: boolean) => void): void
  /** Answers with true when the video has run to its end. */
  playVideo(answer: (isWhole: boolean) => void): void
  /** Answers once the player is back, with true when they did what they went for. */
  goElsewhere(excursion: Excursion, answer: (isDone: boolean) => void): void
  /** Creates an overlay, which is hidden at first. Without a text it is invisible, but can be tapped. */
  createOverlay(text: string, rect: HostRect, tapped: () => void): Overlay
  createCanvas(): HostCanvas
  /** What the game draws on. */
  readonly gameCanvas?: Pick<HostCanvas, 'toTempFilePath'>
}
