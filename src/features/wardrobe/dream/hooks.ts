/** Functions that the collections need from the theatre. The theatre feature sets them when it is plugged in. */
export const dreamHooks = {
  /** Requests the player's rank in last season's new-star ranking, which unlocks some pieces. */
  askLastSeason: (): Promise<unknown> => Promise.resolve(),
};
