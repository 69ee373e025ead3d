import { beforeEach, expect, test, vi } from 'vitest'
import { answersArrive, startChannel } from '../../tests/kit/channel'
import { UserManager } from '../data/UserManager'
import { AudioManager } from '../framework/assets/AudioManager'
import { AdVideoType } from '../framework/channels'
import { SettingUtils } from '../framework/tables/SettingUtils'
import { UIManager } from '../framework/windows/UIManager'
import type { SimulatedAd } from '../host/simulation/SimulatedHost'

const channels = ['Web', 'WX', 'QQ'] as const
let tips: string[]

beforeEach(() => {
  vi.restoreAllMocks()
  SettingUtils.videoAd_max = 5
  tips = []
})

/** A player who wants diamonds for videos. */
async function start(name: (typeof channels)[number]) {
  const started = startChannel(name)
  vi.spyOn(UIManager.Instance, 'ShowTips').mockImplementation(text => void tips.push(text))
  UserManager.Instance.init(null)
  const { host } = started
  host.advance(10)
  const answers: boolean[] = []
  const ask = () => {
    started.adaptor.showVideoAd(AdVideoType.Shop, watched => {
      answers.push(watched)
      if (watched) UserManager.Instance.addDiamond(10)
    })
  }
  const later = async (ms: number) => {
    host.advance(ms)
    await answersArrive()
  }
  const earned = () => [UserManager.Instance.getDiamond() - 30, UserManager.Instance.getDayWatchAdCnt()]
  return { ...started, answers, ask, later, earned }
}

test.each(channels)(
  'on %s a video pays once when it is finished, and not when it is broken off',
  async name => {
    const { screen, host, answers, ask, later, earned } = await start(name)
    ask()
    await later(3000)
    expect([answers, earned()]).toEqual([[true], [10, 1]])

    screen.watchesVideos = false
    host.sdk.videoPhase = 'videoClosed'
    ask()
    await later(10_000)
    expect([answers, earned()]).toEqual([
      [true, false],
      [10, 1],
    ])
    expect(tips).toHaveLength(name === 'QQ' ? 1 : 2)
  },
)

test.each(channels)('on %s a video request is refused if there is none or one is playing', async name => {
  const { simulated, host, answers, ask, later, earned } = await start(name)
  const resume = vi.spyOn(AudioManager.Instance, 'resumeMusic')
  simulated.change({ isVideoMissing: true })
  host.sdk.hasVideo = false
  ask()
  await later(0)
  expect([answers, tips.length]).toEqual([[false], 1])
  if (name === 'WX') expect(resume).toHaveBeenCalled()

  simulated.change({ isVideoMissing: false })
  host.sdk.hasVideo = true
  ask()
  ask()
  expect(answers).toEqual([false, false])
  await later(10_000)
  expect([answers, earned()]).toEqual([
    [false, false, true],
    [10, 1],
  ])
})

test('after a video that fails or never ends, the next one is still rewarded', async () => {
  const { screen, channel, answers, ask, later, earned } = await start('WX')
  const { playVideo } = screen
  screen.playVideo = () => {}
  ask()
  await later(6000)
  ;(channel.m_videoAd as SimulatedAd).tell('error')
  expect(answers).toEqual([false])
  ask()
  await later(6000)
  screen.playVideo = playVideo
  ask()
  await later(3000)
  expect([answers, earned()]).toEqual([
    [false, false, true],
    [10, 1],
  ])
})

test('a request that fails late takes no reward from the next video', async () => {
  const { channel, answers, ask, later } = await start('WX')
  const ad = channel.m_videoAd!
  let fail = () => {}
  const never = new Promise<void>((_, refuse) => {
    fail = () => refuse(new Error('late'))
  })
  vi.spyOn(ad, 'show').mockReturnValueOnce(never)
  vi.spyOn(ad, 'load').mockRejectedValueOnce(new Error('late'))
  ask()
  await later(6000)
  ask()
  fail()
  await later(0)
  await later(3000)
  expect(answers).toEqual([false, true])
})

test('QQ shows no more videos a day than the settings allow', async () => {
  const { answers, ask, later } = await start('QQ')
  for (let video = 1; video <= 6; video++) {
    ask()
    await later(3000)
  }
  expect(answers).toEqual([true, true, true, true, true, false])
  expect(tips).toEqual(['今天视频次数已达上限，明天再试吧'])
})
