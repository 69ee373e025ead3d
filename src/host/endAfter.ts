/** Ends a request whose answer has not come whole within so many ms. */
export function endAfter(ms: number): AbortSignal {
  const ender = new AbortController()
  setTimeout(() => ender.abort(), ms)
  return ender.signal
}
