export interface Goods {
  readonly id: number;
  readonly count: number;
}

export interface RewardEntry extends Goods {
  /** 1 an item, 2 a group of rewards. */
  readonly type: number;
}

/** Reads rewards, costs and prices as the tables write them: "type_id_count", joined by ",". */
export function parseRewards(text: string | null | undefined): RewardEntry[] {
  return (text ?? '')
    .split(',')
    .filter(Boolean)
    .map((entry) => {
      const [type = 0, id = 0, count = 0] = entry.split('_').map((part) => Number.parseInt(part, 10) || 0);
      return { type, id, count };
    });
}

/** Each thing once. */
export function mergeGoods(goods: readonly Goods[]): Goods[] {
  const sums = new Map<number, number>();
  for (const { id, count } of goods) sums.set(id, (sums.get(id) ?? 0) + count);
  return [...sums].map(([id, count]) => ({ id, count }));
}
