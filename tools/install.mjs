// Runs before the game is built, served or tested, on a fresh clone too: it may use nothing but Node itself.
import { execSync } from 'node:child_process'
import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { provideChromium } from './chromium.mjs'

// With any other version npm silently leaves out a part of the bundler, and nothing adds it after an upgrade.
const [major, minor] = process.versions.node.split('.').map(Number)
const leastMinor = { 20: 19, 21: Number.POSITIVE_INFINITY, 22: 12 }
if (major < 20 || minor < leastMinor[major]) {
  fail(`Lanyu needs Node.js 20.19, 22.12 or newer; this is ${process.version}.`)
}

if (!isInstalled()) {
  console.log('Installing what the game is built with …')
  // Many servers are set up to leave out development dependencies, without which the game can't be built.
  execSync('npm ci --include=dev --no-audit --no-fund --loglevel=error', { stdio: 'inherit' })
}

// In npm's scripts, "exec" replaces the shell by the server, so that stopping npm also stops the server.
// Windows has no such command, so it gets one that just runs the rest of the line.
if (process.platform === 'win32') writeFileSync('node_modules/.bin/exec.cmd', '@%*\r\n')

if (process.argv.includes('--browser') && !provideChromium()) {
  fail('The browser tests need Chrome or Chromium: install one, or name it in CHROME_PATH.')
}

/** Compares npm's own record of what it installed with the lock file. */
function isInstalled() {
  const record = 'node_modules/.package-lock.json'
  if (!existsSync(record)) return false
  const wanted = JSON.parse(readFileSync('package-lock.json', 'utf8')).packages
  const present = JSON.parse(readFileSync(record, 'utf8')).packages
  return Object.entries(wanted).every(
    ([path, entry]) => path === '' || entry.optional || present[path]?.version === entry.version,
  )
}

function fail(message) {
  console.error(message)
  process.exit(1)
}
