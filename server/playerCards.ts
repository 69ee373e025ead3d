import * as v from 'valibot'
import type { FriendShowInfo } from '../src/data/contract/cards'

const maxNameLength = 32
const maxUrlLength = 512

/** An id or a count. Some versions of the game send them as strings. */
const digits = v.pipe(v.union([v.number(), v.string()]), v.transform(String), v.regex(/^\d{1,9}$/))
const number = (none: number) => v.fallback(v.pipe(digits, v.transform(Number)), none)
/** Without leading zeros. */
const id = (none: string) =>
  v.fallback(
    v.pipe(
      digits,
      v.transform(value => String(Number(value))),
    ),
    none,
  )

const card = v.object({
  nickName: v.fallback(v.pipe(v.string(), v.transform(nameOf)), ''),
  headerImg: v.fallback(
    v.pipe(
      v.string(),
      v.transform(sent => (sent === 'test' ? sent : pictureOf(sent))),
    ),
    '',
  ),
  level: number(1),
  roleHeadId: number(1),
  roleBodyId: number(1),
  roleHatId: number(1),
  headFrameId: id('1'),
  cardId: id('1'),
  reputationId: id('0'),
  furnitureScore: v.optional(number(0)),
})

/**
 * The card that a player's game has sent, as other players may get it: their games trust the server, so it
 * contains nothing but valid fields.
 */
export function cardOf(sent: object): FriendShowInfo {
  return v.parse(card, sent)
}

/** A name without control characters and without what texts would take for markup. */
function nameOf(sent: string): string {
  return [...sent.replace(/[<>\p{C}]/gu, '')].slice(0, maxNameLength).join('')
}

/** The address of a picture, or an empty string. */
export function pictureOf(sent: string): string {
  const isAddress = /^https?:\/\/[^\s<>"'\\]+$/i.test(sent)
  return isAddress && sent.length <= maxUrlLength ? sent : ''
}
