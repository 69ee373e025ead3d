// What this part registers with the rest of the game. It imports managers, never views.
import './counts'
import './mapEntries'
import './pass/sales'
import './rewards'
import './tower/sales'

import { UserManager } from '../data/UserManager'
import { Prefab, SpriteFrame } from '../engine/assets/types'
import { screen } from '../engine/screen'
import { LoaderManager } from '../framework/assets/LoaderManager'
import { onDeed } from '../framework/registers/deeds'
import { defineLanding } from '../framework/registers/landings'
import { defineRedDot, type RedArgument } from '../framework/registers/RedManager'
import { defineScreen, isPlayerBusy } from '../framework/registers/screens'
import { defineOffers, type Offer } from '../framework/registers/start'
import { ConfigManager } from '../framework/tables/ConfigManager'
import { WindowID } from '../framework/windows/WindowID'
import { defineMailSender } from '../social/mail/MailManager'
import { ActivityManager } from './ActivityManager'
import { ClimbTowerManager } from './ClimbTowerManager'
import { preloadCards } from './calendar/listedActivities'
import { MLAManager, passMails } from './MLAManager'
import { reportAllExperience } from './pass/claims'
import { seasonPicture } from './pass/season'
import { SevenDayHappyManager } from './SevenDayHappyManager'

const passDots = {
  toggle_reward: ({ MLAId }: RedArgument) => !!MLAId && MLAManager.Instance.judgeHaveNoReward(MLAId),
  toggle_task: ({ MLAId }: RedArgument) => !!MLAId && MLAManager.Instance.judgeHaveNoRewardTask(MLAId),
  toggle_luckyDraw: ({ MLAId }: RedArgument) => !!MLAId && MLAManager.Instance.judgeIsCanLuckDraw(MLAId),
}
for (const [tab, isDue] of Object.entries(passDots)) defineRedDot(tab, isDue)
// The buttons that lead to a pass have a red dot while one of its tabs has one.
for (const entry of ['MapMLARed', 'MLA']) {
  defineRedDot(entry, about => Object.values(passDots).some(isDue => isDue(about)))
}
defineRedDot('sevenDayHappy', (_, isSeen) => SevenDayHappyManager.Instance.judgeEnterIconShowRed(isSeen))
defineRedDot('climbTower', ({ extraId }) => !!extraId && ClimbTowerManager.Instance.judgeShowRed(extraId))

// Rewards of passes and activities fly off to the side while the window that counts them is closed.
const aside = () => ({ x: screen.width / 2 - 220, y: screen.height / 2 + 500 })
defineLanding('actExp', { point: aside, way: 'drop' })
defineLanding('passAct', { point: aside })
defineLanding('integral', { point: aside, way: 'line' })

defineScreen(WindowID.UIMLAView, {
  /** Each season has a scene of its own. */
  preload({ MLAId }) {
    if (!MLAId) return
    const [bundle = '', path = ''] = seasonPicture(MLAId, 'scene').split(':')
    LoaderManager.Instance.preloadAsset(bundle, path, SpriteFrame)
    LoaderManager.Instance.preloadAsset('resources', 'prefabs/items/MLAReward', Prefab)
  },
})

const passCards = { MLA: '', MLAsilver: '银卡', MLAgold: '金卡' }
for (const mail of passMails) {
  defineMailSender(mail, {
    nameOf: id =>
      `${ConfigManager.Instance.getDataByID('MainlineActivity', id)?.title ?? ''}${passCards[mail]}`,
    settle: id => MLAManager.Instance.reviseRewardData(id, mail),
  })
}
onDeed('leaveGame', reportAllExperience)

defineMailSender('sevenDayHappy', {
  nameOf: () => '七日嘉年华',
  settle: () => SevenDayHappyManager.Instance.reviseRewardData(),
})
defineMailSender('toweract', {
  nameOf: id => ConfigManager.Instance.getDataByID('toweract', id)?.towername,
})

const menu: Offer = {
  window: WindowID.UIActivityEnterView,
  isDue: () => !isPlayerBusy(),
  isSeen: () => ActivityManager.Instance.wasMenuOpened,
  prepare: preloadCards,
}
defineOffers(2, () => (UserManager.Instance.checkSystemIsOpen('activity') ? [menu] : []))
