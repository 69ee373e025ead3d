import { UIManager } from '../framework/UIManager'
import { WindowID } from '../framework/WindowID'
import { defineMapEntries } from '../map/entries'
import { PlatAdaptorManager } from '../platform/PlatAdaptorManager'
import { MailManager } from './mail/MailManager'

/** The way to letters, while one waits. */
defineMapEntries('top', 20, () => {
  if (!MailManager.Instance.checkMailData()) return []
  const open = () => {
    PlatAdaptorManager.Instance.showbannerinter()
    UIManager.Instance.ShowWindow(WindowID.UIMailView)
  }
  return [{ key: 'mailBtn', picture: 'entry/mail', isDue: true, open }]
})
