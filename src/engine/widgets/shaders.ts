import { type Drawer, engine } from '../Engine'
import { compileBlurShader } from './Backdrop'
import { compileCutOutShader } from './CutOut'
import { compileGreyShader } from './grey'

/** What takes the graphics card a moment the first time: better now than while a window opens or a list scrolls. */
const compilers: ((drawer: Drawer) => void)[] = [compileCutOutShader, compileGreyShader, compileBlurShader]

/** Has the graphics card compile the next shader, once it is there. False when there is none left. */
export function compileNextShader(): boolean {
  const { drawer } = engine
  if (!drawer || compilers.length === 0) return false
  if (!drawer.isLost) compilers.shift()!(drawer)
  return true
}
