/** Groups of rankings: column `type` of `RankSortRef`. */
export enum ERankClassifyType {
  None = 1,
  Industry = 2,
}
