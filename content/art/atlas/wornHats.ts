import { wornHats } from '../../looks/worn'

export const pictures = wornHats()
