import { UIManager } from './UIManager'
import { WindowID } from './WindowID'

/** Some screens hide the top bar because they need its room. They show it again when they close. */
export function showTopBar(isShown: boolean): void {
  const bar = UIManager.Instance.FindWindow(WindowID.UITopView)
  if (bar?.isValid) bar.node.active = isShown
}
