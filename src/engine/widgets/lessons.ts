import { type Drawer, engine } from '../Engine'
import { learnToBlur } from './Backdrop'
import { learnToCutOut } from './CutOut'
import { learnToGrey } from './grey'

/** What takes the graphics card a moment the first time: better now than while a window opens or a list runs. */
const lessons: ((drawer: Drawer) => void)[] = [learnToCutOut, learnToGrey, learnToBlur]

/** Has the graphics card learn the next one, once it is there. False when there is none. */
export function learnNext(): boolean {
  const { drawer } = engine
  if (!drawer || lessons.length === 0) return false
  if (!drawer.isLost) lessons.shift()!(drawer)
  return true
}
