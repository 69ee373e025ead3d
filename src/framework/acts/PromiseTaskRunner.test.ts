import { beforeEach, expect, test, vi } from 'vitest'
import { type Host, setHost } from '../../host/Host'
import { PromiseTaskRunner } from './PromiseTaskRunner'

beforeEach(() => setHost({ now: () => 0 } as Host))

const createRunner = () => {
  const runner = new PromiseTaskRunner()
  const finished = vi.fn()
  const failed = vi.fn()
  runner.FinishCb = finished
  runner.FailCb = failed
  return { runner, finished, failed }
}

test('each step waits for the one before and receives its result', async () => {
  const { runner, finished, failed } = createRunner()
  const log: string[] = []
  runner.Push(async () => {
    await Promise.resolve()
    log.push('slow')
    return 'a'
  })
  runner.Push(previous => {
    log.push('plain')
    return `${previous}b`
  })
  expect(runner.IsLoaded).toBe(false)
  await runner.Start()
  expect(log).toEqual(['slow', 'plain'])
  expect(finished).toHaveBeenCalledExactlyOnceWith('ab')
  expect(failed).not.toHaveBeenCalled()
  expect(runner).toMatchObject({ IsLoaded: true, IsLoadFailed: false })
})

test('the first failure ends the run', async () => {
  const { runner, finished, failed } = createRunner()
  const third = vi.fn()
  runner.Push(() => {})
  runner.Push(() => Promise.reject('no network'))
  runner.Push(third)
  await runner.Start()
  expect(failed).toHaveBeenCalledExactlyOnceWith('no network')
  expect(third).not.toHaveBeenCalled()
  expect(finished).not.toHaveBeenCalled()
  expect(runner).toMatchObject({ LoadCnts: 1, MaxCnts: 3, IsLoaded: false, IsLoadFailed: true })
})

test('an error in the finish callback counts as a failure', async () => {
  const { runner, finished, failed } = createRunner()
  finished.mockImplementation(() => {
    throw 'late'
  })
  await runner.Start()
  expect(failed).toHaveBeenCalledExactlyOnceWith('late')
})

test('a step added after the start is not run, and the runner never counts as loaded', async () => {
  const { runner, finished } = createRunner()
  const late = vi.fn()
  runner.Push(() => runner.Push(late))
  await runner.Start()
  expect(late).not.toHaveBeenCalled()
  expect(finished).toHaveBeenCalledOnce()
  expect(runner.IsLoaded).toBe(false)
})
