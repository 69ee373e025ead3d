import { UIManager } from './UIManager'
import { WindowID } from './WindowID'

/** Some screens need its place. They bring it back when they go. */
export function showTopBar(isShown: boolean): void {
  const bar = UIManager.Instance.FindWindow(WindowID.UITopView)
  if (bar?.isValid) bar.node.active = isShown
}
