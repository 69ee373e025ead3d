type Write = (...line: unknown[]) => void

const flushDelayMs = 1000
const waiting: (() => void)[] = []

/** The log of the game. Builds for players leave out `debug`. */
export const log: Pick<Console, 'debug' | 'info' | 'warn' | 'error'> = import.meta.env.PROD
  ? { debug: () => {}, info: later(console.info), warn: later(console.warn), error: withAllBefore }
  : console

/** The browser looks up each line's place in the scripts, which takes time. So lines are written later. */
function later(write: Write): Write {
  return (...line) => {
    if (waiting.push(() => write(...line)) === 1) setTimeout(writeWaiting, flushDelayMs)
  }
}

/** An error is written at once, after the lines that led to it. */
function withAllBefore(...line: unknown[]): void {
  writeWaiting()
  console.error(...line)
}

function writeWaiting(): void {
  for (const write of waiting.splice(0)) write()
}
