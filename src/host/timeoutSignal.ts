/** Aborts a request whose complete response has not come within this many ms. */
export function timeoutSignal(ms: number): AbortSignal {
  const ender = new AbortController()
  setTimeout(() => ender.abort(), ms)
  return ender.signal
}
