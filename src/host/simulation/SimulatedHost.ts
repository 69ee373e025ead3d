import { host } from '../Host'
import type {
  Answers,
  HostAd,
  HostAdOptions,
  HostButton,
  HostButtonOptions,
  HostShare,
  HostUser,
  HttpOptions,
  LaunchOptions,
  MiniGameRuntime,
  PublisherExtension,
  SystemInfo,
  UpdateManager,
} from '../MiniGameRuntime'
import type { Excursion, HostScreen } from './HostScreen'

/** What can go differently from usual. The developer's panel has a switch for each. */
const defaultCourse = {
  isLoginDenied: false,
  isVideoMissing: false,
  isShareLate: false,
  isPlayerUnknown: false,
  isUpdateReady: false,
  isIos: false,
  payment: 'pay' as PaymentCourse,
}
export type Course = typeof defaultCourse

/** Whether the player's money arrives, and how often and how soon the game hears of it. */
export const paymentCourses = ['pay', 'refuse', 'late', 'twice', 'never'] as const
export type PaymentCourse = (typeof paymentCourses)[number]

/** The game server also plays the payment provider. */
const cashier = `${import.meta.env.VITE_URL_HEAD || 'https://'}${import.meta.env.VITE_GAME_SERVER || 'localhost'}/cashier`

/** A payment for an order, or for the host's virtual currency. */
interface Payment {
  /** In fen. */
  amount: number
  game_order_id?: unknown
}

/** How long a late answer to a share takes. */
const lateMs = 5000
/** Who plays, unless the page's address names another with "?player=". */
const defaultPlayer = 'simulated-player'
const courseKey = 'simulatedHost'

/** Scenes of a launch: from the list of games, or from a card in a chat. */
const defaultScene = 1001
const cardScene = 1007

/** Tells the game that the player didn't want to pay. */
const cancelled = -2
/** The price of one unit of the host's virtual currency, in fen. */
const fenOfCurrency = 10

/**
 * Simulates a mini-game host, with the interface of the real ones. How things are to go is stored, and still
 * holds at the next start.
 */
export class SimulatedHost {
  readonly course: Course = { ...defaultCourse, ...JSON.parse(host.storage.get(courseKey) ?? '{}') }
  private readonly shown: ((options: LaunchOptions) => void)[] = []
  private readonly hidden: ((options?: unknown) => void)[] = []
  /** Why the player doesn't see the game now. */
  private readonly distractions = new Set<string>()
  private clipboard = ''
  private menuCard: (() => HostShare) | null = null

  constructor(
    private readonly screen: HostScreen,
    /** The query of the card or link that the game is opened with. */
    private readonly query = '',
  ) {}

  /** The host of this channel. */
  runtime(channel: 'WX' | 'QQ'): MiniGameRuntime {
    return channel === 'QQ' ? { ...this.common(), ...this.ofQQ() } : { ...this.common(), ...this.ofWeChat() }
  }

  /** Makes something go differently, or as usual again. */
  change(part: Partial<Course>): void {
    Object.assign(this.course, part)
    host.storage.set(courseKey, JSON.stringify(this.course))
  }

  // What the player does

  /** Takes the player away from the game for this reason. It goes to the background with the first one. */
  hide(reason: string): void {
    const wasSeen = this.distractions.size === 0
    this.distractions.add(reason)
    if (wasSeen) for (const heard of this.hidden) heard({ reason })
  }

  /** Ends a reason. The game comes back when none is left. */
  show(reason: string): void {
    if (!this.distractions.delete(reason) || this.distractions.size > 0) return
    for (const heard of this.shown) heard(launch(''))
  }

  /** Shares from the host's own menu. */
  shareFromMenu(): void {
    if (this.menuCard) this.share(this.menuCard())
  }

  private leave(excursion: Excursion, back?: (isDone: boolean) => void): void {
    this.hide('excursion')
    this.screen.goElsewhere(excursion, isDone => {
      this.show('excursion')
      back?.(isDone)
    })
  }

