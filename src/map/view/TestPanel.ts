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

/** Shortcuts for those who try the game out. They stand on the map in the test mode only. */
export class TestPanel extends Component {
  mapTest!: Button
  infiniteCurrency!: Button

  override onLoad(): void {
    this.showSwitches()
  }

  /** What has been switched on stays so until the next start. */
  private showSwitches(): void {
    for (const name of ['mapTest', 'infiniteCurrency'] as const) this[name].interactable = !AppUtils[name]
  }

  /** Players find the test mode, too: nobody loses a town by one tap. */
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

  /** Takes away the still picture that may stand in the place of the map. */
  addRoleSkin(): void {
    UIManager.Instance.FindWindow<UIMapView>(WindowID.UIMapView)?.hideBgRenderBlur()
  }

  addScore(): void {
    IntegralManager.Instance.addIntegral(festival, 500)
  }
}
