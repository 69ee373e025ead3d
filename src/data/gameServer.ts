import { AppUtils } from '../framework/AppUtils'
import { ChannalID } from '../framework/channels'
import { log } from '../framework/log'
import { ConfigUtils } from '../framework/tables/ConfigUtils'
import { StringUtils } from '../framework/text/StringUtils'
import { host } from '../host/Host'
import { AccountManager } from '../platform/AccountManager'
import { PlatAdaptorManager } from '../platform/PlatAdaptorManager'
import { HttpManager } from './HttpManager'

/** What the server says. A code below 0 is a failure; the others mean what each request says. */
export interface ServerAnswer {
  code: number
  msg?: string
  data?: unknown
}

/** Answers that the game gives itself, in place of the server. */
export const switchedOff: ServerAnswer = { code: -999, msg: '未初始化成功' }
export const unreachable: ServerAnswer = { code: -998, msg: '服务器未知错误' }
export const coolingDown: ServerAnswer = { code: -666, msg: '上传cd' }

/** Codes of the server that mean the same everywhere. */
export enum ServerCode {
  WrongSignature = -98,
  OtherDevice = -20,
  RestartRequired = -1,
}

/** What every request begins with. Its own fields follow, and are not signed. */
interface SignedRequest {
  openid: string
  platform: string
  /** In ms, by the clock of the device. */
  ts: number
  sign: string
}

type Envelope = Omit<SignedRequest, 'sign'>

/** Where a request goes, when not to the build's own channel, and what signs it. */
interface Address {
  channel?: string
  key?: string
}

/**
 * Asks the game server for `path`, with these fields besides the signed envelope. Calls back once: with the answer,
 * or with null when none has come that can be read.
 */
export function askServer(
  path: string,
  fields: object,
  done: (answer: ServerAnswer | null) => void,
  given: Partial<Envelope> = {},
  { channel = ChannalID[AppUtils.channalID]!, key = PlatAdaptorManager.Instance.getAppid() }: Address = {},
): void {
  const body = { ...createSignData(given, key), ...fields }
  HttpManager.Instance.Post(getPath(channel), path, null, JSON.stringify(body), (error, text) => {
    const answer = error ? null : readAnswer(text)
    if (!answer) log.warn(`${path} fail:`, error || 'the answer can not be read')
    done(answer)
  })
}

function createSignData(given: Partial<Envelope>, key: string): SignedRequest {
  const envelope = {
    openid: AccountManager.Instance.OpenId,
    platform: ChannalID[PlatAdaptorManager.Instance.AppPlatform]!,
    ts: Math.floor(host.now()),
    ...given,
  }
  return { ...envelope, sign: ConfigUtils.createSign(envelope, key) }
}

function getPath(channel: string): string {
  return `${StringUtils.getUrlHead()}${AppUtils.HttpServerUrl}/${channel}`
}

function readAnswer(text: string | null | undefined): ServerAnswer | null {
  try {
    const answer = JSON.parse(text ?? '')
    return typeof answer?.code === 'number' ? answer : null
  } catch {
    return null
  }
}
