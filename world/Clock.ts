export const SECOND = 1000;
export const MINUTE = 60 * SECOND;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;
/** The servers keep Chinese time, wherever this machine stands. */
export const ZONE_HOURS = 8;
const SHIFT = ZONE_HOURS * HOUR;
/** The epoch began on a Thursday; weeks begin on Monday. */
export const MONDAY = 4 * DAY;

const STEP = { slow: MINUTE, hour: HOUR, day: DAY, week: 7 * DAY };
export type Beat = keyof typeof STEP;

interface Entry {
  readonly beat: Beat;
  readonly run: (now: number) => void;
  due: number;
}

/** The next moment of something that happens once in `every`, counted from `at` on a day in China. */
export function nextOf(every: number, after: number, at = 0): number {
  const origin = at - SHIFT;
  return origin + (Math.floor((after - origin) / every) + 1) * every;
}

const next = (beat: Beat, after: number): number => nextOf(STEP[beat], after, beat === 'week' ? MONDAY : 0);

/** The world's time and what happens at it. Tests give it a source that stands still, and move it. */
export class Clock {
  private readonly entries: Entry[] = [];
  private moment: number | undefined;

  constructor(
    private readonly source: () => number = Date.now,
    /** How far it was moved. */
    public ahead = 0,
  ) {}

  now(): number {
    return this.moment ?? this.present;
  }

  /** The same, also while the world makes up for a time when it stood still. */
  get present(): number {
    return this.source() + this.ahead;
  }

  /** Lets something happen at a moment that is over: until it is done, that is now. */
  at(moment: number, act: () => void): void {
    const before = this.moment;
    this.moment = moment;
    try {
      act();
    } finally {
      this.moment = before;
    }
  }

  /** The number of a day in China. */
  dayOf(time = this.now()): number {
    return Math.floor((time + SHIFT) / DAY);
  }

  /** The number of a week, which begins on Monday. */
  weekOf(time = this.now()): number {
    return Math.floor((time + SHIFT - MONDAY) / STEP.week);
  }

  /** When a day begins there. */
  startOf(day: number): number {
    return day * DAY - SHIFT;
  }

  /** Its date, as UTC fields. */
  dateOf(day = this.dayOf()): Date {
    return new Date(day * DAY);
  }

  /** `slow` comes each minute. What people do by themselves stands on the timeline. */
  each(beat: Beat, run: (now: number) => void): void {
    this.entries.push({ beat, run, due: next(beat, this.now()) });
  }

  /** Moves time on, stopping at everything that is due on the way. */
  advance(ms: number): void {
    const end = this.now() + ms;
    for (let entry = this.first(); entry && entry.due <= end; entry = this.first()) {
      this.ahead += Math.max(0, entry.due - this.now());
      this.fire(entry);
    }
    this.ahead += Math.max(0, end - this.now());
  }

  /** Moves time on in one leap, as for a machine that slept. */
  leap(ms: number): void {
    this.ahead += ms;
    this.tick();
  }

  /** Moves time on hour by hour: what happens each minute makes up for the minutes between. */
  skip(ms: number): void {
    const end = this.now() + ms;
    while (this.now() < end) this.leap(Math.min(next('hour', this.now()), end) - this.now());
  }

  /** Runs what has fallen due; what was missed several times runs once. */
  tick(): void {
    const now = this.now();
    for (const entry of this.entries) if (entry.due <= now) this.fire(entry);
  }

  private first(): Entry | undefined {
    return this.entries.reduce<Entry | undefined>((a, b) => (a && a.due <= b.due ? a : b), undefined);
  }

  private fire(entry: Entry): void {
    entry.due = next(entry.beat, this.now());
    try {
      entry.run(this.now());
    } catch (error) {
      console.error(`world: the ${entry.beat} beat failed`, error);
    }
  }
}
