import type { Tables } from './Tables'

type Value = number | string

const wholeNumbers = [
  'init_strength',
  'max_strength',
  'auto_strength_time',
  'ad_strength',
  'auto_strength',
  'auto_strength_unit',
  'share_ad_rate',
  'share_max',
  'share_minTime',
  'share_frist_minTime',
  'videoAd_max',
  'iosNoRMB',
  'freeAccLv',
] as const

const plainValues = [
  'noRMBQuery1',
  'navigateAppId',
  'isUseconversationView',
  'playerClub',
  'serverCurrency',
  'isOpenDelectMLAProp',
  'closeCurrency',
  'climbTower',
  'photoOpen',
] as const

/**
 * The tunable constants of the game, from the table `setting`: one field for each row, absent where that has
 * none. They are there once the tables are loaded.
 */
export class SettingUtils {
  /** Energy of a new player. */
  static init_strength?: number
  /** No player has more energy than this. */
  static max_strength?: number
  /**
   * Every so many seconds, `auto_strength_unit` energy comes back, up to `auto_strength`; for the time away it is always 1.
   */
  static auto_strength_time?: number
  static auto_strength?: number
  static auto_strength_unit?: number
  static ad_strength?: number
  static share_ad_rate?: number
  /** Shares pay until more than this many have paid today. */
  static share_max?: number
  /** Seconds that the player must stay away for a share to pay. */
  static share_minTime?: number
  /** The same for the first share of the day. */
  static share_frist_minTime?: number
  /** Rewarded videos a day. */
  static videoAd_max?: number
  /** Not 0: no real-money offers on iOS. */
  static iosNoRMB?: number
  /** Up to this level each level-up refills the free accelerations. */
  static freeAccLv?: number

  /** Chances in percent that QQ builds put an ad in place of a window's close button. Nothing sets them. */
  static qqErrorBanner?: number
  static qqErrorInters?: number

  static noRMBQuery1?: Value
  /** Mini programs that the game may offer to open, separated by commas. */
  static navigateAppId?: Value
  /** Payments on iOS go through the customer-service conversation. */
  static isUseconversationView?: Value
  /** Address of the picture of the players' club. */
  static playerClub?: Value
  /** Diamonds go through the server's ledger. */
  static serverCurrency?: Value
  static isOpenDelectMLAProp?: Value
  /** Despite its name: true while the log of currencies is kept. */
  static closeCurrency?: Value
  /** Level from which the tower can be entered. */
  static climbTower?: Value
  /** Level above which the windows of the photo album load ahead. Nothing reads it: all windows do. */
  static photoOpen?: Value

  /** Texts that ask a player who came back too early to share again. Newer tables add theirs. */
  static readonly shareTxt: string[] = []

  /** Reads the settings. Runs again when newer tables arrive. */
  static Init(table?: Tables['setting']): void {
    if (!table) return
    for (const name of wholeNumbers) SettingUtils[name] = wholeNumber(table[name]?.Value)
    for (const name of plainValues) SettingUtils[name] = table[name]?.Value
    SettingUtils.max_strength ??= 100
    SettingUtils.auto_strength_unit ??= 1
    const text = table.share_txt1?.Value
    if (text !== undefined) SettingUtils.shareTxt.push(String(text))
  }
}

function wholeNumber(value?: Value): number | undefined {
  return value === undefined ? undefined : Number.parseInt(String(value), 10)
}
