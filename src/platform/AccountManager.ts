import { ConfigManager } from '../framework/tables/ConfigManager'
import { instanceOf } from '../host/instances'

export interface AccountData {
  openid: string
  userId: string
  avatar: string
  nickName: string
  random: number
}

/** Who plays: the id on the channel, and the name and picture that the channel reports. */
export class AccountManager {
  static get Instance(): AccountManager {
    return instanceOf(AccountManager)
  }

  private accountData = emptyAccount()

  init(data: Partial<AccountData> | null): void {
    if (data) this.accountData = { ...emptyAccount(), ...data }
    else this.resetData()
  }

  resetData(seed: Partial<Pick<AccountData, 'openid' | 'userId'>> = {}): AccountData {
    this.accountData = { ...emptyAccount(), openid: seed.openid ?? '', userId: seed.userId ?? '' }
    this.saveData()
    return this.accountData
  }

  getData(): AccountData {
    return this.accountData
  }

  saveData(): void {
    ConfigManager.Instance.setLocalStorage('accountData', this.accountData)
  }

  get OpenId(): string {
    return this.accountData.openid
  }
  set OpenId(value: string) {
    this.accountData.openid = value
    this.saveData()
  }

  get UserId(): string {
    return this.accountData.userId
  }
  set UserId(value: string) {
    this.accountData.userId = value
    this.saveData()
  }

  get RandomId(): number {
    return this.accountData.random
  }

  get Avatar(): string {
    return this.accountData.avatar
  }
  set Avatar(value: string) {
    this.accountData.avatar = value
    this.saveData()
  }

  get NickName(): string {
    return this.accountData.nickName
  }
  set NickName(value: string) {
    this.accountData.nickName = value
    this.saveData()
  }
}

function emptyAccount(): AccountData {
  return { openid: '', userId: '', avatar: '', nickName: '', random: 0 }
}
