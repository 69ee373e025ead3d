/** Makes the tags that give windows their common look known to layouts. */
import './DeliberateButton'
import './buttons'
import './Confetti'
import './Counter'
import './fields'
import './panel'
import './redDot'
import './Sway'
import { ScrollBar } from '../../engine/widgets/ScrollBar'
import { ink } from './look'

ScrollBar.color = ink
