/** Contest that a rank tip in the main city is about. Tapping the tip opens the contest. */
export interface RankTipContest {
  readonly name: string;
  /** Name of the score that counts in the contest, such as "收入" (income). */
  readonly title: string;
  open(): void;
}

/** Functions that find a running contest by its activity id. Each feature with contests adds a function. */
export const contestFinders: ((activityId: string) => RankTipContest | undefined)[] = [];

export function findRankTipContest(activityId: string): RankTipContest | undefined {
  for (const find of contestFinders) {
    const target = find(activityId);
    if (target) return target;
  }
  return undefined;
}
