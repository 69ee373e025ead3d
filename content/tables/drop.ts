import type { Tables } from '../../src/framework/config/Tables'
import { chains } from '../items'
import { mergesOf } from '../items/chain'

export const rows: Tables['drop'] = Object.assign({}, ...chains.map(mergesOf))
