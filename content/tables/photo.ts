import type { Tables } from '../../src/framework/config/Tables'
import { festivalRows } from '../festivals'

export const rows: Tables['photo'] = festivalRows('photo')
