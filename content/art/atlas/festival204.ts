import { festivalBoard } from '../festival'

export const pictures = festivalBoard(204, '春日', '童谣')
