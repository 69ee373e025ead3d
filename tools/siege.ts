import { spawnSync } from 'node:child_process'
import { hasPostgres } from '../server/testing/databases'
import { option } from './options'

// Players buy and claim, `--steps` times in all, while network, device, game, server and database fail at random. Each
// has a seed, which plays the same life once more: `--seed 7 --steps 250`.

const stepsOfPlayer = 250
const steps = Number(option('steps', '10000'))
if (!hasPostgres) console.log('There is no PostgreSQL on this machine: server and database are only played.')
const env = {
  ...process.env,
  SIEGE_SERVER: hasPostgres ? 'real' : 'played',
  SIEGE_SEED: option('seed', String(1 + Math.floor(Math.random() * 1e6))),
  SIEGE_PLAYERS: String(Math.ceil(steps / stepsOfPlayer)),
  SIEGE_STEPS: String(Math.min(steps, stepsOfPlayer)),
}
const vitest = ['node_modules/vitest/vitest.mjs', 'run', 'tests/siege.test.ts', '--reporter=verbose']
process.exitCode = spawnSync(process.execPath, vitest, { env, stdio: 'inherit' }).status ?? 1
