import type { Channel } from './requests'

type Settings = Readonly<Record<string, string | undefined>>

/**
 * The channels with players of their own. `WX_LOGIN_URL` is the address at which the host's server says whose
 * login code this is; the code is appended to it. Without it, logins are simulated, and anybody can log in as
 * anybody.
 */
export function channelsFrom({ VITE_WX_APP_ID = '', WX_LOGIN_URL }: Settings): Record<string, Channel> {
  // Checked at the start: otherwise a mistake would only show when the first player logs in.
  if (
    WX_LOGIN_URL &&
    !(/^https?:\/\/[^\s/?@]+[/?][^\s#]+$/.test(WX_LOGIN_URL) && URL.canParse(WX_LOGIN_URL))
  ) {
    throw new Error('The setting WX_LOGIN_URL must be a whole address that begins with "https://"')
  }
  return {
    WX: {
      key: VITE_WX_APP_ID,
      identify: WX_LOGIN_URL ? code => askHost(WX_LOGIN_URL, code) : identifySimulated,
    },
  }
}

/** A simulated login code is the player's id, a dot and random characters. */
export async function identifySimulated(code: string): Promise<string | null> {
  return /^([\w-]{3,64})\.[\w-]{8,64}$/.exec(code)?.[1] ?? null
}

async function askHost(url: string, code: string): Promise<string | null> {
  const answer = await fetch(url + encodeURIComponent(code), { signal: AbortSignal.timeout(10_000) }).catch(
    error => {
      // Leaves out the error's message: it may contain the login code, and the address with its secret.
      throw new Error(`The host tells nobody's login: ${error.cause?.code ?? error.name}`)
    },
  )
  const login = (await answer.json().catch(() => null)) as { openid?: unknown; errcode?: unknown } | null
  const openid = answer.ok && !login?.errcode ? login?.openid : undefined
  if (typeof openid === 'string' && /^[\w-]{1,128}$/.test(openid)) return openid
  const reason = login?.errcode ? `errcode ${Number(login.errcode)}` : 'no player'
  console.warn(`The host refuses a login: status ${answer.status}, ${reason}`)
  return null
}
