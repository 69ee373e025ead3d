import { AppUtils } from '../framework/AppUtils'
import { CommerceType } from '../framework/channels'
import { log } from '../framework/log'
import { tell } from '../framework/registers/deeds'
import { SettingUtils } from '../framework/tables/SettingUtils'
import { StringUtils } from '../framework/text/StringUtils'
import { TimeUtils } from '../framework/text/TimeUtils'
import { UIManager } from '../framework/windows/UIManager'
import { WindowID } from '../framework/windows/WindowID'
import { host } from '../host/Host'
import type { HostShare, LaunchOptions } from '../host/MiniGameRuntime'
import { ChannelAds } from './ChannelAds'
import type { ChannelOperations } from './ChannelOperations'
import { player } from './player'

type Done<T> = (result: T) => void

/** What friends see of a share. */
export interface ShareCard {
  title: string
  url: string
  id?: string
}

/** What the mini-game hosts have in common. They set `m_api`; without it some calls only warn. */
export class HostChannel extends ChannelAds implements Partial<ChannelOperations> {
  /** The share for which the player has left the game. */
  m_shareAppMessageCB: Done<boolean> | null = null
  m_shareStartDate: Date | null = null
  m_shareHasReward = false
  m_followAppMessageCB: Done<boolean> | null = null
  /** The share that the player is asked to try again. */
  private askedAgain: { done: Done<boolean>; hasReward: boolean } | null = null

  override registerAppEvents(): void {
    const { m_api } = this
    if (!m_api) {
      super.registerAppEvents()
      return
    }
    m_api.onMemoryWarning?.(() => log.warn('onMemoryWarningReceive...'))
    m_api.showShareMenu?.({})
    m_api.onShareAppMessage?.(() => this.trackShare(this.hostShare(this.getRandomShare())))
    m_api.onHide?.(options => this.onHide(options))
    m_api.onShow?.(options => this.onShow(options))
  }

  protected override onShow(options: LaunchOptions): void {
    super.onShow(options)
    this.checkShare()
    this.checkFollow()
  }

  setKeepScreenOn(on: boolean): void {
    if (this.m_api) this.m_api.setKeepScreenOn?.({ keepScreenOn: on })
    else log.warn('There is no host to keep the screen on')
  }

  request(url: string, done: Done<unknown>): void {
    if (!this.m_api?.request) {
      log.error('There is no host to send a request')
      return
    }
    log.info('请求服务器')
    this.m_api.request({
      url,
      success: ({ data }) => {
        log.debug('服务器返回:', data)
        done(data)
      },
      fail: error => {
        log.error('服务器请求失败:', error)
        done(null)
      },
    })
  }

  showToast(text: string): void {
    if (this.m_api) this.m_api.showToast?.({ title: text, icon: 'none', duration: 2000 })
    else log.error('There is no host to show a text')
  }

  // Shares

  getRandomShare(): ShareCard {
    return { title: '天上掉馅饼的事，你能经得起诱惑吗？', url: resourceUrl('/share/share01.png') }
  }

  /** Sends the player to friends with a card. How long they stay away tells whether it was shared. */
  shareAppMessage(withReward: boolean, done: Done<boolean>): void {
    this.beginShare(withReward, done)
    this.m_api?.shareAppMessage?.(this.hostShare(this.getRandomShare()))
  }

  protected beginShare(withReward: boolean, done: Done<boolean>): void {
    this.m_shareAppMessageCB = done
    this.m_shareStartDate = new Date(host.now())
    this.m_shareHasReward = withReward
  }

  protected hostShare({ title, url, id }: ShareCard): HostShare {
    return { title, imageUrl: url, ...(id && { imageUrlId: id }) }
  }

  protected trackShare(share: HostShare): HostShare {
    return share
  }

  /** Decides whether the share that the player comes back from counts. */
  checkShare(): void {
    const { m_shareAppMessageCB: done, m_shareHasReward: hasReward } = this
    if (!done || this.isAskingAgain(done)) return
    const never = Number.POSITIVE_INFINITY
    const { share_minTime = never, share_frist_minTime = never, share_max = never } = SettingUtils
    const shares = player().getDayShareCnt()
    if (hasReward && shares > share_max) {
      this.endShare(false)
      UIManager.Instance.ShowTips('今日分享达上限，明天再试吧')
      return
    }
    const away = TimeUtils.getDifSeconds(this.m_shareStartDate!, new Date(host.now()))
    if (away >= (hasReward && shares === 0 ? share_frist_minTime : share_minTime)) this.endShare(true)
    else this.onShortShare((hasReward && randomOf(SettingUtils.shareTxt)) || '分享失败，再试一次吧')
  }

  /** Answers the share in progress. */
  protected endShare(ok: boolean): void {
    const { m_shareAppMessageCB: done, m_shareHasReward: hasReward } = this
    this.m_shareAppMessageCB = null
    if (this.askedAgain?.done === done) this.askedAgain = null
    if (done) answerShare(done, hasReward, ok)
  }

  /**
   * The player was back too soon, and is asked to share again. This share stays open until another one
   * succeeds or they give up.
   */
  protected onShortShare(desc: string): void {
    const done = this.m_shareAppMessageCB!
    const { askedAgain } = this
    // A share from the question itself is a second try of the first one.
    const isSame = askedAgain !== null && (askedAgain.done === done || isAsking())
    const first = isSame ? askedAgain : { done, hasReward: this.m_shareHasReward }
    this.askedAgain = first
    const answer = (ok: boolean) => {
      if (this.askedAgain !== first) return
      this.askedAgain = null
      this.m_shareAppMessageCB = null
      answerShare(first.done, first.hasReward, ok)
    }
    UIManager.Instance.ShowWindow(WindowID.UIComTipsView, {
      desc,
      adType: CommerceType.Share,
      okCb: () => answer(true),
      cancelCb: () => answer(false),
    })
  }

  private isAskingAgain(done: Done<boolean>): boolean {
    return this.askedAgain?.done === done && isAsking()
  }

  checkFollow(): void {
    const { m_followAppMessageCB: done } = this
    this.m_followAppMessageCB = null
    done?.(true)
  }
}

function isAsking(): boolean {
  return UIManager.Instance.FindWindow(WindowID.UIComTipsView) !== null
}

function answerShare(done: Done<boolean>, hasReward: boolean, ok: boolean): void {
  done(ok)
  if (ok && hasReward) tell('share')
}

/** The URL of a file on the resource server, for whoever sees a card of the game. */
export function resourceUrl(path: string): string {
  return StringUtils.getUrlHead() + AppUtils.ResServerUrl + path
}

export function randomOf<T>(list: readonly T[]): T | undefined {
  return list[Math.floor(host.random() * list.length)]
}
