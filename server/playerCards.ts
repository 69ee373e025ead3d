import { isRecord } from './requests'

/** How players see each other. Ids of things worn count from 1. */
interface PlayerCard {
  nickName: string
  headerImg: string
  level: number
  roleHeadId: number
  roleBodyId: number
  roleHatId: number
  headFrameId: string
  cardId: string
  /** "0" without a title. */
  reputationId: string
  /** How fine the town is. */
  furnitureScore?: number
}

const longestName = 32
const longestAddress = 512

/**
 * The card that a player's game has sent, as others may get it: their games trust what they are told, so it holds
 * nothing but what belongs there.
 */
export function cardOf(sent: unknown): PlayerCard {
  const card = isRecord(sent) ? sent : {}
  const number = (name: keyof PlayerCard, fallback: number) =>
    /^\d{1,9}$/.test(String(card[name])) ? Number(card[name]) : fallback
  return {
    nickName: nameOf(card.nickName),
    headerImg: card.headerImg === 'test' ? 'test' : pictureOf(card.headerImg),
    level: number('level', 1),
    roleHeadId: number('roleHeadId', 1),
    roleBodyId: number('roleBodyId', 1),
    roleHatId: number('roleHatId', 1),
    headFrameId: String(number('headFrameId', 1)),
    cardId: String(number('cardId', 1)),
    reputationId: String(number('reputationId', 0)),
    ...(card.furnitureScore !== undefined && { furnitureScore: number('furnitureScore', 0) }),
  }
}

/** A name without anything that a text could take for markup. */
function nameOf(sent: unknown): string {
  if (typeof sent !== 'string') return ''
  return [...sent.replace(/[<>\p{C}]/gu, '')].slice(0, longestName).join('')
}

/** The address of a picture, or nothing. */
export function pictureOf(sent: unknown): string {
  const isAddress = typeof sent === 'string' && /^https?:\/\/[^\s<>"'\\]+$/i.test(sent)
  return isAddress && sent.length <= longestAddress ? sent : ''
}
