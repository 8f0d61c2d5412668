export const SECOND = 1000;
export const MINUTE = 60 * SECOND;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;
/** Time zone of all servers: UTC+8 (China), independent of the time zone of this machine. */
export const ZONE_HOURS = 8;
const ZONE_OFFSET = ZONE_HOURS * HOUR;
/** Hours of the day at which daily data is reset, in server time. */
const RESET_HOURS = [0, 5];
/** Start of the first Monday after the epoch, in milliseconds. The epoch began on a Thursday. */
export const FIRST_MONDAY = 4 * DAY;
/** A machine whose clock shows an earlier time doesn't know the date, for example because its battery is empty. */
export const EARLIEST_TIME = Date.UTC(2026, 0);

const INTERVALS = { slow: MINUTE, hour: HOUR, day: DAY, week: 7 * DAY };
export type ClockInterval = keyof typeof INTERVALS;

interface Entry {
  readonly beat: ClockInterval;
  readonly run: (now: number) => void;
  due: number;
}

/**
 * Returns the next time after `after` of an event that repeats every `every` milliseconds. `at` is the event's offset
 * from midnight, plus `FIRST_MONDAY` for weekly events.
 */
export function nextOccurrence(every: number, after: number, at = 0): number {
  const origin = at - ZONE_OFFSET;
  return origin + (Math.floor((after - origin) / every) + 1) * every;
}

const nextDueTime = (beat: ClockInterval, after: number): number =>
  nextOccurrence(INTERVALS[beat], after, beat === 'week' ? FIRST_MONDAY : 0);

/** Server time, and callbacks that run at intervals. Tests pass a `source` that stands still. */
export class Clock {
  private readonly entries: Entry[] = [];
  private simulatedTime: number | undefined;
  /** Milliseconds to add while the machine doesn't know the date. */
  private correction = 0;

  constructor(
    private readonly source: () => number = Date.now,
    /** Milliseconds by which the clock was moved forward. */
    public ahead = 0,
  ) {}

  now(): number {
    return this.simulatedTime ?? this.present;
  }

  /** Current server time. While `at` processes a past event, `now()` returns the time of that event instead. */
  get present(): number {
    const time = this.source();
    return time + this.ahead + (time < EARLIEST_TIME ? this.correction : 0);
  }

  /** While the machine doesn't know the date, keeps the clock from showing a time before `time`. */
  continueFrom(time: number): void {
    if (this.source() < EARLIEST_TIME) this.correction += Math.max(0, time - this.present);
  }

  /** Runs `act` while `now()` returns `moment`: for events that were due in the past and are processed late. */
  at(moment: number, act: () => void): void {
    const before = this.simulatedTime;
    this.simulatedTime = moment;
    try {
      act();
    } finally {
      this.simulatedTime = before;
    }
  }

  /** Number of a day since the epoch, in server time. */
  dayOf(time = this.now()): number {
    return Math.floor((time + ZONE_OFFSET) / DAY);
  }

  /** Number of a week since the epoch, in server time. Weeks begin on Monday. */
  weekOf(time = this.now()): number {
    return Math.floor((time + ZONE_OFFSET - FIRST_MONDAY) / INTERVALS.week);
  }

  /** Converts a number of days since the epoch to the time when that day begins on the server. */
  startOf(day: number): number {
    return day * DAY - ZONE_OFFSET;
  }

  /** Converts a number of days since the epoch to a date. Read the date with the UTC getters. */
  dateOf(day = this.dayOf()): Date {
    return new Date(day * DAY);
  }

  /** Returns the hours of the daily resets that have taken place since `time`. */
  resetHoursSince(time: number): number[] {
    return RESET_HOURS.filter((hour) => this.dayOf(time - hour * HOUR) < this.dayOf(this.now() - hour * HOUR));
  }

  /** Runs a callback every minute (`'slow'`), hour, day or week. Use `kit/timeline.ts` for actions of bots. */
  each(beat: ClockInterval, run: (now: number) => void): void {
    this.entries.push({ beat, run, due: nextDueTime(beat, this.now()) });
  }

  /** Moves the time forward, and runs every callback at the moment when it is due. */
  advance(ms: number): void {
    const end = this.now() + ms;
    for (let entry = this.nextEntry(); entry && entry.due <= end; entry = this.nextEntry()) {
      this.ahead += Math.max(0, entry.due - this.now());
      this.fire(entry);
    }
    this.ahead += Math.max(0, end - this.now());
  }

  /**
   * Moves the time forward in one step, as if the machine had slept. A callback that was due several times runs once.
   */
  leap(ms: number): void {
    this.ahead += ms;
    this.tick();
  }

  /**
   * Moves the time forward hour by hour. Faster than `advance`, because callbacks for every minute run only once an
   * hour.
   */
  skip(ms: number): void {
    const end = this.now() + ms;
    while (this.now() < end) this.leap(Math.min(nextDueTime('hour', this.now()), end) - this.now());
  }

  /**
   * Runs the callbacks that were due after `time`, hour by hour: makes up for a time in which the server was off.
   * Meanwhile, `now()` returns the time of the past hour.
   */
  catchUp(time: number): void {
    const end = this.now();
    let passed = Math.min(time, end);
    for (const entry of this.entries) entry.due = nextDueTime(entry.beat, passed);
    while (passed < end) {
      passed = Math.min(nextDueTime('hour', passed), end);
      this.at(passed, () => this.tick());
    }
  }

  /** Runs all callbacks that are due. One that was due several times runs once. */
  tick(): void {
    const now = this.now();
    for (const entry of this.entries) if (entry.due <= now) this.fire(entry);
  }

  private nextEntry(): Entry | undefined {
    return this.entries.reduce<Entry | undefined>((a, b) => (a && a.due <= b.due ? a : b), undefined);
  }

  private fire(entry: Entry): void {
    entry.due = nextDueTime(entry.beat, this.now());
    try {
      entry.run(this.now());
    } catch (error) {
      console.error(`world: a regular task failed (interval "${entry.beat}")`, error);
    }
  }
}
