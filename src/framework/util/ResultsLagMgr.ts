interface Held {
  readonly run: () => void;
  readonly priority: number;
}

let held: Held[] | null = null;

/**
 * Delays callbacks that would interrupt a story step, such as the introduction of a new partner. `launch` starts the
 * delay, `settle` ends it and runs them.
 */
export class ResultsLagMgr {
  static launch(): void {
    held ??= [];
  }

  /** Runs the callback immediately, or in `settle` if callbacks are being delayed. */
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
