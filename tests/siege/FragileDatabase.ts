import type { Database, Queries } from '../../server/database'

/** A database that can fail between two queries. */
export class FragileDatabase implements Database {
  private pulls?: { left: number; plug: () => Promise<void> }

  constructor(private readonly whole: Database) {}

  /** Lets this many queries pass, and calls `plug` before each further one. */
  plan(left: number, plug: () => Promise<void>): void {
    this.pulls = { left, plug }
  }

  calm(): void {
    this.pulls = undefined
  }

  readonly query: Database['query'] = (sql, values) => this.watched(this.whole).query(sql, values)

  transaction<T>(work: (queries: Queries) => Promise<T>): Promise<T> {
    return this.whole.transaction(queries => work(this.watched(queries)))
  }

  private watched({ query }: Queries): Queries {
    return {
      query: async (sql, values) => {
        if (this.pulls && this.pulls.left-- <= 0) await this.pulls.plug()
        return query(sql, values)
      },
    }
  }

  close(): Promise<void> {
    return this.whole.close()
  }
}
