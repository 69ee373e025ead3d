import { host } from '../../host/Host'

/**
 * Lets a module that could not be fetched be asked for again. Some browsers remember the failure with its
 * address, so each further attempt uses a new one, made from that in the browser's message.
 */
export function retryableImport<T>(
  load: () => Promise<T>,
  importFrom: (address: string) => Promise<T> = address => import(/* @vite-ignore */ address),
): () => Promise<T> {
  let address: string | undefined
  let attempts = 0
  return async () => {
    try {
      return await (address ? importFrom(`${address}?again=${++attempts}`) : load())
    } catch (error) {
      host.reportMissingFile?.()
      address ??= /https?:\/\/[^\s?]+/.exec(String(error))?.[0]
      throw error
    }
  }
}
