/** Functions that the theatre feature sets at startup, so that the suit collections needn't import the theatre. */
export const dreamHooks = {
  /** Loads the player's rank in last week's theatre auditions, since some clothes are only sold for a high rank. */
  askLastSeason: (): Promise<unknown> => Promise.resolve(),
};