  private share({ title, imageUrl, query }: HostShare, answers: Answers = {}): void {
    this.leave({ title, picture: imageUrl, query }, isSent => {
      const delay = this.course.isShareLate ? lateMs : 0
      if (isSent) succeed(answers, { errMsg: 'shareAppMessage:ok' }, delay)
      else refuse(answers, 'shareAppMessage:fail cancel', delay)
    })
  }

  // What the hosts have in common

  private common(): MiniGameRuntime {
    const { screen } = this
    return {
      login: options => {
        if (this.course.isLoginDenied) refuse(options, 'login:fail')
        else succeed(options, { code: `${this.player}.${randomWord()}` })
      },
      getSystemInfoSync: () => this.systemInfo,
      getSystemInfo: options => succeed(options, this.systemInfo),
      getLaunchOptionsSync: () => launch(this.query),
      onShow: heard => void this.shown.push(heard),
      onHide: heard => void this.hidden.push(heard),
      setKeepScreenOn: options => succeed(options, {}),
      request,
      showToast: ({ title, duration = 1500, ...answers }) => {
        screen.say(title, duration)
        succeed(answers, {})
      },
      showShareMenu: options => succeed(options, {}),
      onShareAppMessage: card => {
        this.menuCard = card
      },
      createRewardedVideoAd: () => this.video(),
    }
  }

  private get systemInfo(): SystemInfo {
    const { size } = this.screen
    return {
      platform: this.course.isIos ? 'ios' : 'android',
      model: 'simulated',
      brand: 'Lanyu',
      ...size,
      screenWidth: size.windowWidth,
      screenHeight: size.windowHeight,
    }
  }

  /** As with a real host, the player stays the same when all that the game has stored is cleared. */
  private get player(): string {
    return String(launch(this.query).query?.player ?? defaultPlayer)
  }

  private video(): HostAd {
    const ad = new SimulatedAd()
    ad.show = () => {
      if (this.course.isVideoMissing) {
        const error = { errMsg: 'no ad available' }
        ad.tell('error', error)
        return Promise.reject(error)
      }
      this.screen.playVideo(isEnded => ad.tell('close', { isEnded }))
      return Promise.resolve()
    }
    return ad
  }

  // Money

  /** The host shows what it costs, and the player pays or goes back. */
  private payFor(title: string, payment: Payment, answers: Answers = {}): void {
    this.hide('payment')
    this.screen.goElsewhere({ title, text: `${payment.amount / 100} 元`, action: '支付' }, async isAgreed => {
      if (isAgreed) await this.pay(payment, answers).catch(error => refuse(answers, `fail ${error}`))
      else refuse(answers, 'fail cancel', 0, cancelled)
      this.show('payment')
    })
  }

  /** Pays at the simulated payment provider, which says how often and how soon the game gets an answer. */
  private async pay(payment: Payment, answers: Answers): Promise<void> {
    const tell = async (what: string, body: object) => {
      const address = `${cashier}/WX/${encodeURIComponent(this.player)}/${what}`
      const headers = { 'Content-Type': 'application/json' }
      const { status, text } = await host.request(address, {
        method: 'POST',
        headers,
        body: JSON.stringify(body),
      })
      if (status !== 200) throw new Error(text)
      return JSON.parse(text) as { isPaid: boolean; answers: number[] }
    }
    await tell('course', { course: this.course.payment })
    const { isPaid, answers: times } = await tell(payment.game_order_id ? 'pay' : 'buy', payment)
    for (const ms of times) {
      if (isPaid) succeed(answers, {}, ms)
      else refuse(answers, 'fail refused', ms)
    }
  }

  // WeChat

