import { AppUtils } from '../framework/AppUtils'
import { log } from '../framework/log'
import { EventMonitor } from '../framework/registers/EventMonitor'
import { GameEvent } from '../framework/registers/GameEvent'
import { decodeBase64, encodeBase64 } from '../framework/save/base64'
import { UIManager } from '../framework/windows/UIManager'
import { host } from '../host/Host'
import { instanceOf } from '../host/instances'
import { player } from '../platform/player'
import type { Answered, Asked } from './contract/contract'
import { askServer } from './gameServer'
import { ResetCounter } from './ResetCounter'

/** A waiting grant: its kind, the diamonds, their reason, and the timestamp that identifies it. */
type QueuedGrant = [kind: string, amount: number, reason: string, time: number]

type RequestName = 'addDiamond' | 'useDiamond' | 'flowingDiamond'
type ServerAnswer = Answered<`/verify/${RequestName}`>
/** The fields of a request, except for the number of resets, which each one gets when it is sent. */
type Wish<Name = RequestName> = Name extends RequestName
  ? Omit<Asked<`/verify/${Name}`>['data'], 'resetCount'>
  : never

interface Change {
  name: 'addDiamond' | 'useDiamond'
  data: Wish
  /** Identifies the change to the server, which makes it only once however often it is sent. */
  time: number
  /** Turns an answer with this code into what the caller gets. */
  read(code: number, balance: number): number | null
  giveUp?(): void
  done(balance: number | null): void
}

const requestCount = 5
const retryMs = 1000
const resendMs = 60_000

/**
 * Has the game server add and spend diamonds, where it keeps them. Requests go out one after another. Grants that
 * don't reach the server wait in the player record, and are sent again until they do.
 */
export class DataRequestUtils {
  static get Instance(): DataRequestUtils {
    return instanceOf(DataRequestUtils)
  }

  /** Failed tries by the name of the request, until it is given up. */
  private readonly failCountCache = new Map<string, number>()
  private chain = Promise.resolve()
  private latestTime = 0
  private isResending = false
  /**
   * Timestamps of unanswered spends, by amount. The server may have made them, so a retry of the same amount
   * uses the same timestamp and costs the player once.
   */
  private readonly unanswered = new Map<number, number>()

  constructor() {
    this.resetRequest()
    host.every(resendMs, () => this.resetRequest())
  }

  /** `done` gets the new balance, or null when the server could not be asked. */
  addDiamond(
    addValue: number,
    type: string,
    curValue: number,
    queueOnFailure: boolean,
    done: (balance: number | null) => void,
  ): void {
    if (!AppUtils.isEnableRemoteSave) {
      done(addValue + curValue)
      return
    }
    const time = this.nextTime()
    // Queued before the request is sent: the game may be closed before the answer.
    const waits = queueOnFailure && createForceValueTask(['diamond', addValue, type, time])
    this.change({
      name: 'addDiamond',
      data: { addValue, type, curValue },
      time,
      read(code, balance) {
        if (code === 1) UIManager.Instance.ShowTips('今日获取钻石已达上限，该钻石无效~', 3)
        return balance
      },
      giveUp() {
        if (waits) UIManager.Instance.ShowTips('当前网络出错，钻石将延迟到账', 3)
      },
      done(balance) {
        done(balance)
        if (waits && balance !== null) endTasks([time])
      },
    })
  }

  /** `done` gets the new balance, -1 when the server knows of too few, or null when it could not be asked. */
  useDiamond(useValue: number, curValue: number, done: (balance: number | null) => void): void {
    if (!AppUtils.isEnableRemoteSave) {
      done(curValue - useValue)
      return
    }
    const time = this.unanswered.get(useValue) ?? this.nextTime()
    this.unanswered.delete(useValue)
    this.change({
      name: 'useDiamond',
      data: { useValue, curValue },
      time,
      read: (code, balance) => (code === 1 ? -1 : balance),
      giveUp: () => void this.unanswered.set(useValue, time),
      done,
    })
  }

  private change(change: Change): void {
    const { name, data, time } = change
    UIManager.Instance.ShowLoading()
    this.ask(
      name,
      time,
      () => data,
      answer => {
        try {
          this.onChanged(change, answer)
        } finally {
          UIManager.Instance.HideLoading()
        }
      },
    )
  }

