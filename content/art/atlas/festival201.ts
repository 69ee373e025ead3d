import { festivalBoard } from '../festival'

export const pictures = festivalBoard(201, '圣诞', '狂欢')
