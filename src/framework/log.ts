const writingMs = 1000
const lines: unknown[][] = []

/** Where the game writes its lines for engineers. Builds for players leave out those of `debug`. */
export const log: Pick<Console, 'debug' | 'info' | 'warn' | 'error'> = import.meta.env.PROD
  ? { ...console, debug: () => {}, info: writeLater }
  : console

/** The browser notes where each line comes from, for which it reads parts of the scripts again: that can wait. */
function writeLater(...line: unknown[]): void {
  if (lines.push(line) === 1) setTimeout(writeAll, writingMs)
}

function writeAll(): void {
  for (const line of lines.splice(0)) console.info(...line)
}
