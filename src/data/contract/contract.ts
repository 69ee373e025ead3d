import { type InferOutput, safeParse } from 'valibot'
import { diamonds } from './diamonds'
import { gifts } from './gifts'
import { invitations } from './invitations'
import { mails } from './mails'
import { payments } from './payments'
import { ranks } from './ranks'
import { saves } from './saves'

/**
 * All that the game asks its server: for each path what is asked, besides the signed envelope, and what is answered.
 * Both sides take their types from here, and check what the other one sends against it.
 */
export const contract = { ...saves, ...diamonds, ...mails, ...ranks, ...invitations, ...gifts, ...payments }

export type Path = keyof typeof contract
export type Asked<P extends Path> = InferOutput<(typeof contract)[P]['asked']>
export type Answered<P extends Path> = InferOutput<(typeof contract)[P]['answered']>

/** What a request asks for; null when it isn't what the contract says. */
export function readAsked<P extends Path>(path: P, body: unknown): Asked<P> | null {
  const { success, output } = safeParse(contract[path].asked, body)
  return success ? (output as Asked<P>) : null
}

/** What the server has answered; null when it isn't what the contract says. */
export function readAnswered<P extends Path>(path: P, answer: unknown): Answered<P> | null {
  const { success, output } = safeParse(contract[path].answered, answer)
  return success ? (output as Answered<P>) : null
}
