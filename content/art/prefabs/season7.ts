import { cardBacks, seasonPictures } from '../seasons'

export const pictures = { ...seasonPictures(7), ...cardBacks(7) }
