import type { Browser, Page } from 'playwright-core'

export interface TraceEvent {
  name: string
  ts: number
  /** The processor time of the thread, in µs, which other programs don't change. */
  tdur?: number
  args?: { data?: { type?: string } }
}

/** What the browser does during `play`, sorted by time. */
export async function trace(browser: Browser, page: Page, play: () => Promise<void>): Promise<TraceEvent[]> {
  await browser.startTracing(page, { categories: ['devtools.timeline'] })
  await play()
  const { traceEvents } = JSON.parse(String(await browser.stopTracing())) as { traceEvents: TraceEvent[] }
  return traceEvents.sort((a, b) => a.ts - b.ts)
}

/** In ms, the shortest first. */
export function timesOf(events: TraceEvent[]): number[] {
  return events.map(({ tdur = 0 }) => tdur / 1000).sort((a, b) => a - b)
}

/** The time of each frame with the touches before it, the shortest first. */
export function frameTimesIn(events: TraceEvent[]): number[] {
  const frames: number[] = []
  let time = 0
  for (const { name, tdur = 0 } of events) {
    if (name === 'EventDispatch' || name === 'FireAnimationFrame') time += tdur / 1000
    if (name !== 'FireAnimationFrame') continue
    frames.push(time)
    time = 0
  }
  return frames.sort((a, b) => a - b)
}

/** The median and the maximum. */
export function rangeOf(times: number[]): string {
  return `${times[times.length >> 1]!.toFixed(1)} ms, ${times.at(-1)!.toFixed(1)} at most`
}

export function frameRateIn(events: TraceEvent[]): number {
  const frames = events.filter(({ name }) => name === 'FireAnimationFrame')
  return Math.round((frames.length - 1) / ((frames.at(-1)!.ts - frames[0]!.ts) / 1e6))
}
