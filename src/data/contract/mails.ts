import * as v from 'valibot'
import type { MailRow } from '../../framework/tables/Tables'
import { recordOf, result } from './shapes'

export const mails = {
  /** Mails by their ids, with the fields of the table. Unreadable ones become null. */
  '/mail/getMailList': {
    asked: v.object({}),
    answered: result({
      data: v.optional(v.record(v.string(), v.fallback(v.nullable(recordOf<MailRow>()), null)), {}),
    }),
  },
}
