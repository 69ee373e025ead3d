import { AppUtils } from '../framework/AppUtils'
import { log } from '../framework/log'
import { writeStorage } from '../framework/save/storage'
import { showForemost } from '../framework/windows/showForemost'
import { WindowID } from '../framework/windows/WindowID'
import { host } from '../host/Host'
import { instanceOf } from '../host/instances'
import { PlatAdaptorManager } from '../platform/PlatAdaptorManager'
import { askServer, type ServerAnswer, ServerCode, switchedOff, unreachable } from './gameServer'

const maxRetries = 3
const pattern = 'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'

/** Identifies this device to the game server, and ends the game when another one has taken over. */
export class OnlineManager {
  static get Instance(): OnlineManager {
    return instanceOf(OnlineManager)
  }

  /** The game continues on another device, so nothing is uploaded from here any more. */
  isLogOut = false
  /** Requests that were sent again since the game started. */
  private checkFailCount = 0

  constructor() {
    if (AppUtils.hasDevHooks) Object.assign(globalThis, { online: this })
  }

  /** The lasting id of this device. */
  get uuid(): string {
    return getUuid()
  }

  getOnlineData(): { uuid: string; model: string; brand: string } {
    const platform = PlatAdaptorManager.Instance
    return { uuid: this.uuid, model: platform.getModel(), brand: platform.getBrand() }
  }

  /** Asks whether another device has taken over, and ends the game if so. */
  checkState(done?: (isKicked: boolean) => void): void {
    this.checkStateRequest((_error, isKicked) => {
      if (isKicked) this.forceQuit()
      done?.(!!isKicked)
    })
  }

  checkStateRequest(done: (error: ServerAnswer | null, isKicked: boolean | null) => void): void {
    if (!AppUtils.isEnableRemoteSave) {
      done(switchedOff, null)
      return
    }
    askServer('/online/checkState', { online: this.getOnlineData() }, answer => {
      if (!answer && this.checkFailCount < maxRetries) {
        this.checkFailCount++
        this.checkStateRequest(done)
        return
      }
      const { code } = answer ?? unreachable
      if (code === ServerCode.WrongSignature) log.error('签名错误')
      if (code === ServerCode.OtherDevice) done(null, true)
      else if (code < 0) done(answer ?? unreachable, null)
      else done(null, false)
    })
  }

  /** Tells the player that the game goes on elsewhere. Nothing is uploaded from here any more. */
  forceQuit(): void {
    showForemost(WindowID.UIComTipsView, {
      desc: '发现另一设备登录，如希望继续，请重新登录',
      isSingleBtn: true,
      okCb: () => PlatAdaptorManager.Instance.exit(),
      cancelCb: () => {},
    })
    this.isLogOut = true
  }
}

/** Reads the id of this device, made when it is first asked for. It is no part of the save. */
function getUuid(): string {
  const key = `${AppUtils.gameID}_onlineData`
  try {
    const { uuid } = JSON.parse(host.storage.get(key) ?? '{}')
    if (typeof uuid === 'string' && uuid) return uuid
  } catch (error) {
    log.warn('The id of the device can not be read:', error)
  }
  const uuid = createUuid()
  writeStorage(key, JSON.stringify({ uuid }))
  return uuid
}

/** A random id. The time is mixed in, for devices whose random numbers begin the same each time. */
export function createUuid(): string {
  let time = host.now()
  return pattern.replace(/[xy]/g, letter => {
    const digit = Math.floor((time + 16 * host.random()) % 16)
    time = Math.floor(time / 16)
    return (letter === 'x' ? digit : (digit & 3) | 8).toString(16)
  })
}
