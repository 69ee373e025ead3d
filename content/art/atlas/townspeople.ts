import { peoplePictures } from '../../townspeople'

export const pictures = peoplePictures()
