/** Ends a request whose answer has not come whole within so many ms. */
export function timeoutSignal(ms: number): AbortSignal {
  const ender = new AbortController()
  setTimeout(() => ender.abort(), ms)
  return ender.signal
}
