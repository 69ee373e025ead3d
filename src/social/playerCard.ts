import type { PlayerShowInfo } from '../data/contract/cards'
import { UserManager } from '../data/UserManager'
import { ChannalID } from '../framework/channels'
import { RoleSkinManager } from '../looks/RoleSkinManager'
import { PlatAdaptorManager } from '../platform/PlatAdaptorManager'
import { PlayerHeaderManager } from './PlayerHeaderManager'

const defaultName = '禾苒'

/** The card of somebody about whom nothing is known. */
const blank: PlayerShowInfo = {
  nickName: defaultName,
  headerImg: '',
  level: '-',
  roleHeadId: 1,
  roleBodyId: 1,
  roleHatId: 1,
  headFrameId: '1',
  cardId: '1',
  reputationId: '0',
}

/** The player's own card, as it is now. */
export function ownCard(): PlayerShowInfo {
  const header = PlayerHeaderManager.Instance
  const roles = RoleSkinManager.Instance
  const wire = (kind: 'headFrame' | 'card' | 'reputation') =>
    String(Number(header.getHeaderSkinData(kind).currentId) + 1)
  return {
    nickName: header.nickName,
    headerImg: PlatAdaptorManager.Instance.AppPlatform === ChannalID.Web ? 'test' : header.avatarIconUrl,
    level: UserManager.Instance.getLevel(),
    roleHeadId: roles.wornId('roleHead'),
    roleBodyId: roles.wornId('roleBody'),
    roleHatId: roles.wornId('roleHat'),
    headFrameId: wire('headFrame'),
    cardId: wire('card'),
    reputationId: wire('reputation'),
  }
}

/** A card that can be shown, whatever the server has of that player. */
export function completeCard(card: Partial<PlayerShowInfo> | null | undefined): PlayerShowInfo {
  if (!card || Object.keys(card).length === 0) return { ...blank }
  return { ...blank, ...card, nickName: card.nickName || defaultName }
}

/** A name that fits: its first characters, and two dots if there were more. */
export function shortName(name: string, maxLength: number): string {
  const characters = [...name]
  return characters.length > maxLength ? `${characters.slice(0, maxLength).join('')}..` : name
}
