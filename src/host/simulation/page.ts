import type { MiniGameRuntime } from '../MiniGameRuntime'
import { element, PageScreen } from './PageScreen'
import { type Course, type PaymentCourse, paymentCourses, SimulatedHost } from './SimulatedHost'
import './page.css'

/** What the developer can make happen, by its names in the simulated host. */
type Switch = Exclude<keyof Course, 'payment'>
const switches: Partial<Record<Switch, string>> = { isVideoMissing: 'Have no video' }
const weChatSwitches: typeof switches = {
  isLoginDenied: 'Deny the login',
  isShareLate: 'Answer shares 5 s late',
  isPlayerUnknown: 'Refuse name and avatar',
  isUpdateReady: 'Offer a new version',
  isIos: 'Be an iPhone',
}
/** The game reads these only as it starts. */
const takeRestart: Switch[] = ['isLoginDenied', 'isUpdateReady', 'isIos']

/** Puts a mini-game host around the page, with a panel for the developer, and gives what it offers to the game. */
export function simulateHost(channel: 'WX' | 'QQ'): MiniGameRuntime {
  const simulated = new SimulatedHost(new PageScreen(), location.search.slice(1))
  document.addEventListener('visibilitychange', () => {
    if (document.visibilityState === 'visible') simulated.show('page')
    else simulated.hide('page')
  })
  document.body.append(panelOf(simulated, channel))
  return simulated.runtime(channel)
}

function panelOf(simulated: SimulatedHost, channel: string): HTMLElement {
  const away = element('button', { textContent: 'Hide the app' })
  away.onclick = () => {
    const isAway = away.classList.toggle('is-on')
    away.textContent = isAway ? 'Show the app' : 'Hide the app'
    if (isAway) simulated.hide('panel')
    else simulated.show('panel')
  }
  const share = element('button', { onclick: () => simulated.shareFromMenu() }, "Share from the host's menu")
  const offered = channel === 'WX' ? { ...switches, ...weChatSwitches } : switches
  const rows = Object.entries(offered) as [Switch, string][]
  const boxes = rows.map(([name, text]) => {
    const box = element('input', { type: 'checkbox', checked: simulated.course[name] })
    box.onchange = () => simulated.change({ [name]: box.checked })
    const hint = takeRestart.includes(name) ? element('small', {}, 'next start') : undefined
    return element('label', {}, box, text, hint)
  })
  const payment = channel === 'WX' ? paymentsOf(simulated) : undefined
  const restart = element('button', { onclick: () => location.reload() }, 'Restart')
  const title = element('summary', {}, `${channel} host`)
  return element('details', { className: 'host-panel' }, title, away, share, ...boxes, payment, restart)
}

const payments: Record<PaymentCourse, string> = {
  pay: 'arrive',
  refuse: 'are refused',
  late: 'arrive 8 s late',
  twice: 'are told twice',
  never: 'get no answer',
}

/** Lets the developer choose what happens to the player's payments. */
function paymentsOf(simulated: SimulatedHost): HTMLElement {
  const options = paymentCourses.map(value => element('option', { value }, payments[value]))
  const choice = element('select', {}, ...options)
  choice.value = simulated.course.payment
  choice.onchange = () => simulated.change({ payment: choice.value as PaymentCourse })
  return element('label', {}, 'Payments', choice)
}
