import { type Connection, Device } from '../../server/Device'
import { gameDay } from '../../src/data/contract/days'
import { host } from '../../src/host/Host'
import { isPause } from '../../src/social/gift/days'
import { drawGifts } from '../../src/social/gift/drawGifts'

export const friendNames = ['friend-of-the-sea', 'friend-of-the-hills', 'friend-of-the-wind']

/** Friends who share a board of presents each day. */
export class Friends {
  private readonly devices: Device[] = []
  /** The latest day for which they have shared one. */
  private day = 0

  constructor(private readonly server: Connection) {}

  async share(): Promise<void> {
    const today = gameDay(host.now())
    if (isPause() || today === this.day) return
    this.day = today
    for (const [index, name] of friendNames.entries()) {
      this.devices[index] ??= await Device.login(this.server, name, '', () => host.now())
      const board = {
        startDate: host.now(),
        isShare: 1,
        hasGetNum: 0,
        isGetAward: 0,
        getAwardItem: [],
        isVip: 0,
      }
      await this.devices[index].ask('gift/upload', { data: { gift: { ...board, items: drawGifts() } } })
    }
  }
}
