import type { AnalyticsSink } from './Host'

export interface AnalyticsEvent {
  source: string
  name: string
  properties: Record<string, unknown>
}

const maxEvents = 500

/** Keeps the last events for a test or an engineer to read. In a page they also mark its performance timeline. */
export class KeptEvents implements AnalyticsSink {
  readonly events: AnalyticsEvent[] = []

  constructor(private readonly marks = false) {}

  send(source: string, name: string, properties: Record<string, unknown>): void {
    this.events.push({ source, name, properties })
    if (this.events.length > maxEvents) this.events.shift()
    if (!this.marks) return
    // The timeline keeps every mark for good, so only the last one of each name stays.
    performance.clearMarks(name)
    performance.mark(name)
  }

  /** The properties of all kept events with this name. */
  named(name: string): Record<string, unknown>[] {
    return this.events.filter(event => event.name === name).map(event => event.properties)
  }
}
