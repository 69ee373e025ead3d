import { spawn } from 'node:child_process'
import { watch as watchFolder } from 'node:fs'
import { availableParallelism } from 'node:os'
import { fileURLToPath } from 'node:url'

const maker = fileURLToPath(new URL('make.ts', import.meta.url))

/**
 * Each filter of a drawing allocates as much memory as the whole picture. To get that from the system each
 * time takes several times longer than drawing, so the process that draws keeps memory that it has freed.
 */
const hoarding = {
  MALLOC_ARENA_MAX: '1',
  MALLOC_MMAP_THRESHOLD_: String(2 ** 30),
  MALLOC_TRIM_THRESHOLD_: String(2 ** 32),
  UV_THREADPOOL_SIZE: String(availableParallelism()),
}

interface Options {
  /** Builds again after each change, until the process ends. */
  watch?: boolean
  /** Keeps the finished pictures in the repository. */
  keep?: boolean
  /** For players: notes the ids that their saves will contain, so that no later build changes them. */
  publish?: boolean
}

/**
 * Makes everything below `public/assets` from `content`. Prints all problems, such as what the tables or the
 * code ask for and nobody has made. If there are any, the process ends, unless it watches for the next change.
 */
export async function buildContent({ watch, keep, publish }: Options = {}): Promise<void> {
  if (watch) rebuildOnChange()
  const whole = await make([...(keep ? ['--keep'] : []), ...(publish ? ['--publish'] : [])])
  if (whole || watch) return
  console.error('Without its content the game is not built.')
  process.exit(1)
}

/** Builds in a new process, which reads the current lists and tables. Tells whether all went well. */
function make(options: string[] = []): Promise<boolean> {
  const child = spawn(process.execPath, [...process.execArgv, maker, ...options], {
    stdio: 'inherit',
    env: { ...hoarding, ...process.env },
  })
  return new Promise(done => child.once('exit', code => done(code === 0)))
}

function rebuildOnChange(): void {
  let building = Promise.resolve(true)
  let waiting: NodeJS.Timeout | undefined
  for (const folder of ['content', 'src']) {
    watchFolder(folder, { recursive: true }, () => {
      clearTimeout(waiting)
      waiting = setTimeout(() => {
        building = building.then(() => make())
      }, 100)
    })
  }
}
