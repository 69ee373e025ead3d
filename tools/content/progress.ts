/** Shows how far long work has come, in one line that is overwritten. Short work shows nothing. */
export class Progress {
  private expected = 0
  private done = 0
  private nextLine = performance.now() + 1000

  constructor(private readonly what: string) {}

  expect(count: number): void {
    this.expected += count
  }

  advance(): void {
    this.done++
    const now = performance.now()
    if (now < this.nextLine) return
    const { isTTY } = process.stdout
    // A log keeps each line, so it gets fewer.
    this.nextLine = now + (isTTY ? 100 : 5000)
    process.stdout.write(
      `${isTTY ? '\r' : ''}${this.what}: ${this.done} of ${this.expected}${isTTY ? ' ' : '\n'}`,
    )
  }

  /** Wipes the line off. */
  end(): void {
    if (process.stdout.isTTY) process.stdout.write('\r\x1b[K')
  }
}
