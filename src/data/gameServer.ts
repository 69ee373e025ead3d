import { retryableImport } from '../engine/assets/retryableImport'
import { AppUtils } from '../framework/AppUtils'
import { ChannalID } from '../framework/channels'
import { log } from '../framework/log'
import { ConfigUtils } from '../framework/tables/ConfigUtils'
import { StringUtils } from '../framework/text/StringUtils'
import { host } from '../host/Host'
import { AccountManager } from '../platform/AccountManager'
import { PlatAdaptorManager } from '../platform/PlatAdaptorManager'
import type { Answered, Asked, Path } from './contract/contract'
import { HttpManager } from './HttpManager'

/** What every answer contains. Codes below 0 are failures; the others depend on the request. */
export interface ServerAnswer {
  code: number
  msg?: string
}

/** Answers that the game gives itself, in place of the server. */
export const switchedOff = { code: -999, msg: '未初始化成功' } as const
export const unreachable = { code: -998, msg: '服务器未知错误' } as const
export const coolingDown = { code: -666, msg: '上传cd' } as const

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
/** Values that replace the device's own in a request. A repeated request has the `ts` of its first try. */
export type EnvelopeOverrides = Partial<Envelope>

/** Where a request goes, when not to the build's own channel, and what signs it. */
interface Address {
  channel?: string
  key?: string
}

/** What answers must look like. It is loaded with the first request: a game that asks no server never needs it. */
const loadContract = retryableImport(() => import('./contract/contract'))

/**
 * Asks the game server for `path`, with these fields besides the signed envelope. Calls back once: with the answer,
 * or with null when none has come that the contract knows.
 */
export function askServer<P extends Path>(
  path: P,
  fields: Asked<P>,
  done: (answer: Answered<P> | null) => void,
  given?: EnvelopeOverrides,
  address?: Address,
): void {
  const contract = loadContract().catch(() => null)
  askServerUntyped(path, fields, given, address, async (error, text) => {
    const answer = error ? null : ((await contract)?.readAnswered(path, readJson(text)) ?? null)
    if (!answer) log.warn(`${path} fail:`, error || 'the answer can not be read')
    done(answer)
  })
}

/** Sends a signed request, whatever it asks. */
export function askServerUntyped(
  path: string,
  fields: object,
  given: EnvelopeOverrides = {},
  { channel = ChannalID[AppUtils.channalID], key = PlatAdaptorManager.Instance.getAppid() }: Address = {},
  done: (error: unknown, text?: string | null) => void,
): void {
  const body = { ...createSignData(given, key), ...fields }
  HttpManager.Instance.Post(getPath(channel), path, null, JSON.stringify(body), done)
}

function createSignData(given: EnvelopeOverrides, key: string): SignedRequest {
  const envelope = {
    openid: AccountManager.Instance.OpenId,
    platform: ChannalID[PlatAdaptorManager.Instance.AppPlatform],
    ts: Math.floor(host.now()),
    ...given,
  }
  return { ...envelope, sign: ConfigUtils.createSign(envelope, key) }
}

function getPath(channel: string): string {
  return `${StringUtils.getUrlHead()}${AppUtils.HttpServerUrl}/${channel}`
}

function readJson(text: string | null | undefined): unknown {
  try {
    return JSON.parse(text ?? '')
  } catch {
    return null
  }
}
