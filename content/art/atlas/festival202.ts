import { festivalBoard } from '../festival'

export const pictures = festivalBoard(202, '祥瑞', '兔年')
