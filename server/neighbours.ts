import { gameDay } from '../src/data/contract/days'
import { levelStepOf } from '../src/data/contract/limits'
import type { Tables } from '../src/framework/tables/Tables'
import { type Connection, Device } from './Device'
import type { Database } from './database'
import { leaderboardsOf } from './leaderboards'

/** The ids of neighbours begin with this. */
const prefix = 'neighbour-'
const names = [
  ...['海边的阿澜', '糖糖', '小满', '老船长', '柚子茶', '一只橘猫', '风铃', '阿禾', '豆包', '晚安星球'],
  ...['汽水罐', '三月', '麦芽', '鹿鹿', '海盐饼干', '木木', '慢慢来', '奶油小方', '青团', '会飞的鱼'],
  ...['七月半夏', '团子', '阿布', '西瓜皮', '小舟', '云朵邮差', '芝麻', '洛洛', '雨天不打伞', '面包师傅'],
  ...['可乐加冰', '桃子', '星期八', '灯塔守望者', '沐沐', '花生酱', '北北', '石榴', '半糖', '安静的螃蟹'],
  ...['阿月', '小鱼干', '桂花糕', '晴天', '果果妈', '大头', '夏夏', '泡泡龙', '栗子', '远方'],
]
/** How many of them, the last ones, come only as friends of a player. */
const guestCount = 14
const friendsForEach = 6
const turnMs = 5000
/** For each gift taken from a board they wait this long before they take the next one. */
const giftGapMs = 240_000

interface Surroundings {
  server: Connection
  database: Database
  /** Leaderboards, and all that can be worn. */
  rules: Partial<Tables>
  /** Signs the requests, as the game does. */
  key?: string
  /** The address below which their pictures are. */
  url?: string
  now?: () => number
  random?: () => number
}

/**
 * Fifty players who live on a developer's machine, so that whoever plays there meets others: on leaderboards, as
 * invited friends, and when gifts are to be had. They ask the server for everything, like all players, and only look
 * into its database to see who is there.
 */
export class Neighbours {
  private readonly devices = new Map<number, Device>()
  private readonly now: () => number
  private readonly random: () => number

  constructor(private readonly around: Surroundings) {
    this.now = around.now ?? Date.now
    this.random = around.random ?? Math.random
  }

  /** Brings them in, and from then on lets some of them act every few seconds. */
  async start(): Promise<void> {
    await this.moveIn()
    setInterval(() => {
      this.takeTurn().catch(error => console.warn('A neighbour has failed:', error.message))
    }, turnMs).unref()
  }

  /** Lets each play once, except for the guests, so that the first player finds them on the leaderboards. */
  async moveIn(): Promise<void> {
    for (let index = 0; index < names.length - guestCount; index++) await this.play(index)
  }

  /** One of them earns points, one accepts an invitation or gains levels, and one takes a gift. */
  async takeTurn(): Promise<void> {
    await this.play(this.below(names.length - guestCount))
    await this.visit(names.length - 1 - this.below(guestCount))
    await this.takeGift(this.below(names.length - guestCount))
  }

  /** Reports points to all leaderboards that are open. */
  private async play(index: number): Promise<void> {
    const device = await this.deviceOf(index)
    const level = this.levelOf(index)
    const { data: known } = await device.ask('rank/getRankInfo', { data: {} })
    // Somebody else has logged in as this neighbour, such as another server.
    if (!known) this.devices.delete(index)
    if (!known) return
    for (const { id, start, end } of leaderboardsOf(this.around.rules)) {
      if (this.now() < start || this.now() >= end) continue
      const report = (score: number, group?: { group: number; levelStep: number }) => {
        const info = { common: this.cardOf(index, level), ...group }
        return device.ask('rank/addScore', { data: { rankId: Number(id), score, info } })
      }
      if (known[id]) {
        await report(1 + this.below(12))
        continue
      }
      const offer = (await device.ask('rank/getOriginGroup', { data: { rankId: Number(id) } })).data
      // Most join the fullest team, which is offered first.
      const group = offer[Math.min(index % 5 === 4 ? 1 : 0, offer.length - 1)]
      await report(10 + this.below(200), { group, levelStep: levelStepOf(level) })
    }
  }

