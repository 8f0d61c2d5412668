import type { List } from '#engine/ui/List';
import type { DayRow } from './DayItem';

interface Days {
  /** Some may bring nothing: those are missing. */
  readonly days: readonly number[];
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
    private readonly plan: Days,
  ) {
    list.selectEnable = true;
    list.selectHandler = (index: number) => this.choose(plan.days[index] ?? 0);
  }

  refresh(): void {
    const { days, today, isReady, isDone } = this.plan;
    const now = today();
    this.list.array = days.map((day) => {
      const state = day > now ? 'locked' : isReady(day) ? 'ready' : isDone(day) ? 'done' : 'open';
      return { day, state };
    });
    if (now === this.today) return;
    this.today = now;
    // What waits for her comes first.
    const past = days.filter((day) => day <= now);
    this.turnTo(past.find(isReady) ?? past.at(-1) ?? 0);
    // Of many days some are out of sight.
    this.list.scrollTo(this.list.selectedIndex);
  }

  private choose(day: number): void {
    if (day === this.day) return;
    if (day > this.today) {
      this.plan.refuse(day);
      this.turnTo(this.day);
      return;
    }
    this.day = day;
    this.plan.show(day);
  }

  private turnTo(day: number): void {
    this.list.selectedIndex = this.plan.days.indexOf(day);
  }
}
