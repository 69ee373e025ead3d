import { timeoutSignal } from './timeoutSignal'

const timeout = 20_000

/** Downloads a picture by its address. Drawings in markup don't count as pictures. */
export async function fetchPicture(url: string): Promise<ImageBitmap> {
  const answer = await fetch(url, { credentials: 'omit', signal: timeoutSignal(timeout) })
  const type = answer.headers.get('content-type') ?? ''
  if (!answer.ok || !/^image\/(png|jpe?g|webp|gif|avif)\b/i.test(type)) {
    throw new Error(`No picture has come, but ${answer.status} ${type}`)
  }
  return createImageBitmap(await answer.blob())
}
