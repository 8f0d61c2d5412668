/** Converts counts by id to a list for messages: `countList(bought, 'buyCount')` gives `[{ refId, buyCount }, …]`. */
export const countList = <K extends string, I extends string = 'refId'>(
  counts: Readonly<Record<number, number>>,
  name: K,
  idName = 'refId' as I,
) =>
  Object.entries(counts).map(
    ([id, count]) => ({ [idName]: Number(id), [name]: count }) as Record<I, number> & Record<K, number>,
  );
