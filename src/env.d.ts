interface ViteTypeOptions {
  strictImportMetaEnv: unknown
}

/** The settings of a build, given as environment variables. */
interface ImportMetaEnv {
  /** Where the build runs; "Web" when not given. */
  readonly VITE_CHANNEL?: 'Web' | 'WX' | 'QQ'
  /** What stands before every server address; "https://" when not given. */
  readonly VITE_URL_HEAD?: string
  /** Host and port of the game server. It also does the work of the three below when they aren't given. */
  readonly VITE_GAME_SERVER?: string
  /** Host and port of the server with the newest tables. */
  readonly VITE_CONFIG_SERVER?: string
  /** Host and port of the server with the pictures of share cards. */
  readonly VITE_RESOURCE_SERVER?: string
  /** Address of the time service without its scheme, with a "/" at its end. */
  readonly VITE_TIME_SERVER?: string
  /** The app id at the WeChat host. */
  readonly VITE_WX_APP_ID?: string
  /** The ad unit of rewarded videos at the WeChat host. */
  readonly VITE_WX_VIDEO_UNIT?: string
  /** The offer id under which the WeChat host sells its own currency for this game. */
  readonly VITE_WX_OFFER_ID?: string
  /** The publisher's settings of the QQ build, as JSON: see `QQSettings`. */
  readonly VITE_QQ_SETTINGS?: string
  /** Key of the service that traces installs to ads. */
  readonly VITE_TURBO_TOKEN?: string
  /** Where the reports to that service go. */
  readonly VITE_TURBO_SERVER_URL?: string
  /** The game's code at the channel SDK. */
  readonly VITE_GAME_CHANNEL_CODE?: string
  /** Four letters that sign the requests of browser and QQ builds, shared with the game server. */
  readonly VITE_PLACEHOLDER_APP_ID?: string
  /** The work's registration details, as the authorities want them shown. */
  readonly VITE_REGISTRATION?: string
  /** Project key of the event-analytics client. */
  readonly VITE_TA_APP_ID?: string
  /** Where the event-analytics client reports to. */
  readonly VITE_TA_SERVER_URL?: string
  /** The whole address that takes the game's own events, a list at a time. Without it they stay on the device. */
  readonly VITE_EVENTS_URL?: string
}
