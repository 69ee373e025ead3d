/**
 * Stands in for Node's module in the page of the gallery. Some tables are made beside drawings, which name their parts by
 * it; the page reads the tables only.
 */
export const createHash = () => ({
  update: () => createHash(),
  digest: () => 'unused',
})
