/** Counts by id, as messages carry them: `countList(bought, 'buyCount')`. */
export const countList = <K extends string>(counts: Readonly<Record<number, number>>, name: K) =>
  Object.entries(counts).map(
    ([refId, count]) => ({ refId: Number(refId), [name]: count }) as { refId: number } & Record<K, number>,
  );
