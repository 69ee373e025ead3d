import { host } from '../../host/Host'
import { log } from '../log'

/** Receives the result of the step before it; the next one waits for what it returns. */
type Step = (previous?: unknown) => unknown

/** Runs steps strictly one after another. Made for one run. */
export class PromiseTaskRunner {
  private m_doList: Step[] = []
  private m_LoadCnts = 0
  private m_MaxCnts = 0
  private m_started = false
  private m_finishCb: ((result: unknown) => void) | null = null
  private m_failCb: ((reason: unknown) => void) | null = null
  private m_tick = 0
  private m_isLoadFailed = false

  get IsLoaded(): boolean {
    return this.m_started && this.m_LoadCnts >= this.m_MaxCnts
  }

  /** How many steps are done. */
  get LoadCnts(): number {
    return this.m_LoadCnts
  }

  get MaxCnts(): number {
    return this.m_MaxCnts
  }

  set FinishCb(callback: (result: unknown) => void) {
    this.m_finishCb = callback
  }

  /** Called on the first failure, after which no further step runs. */
  set FailCb(callback: (reason: unknown) => void) {
    this.m_failCb = callback
  }

  get IsLoadFailed(): boolean {
    return this.m_isLoadFailed
  }
  set IsLoadFailed(value: boolean) {
    this.m_isLoadFailed = value
  }

  Push(step: Step): void {
    this.m_doList.push(step)
    this.m_MaxCnts = this.m_doList.length
  }

  /** Runs the steps pushed so far. The promise resolves once one of the callbacks has been called. */
  async Start(): Promise<void> {
    this.m_started = true
    this.m_tick = host.now()
    try {
      let result: unknown
      for (const step of [...this.m_doList]) {
        result = await step(result)
        this.m_LoadCnts++
      }
      if (this.m_LoadCnts >= this.m_MaxCnts) {
        this.m_isLoadFailed = false
        log.info('load finished . total use time = ', host.now() - this.m_tick)
      }
      this.m_finishCb?.(result)
    } catch (reason) {
      log.error('PromiseTaskRunner task sequence catch reason:', reason)
      this.m_isLoadFailed = true
      this.m_failCb?.(reason)
    }
  }

  /** Forgets the steps. A chain that is already running still finishes its own. */
  Stop(): void {
    this.m_started = false
    this.m_doList = []
  }
}
