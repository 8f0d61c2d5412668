/** Counts by id, as messages carry them: `countList(bought, 'buyCount')`. */
export const countList = <K extends string, I extends string = 'refId'>(
  counts: Readonly<Record<number, number>>,
  name: K,
  idName = 'refId' as I,
) =>
  Object.entries(counts).map(
    ([id, count]) => ({ [idName]: Number(id), [name]: count }) as Record<I, number> & Record<K, number>,
  );
