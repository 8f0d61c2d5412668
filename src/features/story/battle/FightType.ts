/** Kind of battle. Determines the view that shows the result, see `resultViews`. */
export enum FightType {
  default = 1,
  /** Battle against another player in the arena. */
  land = 2,
  mainline = 3,
  acquisition = 4,
  superFactory = 5,
  stall = 6,
  /** Series of battles against stalls of other servers. `kf` means "cross-server". */
  kfStall = 7,
  bargainBoss = 8,
  equipmentBoss = 9,
  feast = 10,
  climbing = 11,
  /** Replay of an arena battle. The battle itself has the type `land`. */
  landBattle = 999,
  guildBattle = 1000,
}

export enum ResultType {
  lose = 1,
  win = 2,
}
