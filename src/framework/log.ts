type Write = (...line: unknown[]) => void

const writingMs = 1000
const waiting: (() => void)[] = []

/** Where the game writes its lines for engineers. Builds for players leave out those of `debug`. */
export const log: Pick<Console, 'debug' | 'info' | 'warn' | 'error'> = import.meta.env.PROD
  ? { debug: () => {}, info: later(console.info), warn: later(console.warn), error: withAllBefore }
  : console

/** The browser notes where each line comes from, for which it reads parts of the scripts again: that can wait. */
function later(write: Write): Write {
  return (...line) => {
    if (waiting.push(() => write(...line)) === 1) setTimeout(writeWaiting, writingMs)
  }
}

/** An error comes at once, and after the lines that led to it. */
function withAllBefore(...line: unknown[]): void {
  writeWaiting()
  console.error(...line)
}

function writeWaiting(): void {
  for (const write of waiting.splice(0)) write()
}
