import { type Browser, chromium } from 'playwright-core'
import { findChromium } from './chromium.mjs'

/** A phone that is neither old nor new. */
export const phone = { viewport: { width: 375, height: 812 }, deviceScaleFactor: 2, hasTouch: true }

/** Starts the installed browser without a window. It stays off the network, apart from the pages it is given. */
export async function openBrowser(): Promise<Browser> {
  const executablePath = findChromium()
  if (!executablePath)
    throw new Error('Chrome or Chromium is needed: install one, or name it in CHROME_PATH.')
  const args = [
    '--disable-background-networking',
    '--disable-component-update',
    '--enable-unsafe-swiftshader',
  ]
  return chromium.launch({ executablePath, args })
}
