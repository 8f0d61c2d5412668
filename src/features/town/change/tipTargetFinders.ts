/** Contest that a rank tip in the main city is about. Tapping the tip opens the contest. */
export interface TipTarget {
  readonly name: string;
  /** Name of the score that counts in the contest, such as "收入" (income). */
  readonly title: string;
  open(): void;
}

/**
 * Functions that look up a running contest by its activity id. Each feature with contests registers such a function.
 */
export const tipTargetFinders: ((activityId: string) => TipTarget | undefined)[] = [];

export function findTipTarget(activityId: string): TipTarget | undefined {
  for (const find of tipTargetFinders) {
    const target = find(activityId);
    if (target) return target;
  }
  return undefined;
}
