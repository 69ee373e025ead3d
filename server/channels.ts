import type { Channel } from './requests'

type Settings = Readonly<Record<string, string | undefined>>

/**
 * The channels with players of their own. `WX_LOGIN_URL` is where the host's own server tells whose a login code is,
 * complete up to the code. Without it the logins are those of the simulated host, which anybody can make up.
 */
export function channelsFrom({ VITE_WX_APP_ID = '', WX_LOGIN_URL }: Settings): Record<string, Channel> {
  return {
    WX: {
      key: VITE_WX_APP_ID,
      identify: WX_LOGIN_URL ? code => askHost(WX_LOGIN_URL, code) : identifySimulated,
    },
  }
}

/** The simulated host's one-time code begins with its player. */
export async function identifySimulated(code: string): Promise<string | null> {
  return /^([\w-]{3,64})\.[\w-]{8,64}$/.exec(code)?.[1] ?? null
}

async function askHost(url: string, code: string): Promise<string | null> {
  const answer = await fetch(url + encodeURIComponent(code), { signal: AbortSignal.timeout(10_000) })
  const { openid } = (await answer.json()) as { openid?: unknown }
  return typeof openid === 'string' && openid ? openid : null
}
