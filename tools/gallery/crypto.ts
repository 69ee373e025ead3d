import { md5 } from 'js-md5'

/**
 * Stands in for Node's module in the pages of the gallery and the bench. Some tables import drawings, which
 * name their parts by hashes.
 */
export const createHash = () => ({
  update: (text: string) => ({ digest: () => md5(text) }),
})
