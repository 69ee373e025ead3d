import { askServer } from '../../data/gameServer'
import { UserManager } from '../../data/UserManager'
import { AppUtils } from '../../framework/AppUtils'
import { gameNow } from '../../framework/gameClock'
import { RedManager } from '../../framework/registers/RedManager'
import { SectionStorage } from '../../framework/save/SectionStorage'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import type { MailRow } from '../../framework/tables/Tables'
import { TimeUtils } from '../../framework/text/TimeUtils'
import { host } from '../../host/Host'
import { instanceOf } from '../../host/instances'
import { AccountManager } from '../../platform/AccountManager'
import { grantAndShowAwards } from '../../rewards/awards'
import { mailRecord } from '../../rewards/currencyLog'
import { addRewardStr, awardsOf, type Reward, readRewards } from '../../rewards/lists'

enum MailType {
  RedeemCode = 1,
  Mail = 2,
}

/** A mail or a redeem code, as it stands in the tables or on the game server, with its reward parsed. */
export interface MailEntry extends Omit<MailRow, 'type' | 'reward'> {
  id: string
  type: MailType
  reward?: Reward[]
  /** The event that its reward comes from: mails of the same kind share a title. */
  about?: string
}

/**
 * What the player record keeps of a mail: nothing or 0 for a new one, else one of these. For a mail that the
 * game has written itself, it is the time of writing as a negative number, and later the time of the claim.
 */
export enum MailState {
  /** Also a redeem code that was used. */
  Read = 1,
  Done = 2,
}

const retryMs = 1000
/** How long after the claim an event is told that its rewards were claimed. */
const settledMs = 604_800_000
const sevenDayKey = 'sevenDayHappy'

/** A kind of event that sends by mail what was left unclaimed. */
interface MailSender {
  nameOf(id: RowId): string | undefined
  /** Called some time after the rewards were claimed. */
  settle?(id: RowId): void
}

const senders = new Map<string, MailSender>()

export function defineMailSender(kind: string, sender: MailSender): void {
  senders.set(kind, sender)
}

type Approval = (id: string, done: (isDue: boolean) => void) => void

/** Checks that must pass before a mail is paid, by the first part of its id. */
const approvals = new Map<string, Approval>()

export function defineMailApproval(kind: string, ask: Approval): void {
  approvals.set(kind, ask)
}

/** The player's mails and redeem codes: those of the tables, of the game server, and of events that have ended. */
export class MailManager {
  static get Instance(): MailManager {
    return instanceOf(MailManager)
  }

  private readonly mails: Record<string, MailEntry> = {}
  private retriesLeft = 3
  /** Ids of what is being paid. */
  private readonly claiming = new Set<string>()

  constructor() {
    this.take(ConfigManager.Instance.getDataList('mail') ?? {})
    if (AppUtils.isEnableRemoteSave) this.requestMailData()
  }

  private take(rows: Record<string, MailRow | null>): void {
    for (const [id, row] of Object.entries(rows)) {
      if (!row) continue
      const reward = row.reward ? readRewards(row.reward) : undefined
      this.mails[id] = { ...row, id, type: Number(row.type), reward }
    }
  }

  private requestMailData(): void {
    askServer('/mail/getMailList', {}, answer => {
      if (!answer) {
        if (this.retriesLeft-- > 0) host.after(retryMs, () => this.requestMailData())
        return
      }
      if (answer.code !== 0) return
      this.take(answer.data)
      this.refreshRed()
    })
  }

  private refreshRed(): void {
    RedManager.Instance.RefreshCurRedShow('MailRed')
  }

  // Reading

  /** The mails to all players, and those to this one, as they are listed. */
  getMailData(): { all: MailEntry[]; single: MailEntry[] } {
    const mails = this.openOnes(MailType.Mail).filter(mail => mail.reward?.length !== 0)
    const id = AccountManager.Instance.OpenId
    return {
      all: this.sort(mails.filter(mail => !mail.openid)),
      single: this.sort(mails.filter(mail => mail.openid && isAddressed(mail.openid, id))),
    }
  }

  /** The codes that the player could redeem now, or has redeemed. */
  getRedeemCodeData(): MailEntry[] {
    // An empty code would match an empty field.
    return this.openOnes(MailType.RedeemCode).filter(({ content }) => String(content ?? '') !== '')
  }

  private openOnes(type: MailType): MailEntry[] {
    const now = gameNow()
    const level = UserManager.Instance.getLevel()
    const registered = UserManager.Instance.getRegisterDate()
    return Object.values(this.mails).filter(mail => {
      const { needLevel, registerTime, startTime, endTime } = mail
      return (
        mail.type === type &&
        !(needLevel && level < needLevel) &&
        !(registerTime && registered > TimeUtils.getMillTime(registerTime)) &&
        !(startTime && now < TimeUtils.getMillTime(startTime)) &&
        !(endTime && now > TimeUtils.getMillTime(endTime))
      )
    })
  }

  /** Puts mails in order, unclaimed ones first and of those the latest. */
  sort(mails: MailEntry[]): MailEntry[] {
    const dateOf = ({ showTime }: MailEntry) => TimeUtils.getMillTime(showTime || '1970-01-01') || 0
    return mails.sort((a, b) => {
      return Number(this.isClaimed(a.id)) - Number(this.isClaimed(b.id)) || dateOf(b) - dateOf(a)
    })
  }

  /** Whether there is nothing left to do about a mail. */
  isClaimed(id: string): boolean {
    return (UserManager.Instance.getMailData(id) ?? 0) >= MailState.Done
  }

