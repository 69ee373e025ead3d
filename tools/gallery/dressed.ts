import { RoleSkinManager } from '../../src/looks/RoleSkinManager'

/** The heroine in other clothes than at first. */
export const dressed = (then: () => void) => () => {
  for (const [slot, id] of [
    ['roleHead', 16],
    ['roleHat', 13],
    ['roleBody', 13],
  ] as const) {
    RoleSkinManager.Instance.unlockSkinById(slot, id)
    RoleSkinManager.Instance.setCurrentRoleSkinById(slot, id)
  }
  then()
}
