export interface Goods {
  readonly id: number;
  readonly count: number;
}

export interface RewardEntry extends Goods {
  /** 1 = item, 2 = reward group. */
  readonly type: number;
}

/** Parses rewards, costs and prices of the design tables: "type_id_count", joined by ",". */
export function parseRewards(text: string | null | undefined): RewardEntry[] {
  return (text ?? '')
    .split(',')
    .filter(Boolean)
    .map((entry) => {
      const [type = 0, id = 0, count = 0] = entry.split('_').map((part) => Number.parseInt(part, 10) || 0);
      return { type, id, count };
    });
}

/** Merges equal items and sums their counts. */
export function mergeGoods(goods: readonly Goods[]): Goods[] {
  const sums = new Map<number, number>();
  for (const { id, count } of goods) sums.set(id, (sums.get(id) ?? 0) + count);
  return [...sums].map(([id, count]) => ({ id, count }));
}
