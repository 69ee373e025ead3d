import { beforeEach, expect, test, vi } from 'vitest'
import { rulesOnly } from '../../../tests/kit/rulesOnly'
import { UserManager } from '../../data/UserManager'
import { tell } from '../../framework/registers/deeds'
import { ConfigManager, type RowId } from '../../framework/tables/ConfigManager'
import { ConfigUtils } from '../../framework/tables/ConfigUtils'
import { DropTpye, MLAGear, MLAType } from '../../framework/tables/LevelUtils'
import { TimeUtils } from '../../framework/text/TimeUtils'
import { host } from '../../host/Host'
import { MailManager } from '../../social/mail/MailManager'
import { MLAManager } from '../MLAManager'
import { claimLevel, claimTask } from './claims'
import { turnCard } from './turnCard'

const [hourMs, dayMs] = [3_600_000, 86_400_000]
const passes = () => MLAManager.Instance
const allPasses = () => ConfigManager.Instance.getDataByLimit('MainlineActivity', () => true)
const countIn = (dropId: number, ...kinds: DropTpye[]) =>
  ConfigUtils.getItemInfoByDropId(dropId, 'drop')
    .filter(({ itemType }) => kinds.includes(itemType))
    .reduce((sum, { Num }) => sum + Num, 0)
const diamondsIn = (dropId: number) => countIn(dropId, DropTpye.Diamonds)

beforeEach(() => void vi.restoreAllMocks())

/** Random numbers that are the same for the same seed. */
function dice(seed: number): () => number {
  let state = seed
  return () => {
    state = (state * 48_271) % 2_147_483_647
    return state / 2_147_483_647
  }
}

/**
 * Plays the seasons from the first one on, some days not at all, and sometimes starts anew. Every diamond that levels,
 * tasks and cards have promised must be there in the end, and not one more.
 */
async function playSeasons(seed: number, months: number): Promise<void> {
  const chance = dice(seed)
  let player = await rulesOnly(undefined, { now: Date.now() })
  const start = Math.min(...allPasses().map(({ startTime }) => TimeUtils.stringConvertToTimeStamp(startTime)))
  player = await rulesOnly(player.storage, { now: start + 5 * hourMs })
  UserManager.Instance.getData().level = 12
  UserManager.Instance.saveData()
  let owed = UserManager.Instance.getDiamond()
  /** Levels that were claimed while their season ran. Tickets that come later are paid in diamonds. */
  const claimed = new Set<number>()

  for (let day = 0; day < months * 30.4 + 5; day++) {
    if (chance() < 0.15) player = await rulesOnly(player.storage, { now: host.now() })
    player.host.advance(dayMs)
    passes().mailRewards()
    for (const mail of MailManager.Instance.getMailData().single) {
      if (mail.id.startsWith('MLA_') && chance() < 0.5) MailManager.Instance.claim(mail, () => {})
    }
    // Holidays can last longer than a season has left.
    if (chance() < 0.04) player.host.advance(Math.floor(chance() * 20) * dayMs)
    if (chance() < 0.25) continue
    passes().everyDayRefreshData()
    tell('spendEnergy', Math.floor(chance() * 400))
    for (const id of passes().getActivity(MLAType.Open)) {
      for (const task of passes().tasks.tasksOf(id)) {
        claimTask(task, isPaid => {
          if (isPaid) owed += diamondsIn(task.dropId)
        })
      }
      turnCards(id, award => {
        owed += award
      })
      for (const row of passes().levelsOf(id)) {
        if (chance() < 0.1 && claimLevel(row, MLAGear.Free)) claimed.add(row.id)
      }
    }
  }

  // Whatever was left comes by mail once the last of them is over.
  player.host.advance(400 * dayMs)
  for (let run = 0; run < 2; run++) {
    player = await rulesOnly(player.storage, { now: host.now() + 3 * dayMs })
    passes().mailRewards()
    for (const mail of MailManager.Instance.getMailData().single) {
      if (mail.id.startsWith('MLA_')) MailManager.Instance.claim(mail, () => {})
    }
  }
  for (const { id } of allPasses()) {
    const reached = passes()
      .levelsOf(id)
      .filter(({ passLevel }) => passLevel <= passes().getLevel(id))
    for (const { id, awardFree } of reached) {
      owed += claimed.has(id)
        ? diamondsIn(awardFree)
        : countIn(awardFree, DropTpye.Diamonds, DropTpye.LuckyDrawCoin)
    }
  }
  expect(Math.max(...allPasses().map(({ id }) => passes().getLevel(id)))).toBeGreaterThan(20)
  expect(Math.max(...allPasses().map(({ id }) => passes().draw.storey(id)))).toBeGreaterThan(3)
  expect(UserManager.Instance.getDiamond(), `seed ${seed}`).toBe(owed)
}

/** Turns cards for all the coins there are, and goes up as soon as the stairs are there. */
function turnCards(id: RowId, won: (diamonds: number) => void): void {
  const { draw } = passes()
  if (draw.allStoreys(id).length === 0) return
  draw.enter(id, draw.storey(id))
  while (passes().judgeIsCanLuckDraw(id) || climb(id)) {
    const cards = draw.rewards(id).reduce((sum, { Quantity }) => sum + Quantity, 0)
    const free = Array.from({ length: cards }, (_, index) => index).find(index => !draw.isTurned(id, index))
    if (free === undefined) return
    const before = passes().getRaffleCoin(id)
    turnCard(id, free, 'coins', card => {
      if (card) won(diamondsIn(card.dropId))
    })
    if (passes().getRaffleCoin(id) === before) throw new Error(`Card ${free} of pass ${id} can't be turned`)
  }
}

function climb(id: RowId): boolean {
  const { draw } = passes()
  const next = draw.next(id)
  if (!next || !draw.turnedCards(id, next)) return false
  draw.enter(id, next)
  return passes().judgeIsCanLuckDraw(id)
}

test('seasons with holidays and restarts pay everything once', async () => {
  await playSeasons(7, 8)
})
