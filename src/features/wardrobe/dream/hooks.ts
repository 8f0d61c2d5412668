/** What the collections ask of the theatre; it fills it in when it is plugged in. */
export const dreamHooks = {
  /** Asks for her place among last season's new stars: it opens some pieces. */
  askLastSeason: (): Promise<unknown> => Promise.resolve(),
};
