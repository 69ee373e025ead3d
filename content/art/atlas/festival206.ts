import { festivalBoard } from '../festival'

export const pictures = festivalBoard(206, '寿司', '情缘')
