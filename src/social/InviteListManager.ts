import { SavedSection } from '../data/SavedSection'
import { instanceOf } from '../host/instances'

/** How a player was invited. */
export enum InviteChannel {
  OtherInvite = 1,
  Depot = 2,
  FriendsList = 3,
  GiftInvite = 4,
}

interface InviteData {
  inviter?: string
  channel?: InviteChannel
}

/** Invitations, and who invited the player. */
export class InviteListManager extends SavedSection<InviteData> {
  static get Instance(): InviteListManager {
    return instanceOf(InviteListManager)
  }

  protected readonly key = 'inviteListData'

  protected fresh(): InviteData {
    return {}
  }

  /** Remembers who invited the player. */
  setInviteChannelAndInviterId(inviter: string, channel: InviteChannel): void {
    Object.assign(this.data, { inviter, channel })
    this.saveData()
  }

  isHaveInviter(): boolean {
    return !!this.data.inviter
  }

  /** Asks the server to forget the player's invitations. */
  deleteInviteList(): void {}

  reportInviteUpgrade(): void {}

  /** Friends who each hold open one more slot of the warehouse. */
  getDepotFriendsList(): { openid: string; headerImg: string; headFrameId: number }[] {
    return []
  }
}
