import { instanceOf } from '../host/instances'

/** The player's letters. There are none yet. */
export class MailManager {
  static get Instance(): MailManager {
    return instanceOf(MailManager)
  }

  /** Whether a letter is unread or its reward unclaimed. */
  checkMailData(): boolean {
    return false
  }
}
