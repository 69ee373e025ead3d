/** PixiJS looks at `navigator` as it loads, which Node 20 lacks. Import this first where there is no browser. */
if (!('navigator' in globalThis)) {
  Object.defineProperty(globalThis, 'navigator', { value: { userAgent: 'node' }, configurable: true })
}
