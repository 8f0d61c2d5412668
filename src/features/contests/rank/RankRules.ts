/**
 * Groups of rankings, as in column `type` of `RankSortRef`. `Industry` contains a ranking for each shop, `None` all
 * others.
 */
export enum ERankClassifyType {
  None = 1,
  Industry = 2,
}
