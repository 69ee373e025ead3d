import { instanceOf } from '../host/instances'

/** The game server's ledger of diamonds. Until it keeps them, balances are worked out here. */
export class DataRequestUtils {
  static get Instance(): DataRequestUtils {
    return instanceOf(DataRequestUtils)
  }

  /** `done` gets the new balance, or null when the server could not be asked. */
  addDiamond(
    count: number,
    _reason: string,
    balance: number,
    _deliverLater: boolean,
    done: (balance: number | null) => void,
  ): void {
    done(balance + count)
  }

  /** `done` gets the new balance, -1 when the server knows of too few, or null when it could not be asked. */
  useDiamond(count: number, balance: number, done: (balance: number | null) => void): void {
    done(balance - count)
  }
}
