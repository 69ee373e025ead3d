import type { RowId } from '../../framework/tables/ConfigManager'
import { host } from '../../host/Host'

/** When points were sent, which also identifies the report for the server, and how many. */
export type PointReport = [sentAt: number, points: number]

export interface SavedReports {
  /** Reports without an answer, by leaderboard. The server may have counted them all the same. */
  reports?: Record<string, PointReport[]>
}

/** The server remembers about as many for each player. */
const maxReports = 40

/**
 * Points that were sent and have had no answer. Sending the same number again repeats the old report, which
 * the server counts only once.
 */
export class PointReports {
  private readonly running = new Set<PointReport>()
  private lastAt = 0

  constructor(
    private readonly data: () => SavedReports,
    private readonly save: () => void,
  ) {}

  /** How many points the next report should have, at most `maxPoints`. */
  pointsOfNextReport(rankId: RowId, maxPoints: number): number {
    return this.idle(rankId).find(([, points]) => points > 0 && points <= maxPoints)?.[1] ?? maxPoints
  }

  /** Notes a report, before it is sent. */
  begin(rankId: RowId, points: number): PointReport {
    let report = this.idle(rankId).find(([, sent]) => sent === points)
    if (!report) {
      this.lastAt = Math.max(Math.floor(host.now()), this.lastAt + 1)
      report = [this.lastAt, points]
      this.keep(rankId, [...this.of(rankId), report].slice(-maxReports))
    }
    this.running.add(report)
    return report
  }

  end(rankId: RowId, report: PointReport, isAnswered: boolean): void {
    this.running.delete(report)
    if (!isAnswered) return
    this.keep(
      rankId,
      this.of(rankId).filter(one => one !== report),
    )
  }

  private of(rankId: RowId): PointReport[] {
    const reports = this.data().reports?.[rankId]
    return Array.isArray(reports) ? reports.filter(Array.isArray) : []
  }

  private idle(rankId: RowId): PointReport[] {
    return this.of(rankId).filter(report => !this.running.has(report))
  }

  private keep(rankId: RowId, reports: PointReport[]): void {
    const data = this.data()
    const { [rankId]: _before, ...others } = data.reports ?? {}
    const all = reports.length > 0 ? { ...others, [rankId]: reports } : others
    if (Object.keys(all).length > 0) data.reports = all
    else delete data.reports
    this.save()
  }
}