  private onChanged(change: Change, answer: ServerAnswer | null): void {
    const { name, read, giveUp, done } = change
    if (answer) {
      const balance = balanceOf(answer)
      done(balance === null ? null : read(answer.code, balance))
    } else if (this.getFailCount(name) < requestCount) {
      host.after(retryMs, () => this.change(change))
    } else {
      this.clearFailCount(name)
      done(null)
      giveUp?.()
    }
  }

  /** Sends the waiting grants. */
  resetRequest(): void {
    const { request } = player().getExtraData()
    if (!AppUtils.isEnableRemoteSave || this.isResending || !request) return
    this.isResending = true
    let sent: QueuedGrant[] = []
    const wish = () => {
      // Read only now, since earlier requests may have changed the queue.
      sent = readQueue()
        .filter(([kind]) => kind === 'diamond')
        .reverse()
      return sent.length === 0 ? null : { flowing: sent, curValue: player().getDiamond() }
    }
    this.ask('flowingDiamond', this.nextTime(), wish, answer => {
      this.isResending = false
      const balance = balanceOf(answer)
      if (answer?.code === 0 && balance !== null) settle(sent, balance)
    })
  }

  /**
   * Asks the server once all earlier requests have been answered. `wish` is called then, and returns what to
   * send, or null for nothing.
   */
  private ask(
    name: RequestName,
    ts: number,
    wish: () => Wish | null,
    done: (answer: ServerAnswer | null) => void,
  ): void {
    const link = () =>
      new Promise<void>(end => {
        const onAnswer = (answer: ServerAnswer | null) => {
          log.info(`===>>收到${name}`, answer?.code)
          if (balanceOf(answer) !== null) setLocal()
          // Whatever becomes of the answer, the next request has its turn.
          end()
          done(answer)
        }
        const data = wish()
        if (!data) {
          onAnswer(null)
          return
        }
        log.info(`===>>请求${name}`)
        const local = player().getExtraData().localDiamond || undefined
        const resetCount = ResetCounter.Instance.count
        const fields = { local, data: { ...data, resetCount } } as Asked<`/verify/${RequestName}`>
        askServer(`/verify/${name}`, fields, onAnswer, { ts })
      })
    this.chain = this.chain.then(link)
  }

  private getFailCount(name: string): number {
    const count = (this.failCountCache.get(name) ?? 0) + 1
    this.failCountCache.set(name, count)
    return count
  }

  private clearFailCount(name: string): void {
    this.failCountCache.delete(name)
  }

  /** The time of the device, but never the same one twice. */
  private nextTime(): number {
    this.latestTime = Math.max(Math.floor(host.now()), this.latestTime + 1)
    return this.latestTime
  }
}

/** Takes over the server's balance after it has received waiting grants. Later grants go on waiting. */
function settle(sent: QueuedGrant[], balance: number): void {
  const user = player()
  user.getData().diamond = balance
  EventMonitor.Instance.Dispach(GameEvent.OnUpdateDiamond, { type: 1 })
  UIManager.Instance.ShowTips(`延迟钻石已到账,当前钻石数为${balance}`, 3)
  endTasks(sent.map(([, , , time]) => time))
}

/** Removes grants that the server has answered from the queue. */
function endTasks(times: number[]): void {
  writeQueue(readQueue().filter(([kind, , , time]) => kind !== 'diamond' || !times.includes(time)))
}

/** Queues a grant. False when the stored queue can't be read, which a new one would overwrite. */
function createForceValueTask(grant: QueuedGrant): boolean {
  const queue = readQueue()
  if (queue.length === 0 && player().getExtraData().request) return false
  writeQueue([...queue, grant])
  return true
}

function readQueue(): QueuedGrant[] {
  const { request } = player().getExtraData()
  if (!request) return []
  try {
    const queue = JSON.parse(decodeBase64(String(request)))
    if (!Array.isArray(queue) || !queue.every(Array.isArray)) throw new Error('It is no list of grants')
    return queue as QueuedGrant[]
  } catch (error) {
    log.error('The waiting diamonds can not be read:', error)
    return []
  }
}

function writeQueue(queue: QueuedGrant[]): void {
  const { request, ...extra } = player().getExtraData()
  if (queue.length > 0) extra.request = encodeBase64(JSON.stringify(queue))
  player().setExtraData(extra)
}

/** Clears the mark that says the wallet has changed without the server. */
function setLocal(): void {
  const extra = player().getExtraData()
  if (extra.localDiamond) player().setExtraData({ ...extra, localDiamond: 0 })
}

/** The balance in an answer; null when there is none. */
function balanceOf(answer: ServerAnswer | null): number | null {
  return answer && 'data' in answer ? answer.data : null
}
