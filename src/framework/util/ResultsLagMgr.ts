interface Held {
  readonly run: () => void;
  readonly priority: number;
}

let held: Held[] | null = null;

/** Results that would disturb a story step wait until it is over. */
export class ResultsLagMgr {
  static launch(): void {
    held ??= [];
  }

  /** Runs at once unless results are being held. */
  static lag(run: () => void, priority = 0): void {
    if (held) held.push({ run, priority });
    else run();
  }

  static settle(filter: (result: Held) => boolean = () => true, sort?: (a: Held, b: Held) => number): void {
    const results = held ?? [];
    held = null;
    if (sort) results.sort(sort);
    for (const result of results.filter(filter)) result.run();
  }

  static clear(): void {
    held = null;
  }
}
