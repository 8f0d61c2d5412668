/** Contest that a tip in the main city refers to. A tap on the tip opens it. */
export interface TipTarget {
  readonly name: string;
  /** Name of the contest's score, such as "收入". */
  readonly title: string;
  open(): void;
}

/** Functions that find a running contest by its activity id. Each feature with contests adds one. */
export const tipTargets: ((activityId: string) => TipTarget | undefined)[] = [];

export function findTipTarget(activityId: string): TipTarget | undefined {
  for (const find of tipTargets) {
    const target = find(activityId);
    if (target) return target;
  }
  return undefined;
}
