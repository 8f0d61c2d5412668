/** A contest of which the city's banner tells. */
export interface TipTarget {
  readonly name: string;
  /** What its score is called. */
  readonly title: string;
  open(): void;
}

/** Each feature that has contests finds its own here, by the activity's id. */
export const tipTargets: ((activityId: string) => TipTarget | undefined)[] = [];

export function targetOf(activityId: string): TipTarget | undefined {
  for (const find of tipTargets) {
    const target = find(activityId);
    if (target) return target;
  }
  return undefined;
}
