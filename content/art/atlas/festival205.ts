import { festivalBoard } from '../festival'

export const pictures = festivalBoard(205, '小城夏天')
