import type { Channel } from './requests'

type Settings = Readonly<Record<string, string | undefined>>

/**
 * The channels with players of their own. `WX_LOGIN_URL` is where the host's own server tells whose a login code is,
 * complete up to the code. Without it the logins are those of the simulated host, which anybody can make up.
 */
export function channelsFrom({ VITE_WX_APP_ID = '', WX_LOGIN_URL }: Settings): Record<string, Channel> {
  // The address holds a secret, so nothing may go wrong with it later, where it could get into an error's text.
  if (WX_LOGIN_URL && !/^https?:\/\//.test(WX_LOGIN_URL)) {
    throw new Error('The setting WX_LOGIN_URL must be a whole address that begins with "https://"')
  }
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
  const login = (await answer.json().catch(() => null)) as { openid?: unknown; errcode?: unknown } | null
  const isGood = answer.ok && !login?.errcode && typeof login?.openid === 'string'
  return isGood && /^[\w-]{1,128}$/.test(login.openid as string) ? (login.openid as string) : null
}
