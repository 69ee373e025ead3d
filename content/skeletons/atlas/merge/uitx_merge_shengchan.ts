import { beckon } from '../../../effects/beckon'

/** A bolt at the corner of a producer that is ready. */
export const figure = beckon('uitx_merge_shengchan', 'bolt')
