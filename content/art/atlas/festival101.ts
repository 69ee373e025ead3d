import { festivalBoard } from '../festival'

export const pictures = festivalBoard(101, '卖串串，买车车！')
