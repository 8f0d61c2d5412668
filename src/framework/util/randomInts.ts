/** Splits `total` randomly into `count` positive integers. */
export function randomInts(total: number, count: number, random = Math.random): number[] {
  if (!Number.isInteger(total) || !Number.isInteger(count) || count < 1 || count > total) {
    throw new RangeError(`${total} can't be split into ${count} whole numbers`);
  }
  const cuts = new Set<number>();
  while (cuts.size < count - 1) cuts.add(1 + Math.floor(random() * (total - 1)));
  const edges = [0, ...[...cuts].sort((a, b) => a - b), total];
  return edges.slice(1).map((edge, i) => edge - edges[i]!);
}
