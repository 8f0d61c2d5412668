/** Groups of rankings (`type` in `RankSortRef`): `Industry` has a ranking for each shop, `None` all others. */
export enum ERankClassifyType {
  None = 1,
  Industry = 2,
}
