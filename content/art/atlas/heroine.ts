import { heroineCommon } from '../../looks/worn'

export const pictures = heroineCommon()
