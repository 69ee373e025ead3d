/** Where a build finds its servers. */
const names = ['VITE_GAME_SERVER', 'VITE_CONFIG_SERVER', 'VITE_RESOURCE_SERVER', 'VITE_TIME_SERVER']

type Settings = Record<string, string | undefined>

/**
 * All requests of a host's build go to one server, unless the settings name others: to `VITE_GAME_SERVER`
 * over https, or else to the local server `own`.
 */
export function serversFor(settings: Settings, own?: string): Settings {
  for (const name of names) {
    if (settings[name]?.includes('://'))
      throw new Error(`${name} takes an address without its scheme, such as "game.example.com"`)
  }
  const local = own && !settings.VITE_GAME_SERVER ? new URL(own) : undefined
  const server = settings.VITE_GAME_SERVER || local?.host
  if (!server) return {}
  const found: Settings = {
    VITE_URL_HEAD: local && `${local.protocol}//`,
    VITE_GAME_SERVER: server,
    VITE_CONFIG_SERVER: server,
    VITE_RESOURCE_SERVER: server,
    VITE_TIME_SERVER: `${server}/time/`,
  }
  const isMissing = ([name, value]: [string, string | undefined]) => value && !settings[name]
  return Object.fromEntries(Object.entries(found).filter(isMissing))
}
