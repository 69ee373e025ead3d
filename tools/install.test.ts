import { execFileSync, spawnSync } from 'node:child_process'
import { existsSync, mkdirSync, mkdtempSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import { expect, test } from 'vitest'

test('build tools are installed even in production, and after an install that left them out', () => {
  const clone = mkdtempSync(join(tmpdir(), 'clone-'))
  const tool = { name: 'tool', version: '1.0.0' }
  const game = { name: 'game', version: '1.0.0', devDependencies: { tool: 'file:tool' } }
  const packages = {
    '': game,
    'node_modules/tool': { resolved: 'tool', link: true },
    tool: { version: '1.0.0', dev: true },
  }
  mkdirSync(join(clone, 'tool'))
  writeFileSync(join(clone, 'tool/package.json'), JSON.stringify(tool))
  writeFileSync(join(clone, 'package.json'), JSON.stringify(game))
  writeFileSync(
    join(clone, 'package-lock.json'),
    JSON.stringify({ name: 'game', version: '1.0.0', lockfileVersion: 3, packages }),
  )
  const run = (command: string, ...options: string[]) =>
    execFileSync(command, options, { cwd: clone, env: { ...process.env, NODE_ENV: 'production' } })
  run('npm', 'ci', '--omit=dev', '--offline')
  expect(existsSync(join(clone, 'node_modules/tool'))).toBe(false)
  run(process.execPath, resolve('tools/install.mjs'))
  expect(existsSync(join(clone, 'node_modules/tool'))).toBe(true)
})

test.each([
  ['18.20.8', 1],
  ['20.18.1', 1],
  ['20.19.0', 0],
  ['21.7.3', 1],
  ['22.11.0', 1],
  ['22.12.0', 0],
  ['24.0.0', 0],
])('the install accepts only versions of Node.js that can run the tools: %s', (version, status) => {
  const pretend = `Object.defineProperty(process, 'versions', { value: { node: '${version}' } })`
  const options = ['--import', `data:text/javascript,${pretend}`, 'tools/install.mjs']
  expect(spawnSync(process.execPath, options).status).toBe(status)
})
