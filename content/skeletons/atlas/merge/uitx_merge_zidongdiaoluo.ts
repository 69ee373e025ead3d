import { beckon } from '../../../effects/beckon'

/** An arrow at the corner of something that would drop more if it had room. */
export const figure = beckon('uitx_merge_zidongdiaoluo', 'arrow')