  /** Accepts the invitation of a player who has few friends yet, and gains levels from then on. */
  private async visit(index: number): Promise<void> {
    const { database } = this.around
    const [invited] = await database.query('select friend from invitation where friend = $1', [
      playerOf(index),
    ])
    if (!invited) {
      const [host] = await database.query<{ id: string }>(
        `select id from player where id not like $1 and since > 0
        and (select count(*) from invitation where inviter = id) < $2 order by since desc limit 1`,
        [`${playerOf('')}%`, friendsForEach],
      )
      if (!host) return
      const device = await this.deviceOf(index)
      const data = { inviteId: host.id.slice(3), channelId: 2 + (index % 2), info: this.cardOf(index, 1) }
      await device.ask('invite/newInvitation', { data })
      return
    }
    const device = await this.deviceOf(index)
    const sql = 'select level from invitation where friend = $1'
    const [{ level }] = (await database.query<{ level: number }>(sql, [playerOf(index)])) as [
      { level: number },
    ]
    const next = Math.min(60, level + 1 + this.below(3))
    await device.ask('invite/upgrade', { data: { level: next, info: this.cardOf(index, next) } })
  }

  /** Takes a gift from one of today's boards. */
  private async takeGift(index: number): Promise<void> {
    const boards = await this.around.database.query<{ player: string }>(
      'select player from gift_board where day = $1',
      [gameDay(this.now())],
    )
    const owner = boards[this.below(boards.length)]
    if (!owner) return
    const device = await this.deviceOf(index)
    const targetOpenid = owner.player.slice(3)
    const { targetData } = await device.ask('gift/getInfo', { data: { targetOpenid } })
    const free = (targetData?.items ?? []).flatMap((slot: { avatar: string }, itemIndex: number) =>
      slot.avatar ? [] : [itemIndex],
    )
    // Leaves time for friends to take some, too.
    const taken = (targetData?.items.length ?? 0) - free.length
    if (free.length === 0 || this.now() < targetData.startDate + taken * giftGapMs) return
    const data = { targetOpenid, itemIndex: free[this.below(free.length)], avatar: this.pictureOf(index) }
    await device.ask('gift/select', { data })
  }

  private async deviceOf(index: number): Promise<Device> {
    const known = this.devices.get(index)
    if (known) return known
    const { server, key } = this.around
    const device = await Device.login(server, idOf(index), key, this.now)
    await device.ask('uploadUserData', { data: this.saveOf(index) })
    this.devices.set(index, device)
    return device
  }

  /** Two out of three are at about the level at which players first see the leaderboards. */
  private levelOf(index: number): number {
    return index % 3 < 2 ? 10 + (index % 16) : 26 + ((index * 7) % 35)
  }

  /** As much of a save as the server reads, with so much earned that it accepts all their points. */
  private saveOf(index: number) {
    const { rank = {}, independentTask = {} } = this.around.rules
    const passes = Object.values(rank).map(({ List }) => [List, { exp: 1e9 }])
    return {
      user: { level: this.levelOf(index) },
      MLA: Object.fromEntries(passes),
      task: { taskFinish: Object.keys(independentTask) },
    }
  }

  private cardOf(index: number, level: number) {
    const wear = (table: keyof Tables, first = 1) => {
      const choice = Object.keys(this.around.rules[table] ?? {}).length + 1 - first
      return first + (index % Math.max(choice, 1))
    }
    return {
      nickName: names[index],
      headerImg: this.pictureOf(index),
      level,
      roleHeadId: wear('roleHead'),
      roleBodyId: wear('roleBody'),
      roleHatId: wear('roleHat'),
      headFrameId: String(wear('headFrame')),
      cardId: String(wear('card')),
      reputationId: String(wear('reputation', 0)),
      furnitureScore: 10 * level,
    }
  }

  /** Not everybody shows a picture. */
  private pictureOf(index: number): string {
    const { url } = this.around
    return url && index % 6 < 5 ? `${url}vemo/share/neighbour${index % 10}.jpg` : ''
  }

  private below(count: number): number {
    return Math.floor(this.random() * count)
  }
}

const idOf = (index: number | string) => prefix + index
const playerOf = (index: number | string) => `WX/${idOf(index)}`
