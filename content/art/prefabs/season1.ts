import { cardBacks, seasonPictures } from '../seasons'

export const pictures = { ...seasonPictures(1), ...cardBacks(1) }
