/** Functions that the theatre feature sets at startup, so that the suit collections needn't import the theatre. */
export const dreamHooks = {
  /**
   * Loads the player's rank in last week's theatre auditions. Some pieces of clothing are only sold to players with a
   * high rank.
   */
  askLastSeason: (): Promise<unknown> => Promise.resolve(),
};