  /** Whether some mail waits to be read or claimed. */
  checkMailData(): boolean {
    const { all, single } = this.getMailData()
    return [...all, ...single].some(({ id }) => !this.isClaimed(id))
  }

  /** The player has opened a mail. One without a reward is done with that. */
  markRead({ id, reward }: MailEntry): void {
    if (!UserManager.Instance.getMailData(id)) {
      UserManager.Instance.setMailData(id, reward ? MailState.Read : MailState.Done)
    }
    this.refreshRed()
  }

  // Paying

  /**
   * Hands out the reward of a mail, once. That of a leaderboard comes only when the game server agrees. `done`
   * learns whether the player has it.
   */
  claim(mail: MailEntry, done: (isPaid: boolean) => void): void {
    const { id, reward = [] } = mail
    if (this.isClaimed(id) || this.claiming.has(id)) return
    this.claiming.add(id)
    const pay = () => {
      this.pay('mail', mail, isOwn(id) ? host.now() : MailState.Done)
      for (const [kind, amount] of reward) mailRecord(kind, amount)
      this.refreshRed()
      done(true)
    }
    const approve = approvals.get(id.split('_', 1)[0]!)
    if (!approve) {
      pay()
      return
    }
    approve(id, isDue => {
      if (isDue) {
        pay()
        return
      }
      this.claiming.delete(id)
      done(false)
    })
  }

  /** Marks a mail as claimed, whether or not it was sent yet: its reward was paid elsewhere. */
  markPaidElsewhere(id: string): void {
    UserManager.Instance.setMailData(id, MailState.Done)
    this.refreshRed()
  }

  /** Hands out what a code is worth. False when the player has used it before. */
  redeem(code: MailEntry): boolean {
    const { id } = code
    if (UserManager.Instance.getMailData(id) || this.claiming.has(id)) return false
    this.claiming.add(id)
    this.pay('redeemCode', code, MailState.Read)
    return true
  }

  /** The reward, and that it was paid, are saved together. */
  private pay(msg: string, { id, reward = [] }: MailEntry, state: number): void {
    SectionStorage.Instance.inOneSave(() => {
      const [, pass] = /^MLA_(.+)$/.exec(id) ?? []
      grantAndShowAwards({ msg, data: awardsOf(reward), MLAId: pass ? Number(pass) : undefined })
      UserManager.Instance.setMailData(id, state)
    })
    this.claiming.delete(id)
  }

  // Mails of events that have ended

  /** Sends the player what a season pass ("MLA") or a tower ("toweract") still owes. */
  createRewardMail(kind: string, id: RowId, reward: Reward[]): void {
    this.createEventMail(`${kind}_${id}`, reward, kind, id)
  }

  createSevenDayHappyRewardMail(id: string, reward: Reward[]): void {
    this.createEventMail(id, reward, sevenDayKey, 0)
  }

  private createEventMail(id: string, reward: Reward[], kind: string, event: RowId): void {
    if (id in this.mails) return
    const state = UserManager.Instance.getMailData(id) || this.begin(id)
    const time = Math.abs(state)
    const sender = senders.get(kind)
    this.createCommonMailData(id, time, reward, {
      title: '【活动奖励待领取】',
      about: sender?.nameOf(event),
      news: '您有奖励忘记领取啦，',
    })
    if (state < 0) this.refreshRed()
    // The event then stops sending the mail.
    else if (host.now() - time > settledMs) sender?.settle?.(event)
  }

  /** Sends what a leaderboard owes for a place, as the game server has reported it; `day` names the list of a day. */
  createRankRewardMail(id: string, board: string, place: number, reward: Reward[], day = ''): void {
    if (id in this.mails) return
    const wasClaimed = this.isClaimed(id)
    const time = -this.begin(id)
    this.createCommonMailData(id, time, reward, {
      title: '【排行榜奖励待领取】',
      about: `${board}${day || '总榜'}`,
      news: `您有在"${board}"排行榜${day}第${place}名未领取的奖励\n`,
    })
    if (!wasClaimed) this.refreshRed()
  }

  /** Records a new mail, with the time of writing. */
  private begin(id: string): number {
    const state = -host.now()
    UserManager.Instance.setMailData(id, state)
    return state
  }

  private createCommonMailData(
    id: string,
    time: number,
    reward: Reward[],
    { news, ...heading }: Pick<MailEntry, 'title' | 'about'> & { news: string },
  ): void {
    this.mails[id] = {
      ...heading,
      id,
      type: MailType.Mail,
      sender: '小助理',
      showTime: TimeUtils.moment(new Date(time), 'YYYY-MM-DD'),
      content:
        `活动已结束，感谢镇长的参与！\n${news}小助理已经帮您打包寄过来了，请查收！\n` +
        `<color=red>邮件内容：${addRewardStr(reward)}</color>`,
      openid: [AccountManager.Instance.OpenId],
      reward,
    }
  }

  /** Whether an event's rewards were sent by mail, claimed or not. */
  judgeHaveRewardMail(kind: string, id: RowId): boolean {
    const key = `${kind}_${id}`
    return key in this.mails || (UserManager.Instance.getMailData(key) ?? 0) > 0
  }
}

/** The lines below the title: what a mail is about, and its day. */
export function mailSubtitle({ about, showTime }: MailEntry): string {
  return [about, showTime].filter(Boolean).join('\n')
}

/** Whether the game has written this mail itself. */
function isOwn(id: string): boolean {
  return id.includes('_') || id === sevenDayKey
}

function isAddressed(openid: string | string[], id: string): boolean {
  const players = Array.isArray(openid) ? openid : String(openid).split(/[,|;\s]+/)
  return players.includes(id)
}
