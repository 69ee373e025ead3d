import { gameDay } from '../../data/contract/days'
import { UserManager } from '../../data/UserManager'
import { isRecord } from '../../framework/isRecord'

/** A friend's gift that the server may have granted though no answer has come. */
export interface PendingTake {
  owner: string
  /** Counted from 1. */
  position: number
  askedAt: number
}

/** Gifts without an answer. They are part of the save, so that another device can ask for them, too. */
export function pendingTakes(): PendingTake[] {
  const { friendsGifts } = UserManager.Instance.getExtraData()
  return Array.isArray(friendsGifts)
    ? friendsGifts.filter((take): take is PendingTake => isRecord(take) && typeof take.owner === 'string')
    : []
}

/** A player gets one gift from each board, so another choice takes the place of the first. */
export function addPendingTake(take: PendingTake): void {
  keep([...others(take), take])
}

export function removePendingTake(take: PendingTake): void {
  keep(others(take))
}

const others = ({ owner, askedAt }: PendingTake) =>
  pendingTakes().filter(take => take.owner !== owner || gameDay(take.askedAt) !== gameDay(askedAt))

function keep(friendsGifts: PendingTake[]): void {
  const { friendsGifts: _before, ...extra } = UserManager.Instance.getExtraData()
  UserManager.Instance.setExtraData(friendsGifts.length > 0 ? { ...extra, friendsGifts } : extra)
}
