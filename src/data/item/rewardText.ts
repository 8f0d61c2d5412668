export interface RewardEntry {
  /** 1 an item, 2 a group of rewards. */
  readonly type: number;
  readonly id: number;
  readonly count: number;
}

/** Reads rewards, costs and prices as the tables write them: "type_id_count", joined by ",". */
export function readReward(text: string | null | undefined): RewardEntry[] {
  return (text ?? '')
    .split(',')
    .filter(Boolean)
    .map((entry) => {
      const [type = 0, id = 0, count = 0] = entry.split('_').map((part) => Number.parseInt(part, 10) || 0);
      return { type, id, count };
    });
}
