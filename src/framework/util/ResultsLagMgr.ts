interface Held {
  readonly run: () => void;
  readonly priority: number;
}

let held: Held[] | null = null;

/** Delays callbacks, such as the introduction of a new partner, so that they don't interrupt a story level. */
export class ResultsLagMgr {
  static launch(): void {
    held ??= [];
  }

  /** Runs a callback now or, after `launch`, when `settle` is called. `settle` can sort callbacks by `priority`. */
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
