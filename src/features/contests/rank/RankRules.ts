/** The kinds of leaderboards, by `type`. */
export enum ERankClassifyType {
  None = 1,
  Industry = 2,
}
