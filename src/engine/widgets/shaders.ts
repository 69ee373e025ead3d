import { type Drawer, engine } from '../Engine'
import { compileBlurShader } from './Backdrop'
import { compileCutOutShader } from './CutOut'
import { compileGreyShader } from './grey'

/** Shaders that take a moment to compile: better now than while a window opens or a list scrolls. */
const compilers: ((drawer: Drawer) => void)[] = [compileCutOutShader, compileGreyShader, compileBlurShader]

/** Compiles the next shader, unless the WebGL context is lost. Returns false if none is left. */
export function compileNextShader(): boolean {
  const { drawer } = engine
  if (!drawer || compilers.length === 0) return false
  if (!drawer.isLost) compilers.shift()!(drawer)
  return true
}
