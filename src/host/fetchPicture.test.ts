import { afterEach, expect, test, vi } from 'vitest'
import { fetchPicture } from './fetchPicture'

afterEach(() => vi.unstubAllGlobals())

test.each([
  [200, 'image/png', true],
  [200, 'image/jpeg; charset=binary', true],
  [200, 'image/svg+xml', false],
  [200, 'text/html', false],
  [404, 'image/png', false],
])('a response with status %i and type %s is accepted as a picture: %s', async (status, type, isPicture) => {
  vi.stubGlobal('fetch', async () => new Response('bytes', { status, headers: { 'content-type': type } }))
  vi.stubGlobal('createImageBitmap', async (blob: Blob) => `bitmap of ${await blob.text()}`)
  const picture = fetchPicture('https://pictures.test/a')
  if (isPicture) expect(await picture).toBe('bitmap of bytes')
  else await expect(picture).rejects.toThrow(type)
})
