/** Kind of battle. Determines the view that shows the result, see `resultViews`. */
export enum FightType {
  default = 1,
  /** Arena battle. */
  land = 2,
  mainline = 3,
  acquisition = 4,
  superFactory = 5,
  stall = 6,
  /** Series of battles against stalls of other servers. */
  kfStall = 7,
  bargainBoss = 8,
  equipmentBoss = 9,
  feast = 10,
  climbing = 11,
  /** Replay of an arena battle. */
  landBattle = 999,
  guildBattle = 1000,
}

export enum ResultType {
  lose = 1,
  win = 2,
}
