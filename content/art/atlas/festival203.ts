import { festivalBoard } from '../festival'

export const pictures = festivalBoard(203, '玫瑰之约')
