/** What is fought for. It decides which screen shows the result. */
export enum FightType {
  default = 1,
  /** In the arena. */
  land = 2,
  mainline = 3,
  acquisition = 4,
  superFactory = 5,
  stall = 6,
  /** Against stalls of other servers, one after another. */
  kfStall = 7,
  bargainBoss = 8,
  equipmentBoss = 9,
  feast = 10,
  climbing = 11,
  /** An old battle of the arena, watched again. */
  landBattle = 999,
  guildBattle = 1000,
}

export enum ResultType {
  lose = 1,
  win = 2,
}