  private ofWeChat(): MiniGameRuntime {
    const { screen } = this
    const user: HostUser = {
      nickName: this.player === defaultPlayer ? '小岛居民' : this.player,
      avatarUrl: screen.avatar,
    }
    return {
      getUserInfo: options => {
        if (this.course.isPlayerUnknown) refuse(options, 'getUserInfo:fail auth deny')
        else succeed(options, { userInfo: user })
      },
      createUserInfoButton: options =>
        this.button(options, heard => {
          screen.ask({ title: '澜屿 申请', content: '获取你的昵称、头像' }, isAllowed => {
            this.change({ isPlayerUnknown: !isAllowed })
            heard(isAllowed ? { userInfo: user } : { errMsg: 'getUserInfo:fail auth deny' })
          })
        }),
      createFeedbackButton: options =>
        this.button(options, () => this.leave({ title: '意见反馈', text: '说说你在小镇遇到的问题' })),
      openCustomerServiceConversation: options => {
        const { sendMessageTitle, sendMessagePath, sendMessageImg, showMessageCard } = options
        const card = showMessageCard ? { picture: sendMessageImg, query: sendMessagePath?.slice(1) } : {}
        const title = (showMessageCard && sendMessageTitle) || '客服会话'
        const { type, amount, game_order_id } = launch(card.query ?? '').query!
        succeed(options, {})
        // Customer service answers the card of an order with a link to its payment.
        if (type === 'pay') this.payFor(title, { amount: Number(amount), game_order_id })
        else this.leave({ title, text: '您好，请问有什么可以帮您？', ...card })
      },
      requestMidasPayment: ({ buyQuantity, ...answers }) =>
        this.payFor('购买游戏币', { amount: fenOfCurrency * buyQuantity }, answers),
      navigateToMiniProgram: ({ extraData, ...answers }) => {
        const payment = extraData as Payment & { orderTitle: string }
        succeed(answers, {})
        this.payFor(payment.orderTitle, payment)
      },
      getUpdateManager: () => this.updates(),
      restartMiniProgram: () => host.restart(),
      exitMiniProgram: () => host.exit(),
      setPreferredFramesPerSecond: () => {},
      onMemoryWarning: () => {},
      setClipboardData: ({ data, ...answers }) => {
        this.clipboard = data
        screen.say('内容已复制', 1500)
        succeed(answers, {})
      },
      getClipboardData: options => succeed(options, { data: this.clipboard }),
      saveImageToPhotosAlbum: ({ filePath, ...answers }) => {
        this.leave({ title: '保存到相册', picture: filePath }, isSaved => {
          if (isSaved) succeed(answers, {})
          else refuse(answers, 'saveImageToPhotosAlbum:fail cancel')
        })
      },
      showModal: options => {
        screen.ask(options, confirm => succeed(options, { confirm, cancel: !confirm }))
      },
      canvas: screen.gameCanvas,
      createCanvas: () => screen.createCanvas(),
      shareAppMessage: ({ success, fail, complete, ...share }) =>
        this.share(share, { success, fail, complete }),
      analytics: {
        trackShare: share => share,
        sendEvent: (name, properties) => host.analytics.send('host', name, { ...properties }),
      },
    }
  }

  /** Its colours are transparent, so its text can't be seen. */
  private button({ style }: HostButtonOptions, tapped: (heard: Heard) => void): HostButton {
    let heard: Heard = () => {}
    const overlay = this.screen.createOverlay('', style, () => tapped(answer => heard(answer)))
    return {
      show: () => overlay.show(),
      hide: () => overlay.hide(),
      onTap: listener => {
        heard = listener
      },
    }
  }

  private updates(): UpdateManager {
    const hasUpdate = this.course.isUpdateReady
    return {
      onCheckForUpdate: heard => void host.after(0, () => heard({ hasUpdate })),
      onUpdateReady: heard => void (hasUpdate && host.after(1000, heard)),
      onUpdateFailed: () => {},
      applyUpdate: () => {
        this.change({ isUpdateReady: false })
        host.restart()
      },
    }
  }

  // QQ

  private ofQQ(): MiniGameRuntime {
    const { screen } = this
    const overlay = (text: string, height: number) => (options: HostAdOptions) => {
      const { windowWidth, windowHeight } = screen.size
      const middle = { left: windowWidth * 0.1, top: windowHeight * 0.3, width: windowWidth * 0.8 }
      const place = { ...(options.style ?? middle), height }
      const ad = new SimulatedAd(place)
      const box = screen.createOverlay(text, place, () => {
        box.hide()
        ad.tell('close')
      })
      ad.show = () => {
        box.move(ad.style)
        box.show()
        return Promise.resolve()
      }
      ad.hide = () => box.hide()
      ad.destroy = () => box.remove()
      host.after(0, () => {
        ad.tell('load')
        ad.tell('resize', { width: place.width, height })
        box.move(ad.style)
      })
      return ad
    }
    return {
      createBannerAd: overlay('横幅广告', 80),
      createBlockAd: overlay('格子广告', 100),
      createInterstitialAd: overlay('插屏广告', 360),
      createAppBox: overlay('更多小游戏', 420),
      saveAppToDesktop: options => {
        screen.ask({ title: '添加到桌面', content: '把澜屿放到桌面上？' }, isAdded => {
          if (isAdded) succeed(options, {})
          else refuse(options, 'saveAppToDesktop:fail cancel')
        })
      },
      subscribeAppMsg: options => succeed(options, {}),
      extension: this.extension(),
    }
  }

