import { ChannalID } from './channels'

const channalID: ChannalID = ChannalID[import.meta.env.VITE_CHANNEL || 'Web']

/** The publisher's settings for the QQ build. Addresses have no scheme. */
const noQQSettings = {
  videoUnitId: '',
  bannerUnitId: '',
  interstitialUnitId: '',
  appBoxUnitId: '',
  blockUnitId: '',
  /** Templates of the messages that a player can allow: once, or for good. */
  onceTemplateId: '',
  messageTemplateId: '',
  /** The server of the publisher's other game, to which "/login" and "/subscribe" are added. */
  siblingServer: '',
  /** Address, with a "/" at its end, of the share pictures "share01.png" and so on; and their titles. */
  contentServer: '',
  shareTitles: [] as string[],
  /** In the name of an analytics event, the text before the level that the event reports. */
  chapterMarker: '',
}
export type QQSettings = typeof noQQSettings

/**
 * The switches and settings of this build, with the values of the browser build. The channel changes some of
 * them as it starts. Keys and addresses must never be logged.
 */
export class AppUtils {
  // Server addresses without the scheme, which `StringUtils.getUrlHead` gives.
  static HttpServerUrl = `${import.meta.env.VITE_GAME_SERVER ?? ''}/vemo2`
  static CfgServerUrl = `${import.meta.env.VITE_CONFIG_SERVER ?? ''}/config/vemo`
  static ResServerUrl = `${import.meta.env.VITE_RESOURCE_SERVER ?? ''}/vemo`
  /** Plain http is for a server on the developer's own machine. */
  static urlHead = import.meta.env.VITE_URL_HEAD || 'https://'

  /** The official registration of the game, shown below the health advice on the loading screen. */
  static registration = import.meta.env.VITE_REGISTRATION ?? ''
  /** Shows the steps of the start on the loading screen. */
  static isDebug = false
  /** Newer tables are fetched after the built-in ones. */
  static isEnableRemoteLoad = false
  /** Whether the game server is used at all, for the save and everything else. */
  static isEnableRemoteSave = false
  /** Saved strings are encoded in Base64. */
  static isBase64 = false
  /** File name, without ".json", of the newer tables on the server. */
  static VersionCode = '2023-06-06'
  /** Prefix of every key in the local storage. */
  static gameID = 'vemo'
  /** Where the build runs. */
  static channalID = channalID
  /** Players can spend currencies that they don't have. */
  static infiniteCurrency = false
  /** The statement screen leads to the login window. */
  static isLogin = false
  /** Every order and building task counts as complete and costs nothing. */
  static mapTest = false
  /** Purchases are granted without payment, scores accepted without the server. */
  static isTest = false
  /** The build without real-money goods. */
  static isVideoVersion = true
  /** Uses the device's clock even in builds that ask a server for the time. */
  static dontUseServerTime = false
  /** With `hasDevHooks`, real-money orders are charged at the price of the test goods. */
  static RMBtest = false
  static version = 'v1.11.22'

  /** Enables hidden test switches and console hooks: never in a release that shares a server with others. */
  static hasDevHooks = import.meta.env.DEV || channalID === ChannalID.Web

  /** The game's id in the channel SDK. */
  static gameChannelCodeNo = import.meta.env.VITE_GAME_CHANNEL_CODE ?? ''
  /** Signs the requests of channels that have no app id of their own. */
  static placeholderAppId = import.meta.env.VITE_PLACEHOLDER_APP_ID ?? ''
  /** The app id at the WeChat host, which signs that build's requests. */
  static wxAppId = import.meta.env.VITE_WX_APP_ID ?? ''
  /** Address of the time service, with a "/" at its end. */
  static TimeServerUrl = import.meta.env.VITE_TIME_SERVER ?? ''
  /** Ad unit id of the rewarded videos at the WeChat host. */
  static wxVideoUnitId = import.meta.env.VITE_WX_VIDEO_UNIT ?? ''
  /** Offer id under which the WeChat host sells its virtual currency for this game. */
  static wxOfferId = import.meta.env.VITE_WX_OFFER_ID ?? ''
  /** The publisher's keys and addresses for the QQ build. */
  static qq: QQSettings = { ...noQQSettings, ...JSON.parse(import.meta.env.VITE_QQ_SETTINGS || '{}') }
  /** Key and address of the service that traces installs to ads. */
  static turboToken = import.meta.env.VITE_TURBO_TOKEN ?? ''
  static turboServerUrl = import.meta.env.VITE_TURBO_SERVER_URL ?? ''
  static taAppId = import.meta.env.VITE_TA_APP_ID ?? ''
  static taServerUrl = import.meta.env.VITE_TA_SERVER_URL ?? ''
  /** Full URL to which the game's own analytics events are sent. */
  static eventsUrl = import.meta.env.VITE_EVENTS_URL ?? ''

  /** Resets all switches and settings to the values of the build. */
  static resetSwitches(): void {
    Object.assign(AppUtils, defaults)
  }
}

const defaults = { ...AppUtils }
