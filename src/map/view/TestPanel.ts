import { IntegralManager } from '../../activity/IntegralManager'
import { beginAnew } from '../../data/beginAnew'
import { UserManager } from '../../data/UserManager'
import { Component } from '../../engine/Component'
import type { Button } from '../../engine/widgets/Button'
import { AppUtils } from '../../framework/AppUtils'
import { UIManager } from '../../framework/windows/UIManager'
import { WindowID } from '../../framework/windows/WindowID'
import type { UIMapView } from './UIMapView'

/** The festival whose points are given away. */
const festival = 206

/** Shortcuts for testers, which the map shows only in the test mode. */
export class TestPanel extends Component {
  mapTest!: Button
  infiniteCurrency!: Button

  override onLoad(): void {
    this.showSwitches()
  }

  /** Disables the switches that are on: they stay so until the next start. */
  private showSwitches(): void {
    for (const name of ['mapTest', 'infiniteCurrency'] as const) this[name].interactable = !AppUtils[name]
  }

  /** Asks first: players find the test mode, too, and shouldn't lose their town by one tap. */
  setClearData(): void {
    UIManager.Instance.ShowWindow(WindowID.UIResetDataView, { okCb: beginAnew })
  }

  setMapTest(): void {
    AppUtils.mapTest = true
    this.showSwitches()
  }

  setInfiniteCurrency(): void {
    AppUtils.infiniteCurrency = true
    this.showSwitches()
  }

  addExp(): void {
    UserManager.Instance.addExperience(50)
  }

  /** Removes the still picture that may have replaced the map. */
  addRoleSkin(): void {
    UIManager.Instance.FindWindow<UIMapView>(WindowID.UIMapView)?.hideBgRenderBlur()
  }

  addScore(): void {
    IntegralManager.Instance.addIntegral(festival, 500)
  }
}