  private extension(): PublisherExtension {
    const confirm = (heard: Heard) => void host.after(0, () => heard({ code: 0 }))
    return {
      getPlayerInfo: answer => void host.after(0, () => answer({ playerId: this.player })),
      reportRole: (_role, answer) => confirm(answer),
      reportLevel: (_level, answer) => confirm(answer),
      subscribeOnce: (_templates, answer) => confirm(answer),
      share: card => this.share(card),
      showRewardedVideo: (_unit, answer) => {
        if (this.course.isVideoMissing) answer({ state: 'error', message: '暂时没有视频' })
        else this.screen.playVideo(isEnded => answer({ state: 'close', isEnded }))
      },
    }
  }
}

type Heard = (answer: unknown) => void

/** An ad with its listeners. Whoever creates it decides what it shows. */
export class SimulatedAd implements HostAd {
  private readonly listeners: [event: string, heard: (value: never) => void][] = []

  constructor(readonly style: HostAd['style'] = { left: 0, top: 0, width: 0 }) {
    this.style.realWidth = style.width
    this.style.realHeight = style.height
  }

  show(): Promise<unknown> {
    return Promise.resolve()
  }
  hide(): void {}
  load(): Promise<unknown> {
    return Promise.resolve()
  }
  destroy(): void {}

  onLoad(heard: () => void): void {
    this.listeners.push(['load', heard])
  }
  onError(heard: (error: unknown) => void): void {
    this.listeners.push(['error', heard])
  }
  onClose(heard: (result?: { isEnded?: boolean }) => void): void {
    this.listeners.push(['close', heard])
  }
  onResize(heard: (size: { width: number; height: number }) => void): void {
    this.listeners.push(['resize', heard])
  }

  tell(event: string, value?: unknown): void {
    for (const [name, heard] of this.listeners) if (name === event) heard(value as never)
  }
}

/** Answers as a host does: never within the call. */
function succeed<Result>({ success, complete }: Answers<Result>, result: Result, delay = 0): void {
  host.after(delay, () => {
    success?.(result)
    complete?.(result)
  })
}

function refuse({ fail, complete }: Answers<never>, errMsg: string, delay = 0, errCode = -1): void {
  host.after(delay, () => {
    fail?.({ errMsg, errCode })
    complete?.({ errMsg, errCode })
  })
}

function request({ url, method, data, header, success, fail, complete }: HttpOptions): void {
  const body = data === undefined || typeof data === 'string' ? data : JSON.stringify(data)
  host
    .request(url, { method, headers: { 'Content-Type': 'application/json', ...header }, body })
    .then(({ status, text }) => ({ statusCode: status, data: parse(text) }))
    .then(success, fail)
    .finally(complete)
}

/** Hosts hand over JSON already parsed, and anything else as its text. */
function parse(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}

/** The values of a query reach the game as they are in the link, without being decoded. */
function launch(query: string): LaunchOptions {
  const pairs = query.split('&').filter(Boolean)
  const entries = pairs.map(pair => [pair.split('=', 1)[0]!, pair.slice(pair.indexOf('=') + 1)])
  const isCard = query.includes('user_invite_openid=')
  return { scene: isCard ? cardScene : defaultScene, query: Object.fromEntries(entries) }
}

function randomWord(): string {
  return Array.from({ length: 4 }, () =>
    Math.floor(host.random() * 2 ** 32)
      .toString(16)
      .padStart(8, '0'),
  ).join('')
}
