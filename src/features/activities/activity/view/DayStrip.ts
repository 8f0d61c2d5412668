import type { List } from '#engine/ui/List';
import type { DayRow } from './DayItem';

interface Days {
  readonly count: number;
  /** The one that the activity has reached. */
  today(): number;
  /** Something can be claimed. */
  isReady(day: number): boolean;
  /** Nothing is left to do. */
  isDone(day: number): boolean;
  /** Runs for the first one, and for each that is chosen later. */
  show(day: number): void;
  /** Tells that a day has not come yet. */
  refuse(day: number): void;
}

/** The days of an activity that brings something new every day. With each new one it turns to that. */
export class DayStrip {
  /** On show. */
  day = 0;
  private today = 0;

  constructor(
    private readonly list: List<DayRow>,
    private readonly days: Days,
  ) {
    list.selectEnable = true;
    list.selectHandler = (index: number) => this.choose(index + 1);
  }

  refresh(): void {
    const { count, today, isReady, isDone } = this.days;
    const days = Array.from({ length: count }, (_, index) => index + 1);
    const now = today();
    this.list.array = days.map((day) => {
      const state = day > now ? 'locked' : isReady(day) ? 'ready' : isDone(day) ? 'done' : 'open';
      return { day, state };
    });
    if (now === this.today) return;
    this.today = now;
    // What waits for her comes first.
    const first = days.find((day) => day <= now && isReady(day)) ?? Math.min(now, count);
    this.list.selectedIndex = first - 1;
  }

  private choose(day: number): void {
    if (day === this.day) return;
    if (day > this.today) {
      this.days.refuse(day);
      this.list.selectedIndex = this.day - 1;
      return;
    }
    this.day = day;
    this.days.show(day);
  }
}
