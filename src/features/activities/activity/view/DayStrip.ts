import type { List } from '#engine/ui/List';
import type { DayRow } from './DayItem';

interface Days {
  /** Days that have content, in ascending order. */
  readonly days: readonly number[];
  /** Returns the current day of the activity. */
  today(): number;
  /** Whether a reward of the day can be claimed. */
  isReady(day: number): boolean;
  isDone(day: number): boolean;
  /** Called when a day is selected, by the player or automatically. */
  show(day: number): void;
  /** Tells the player that the day hasn't begun yet. */
  refuse(day: number): void;
}

/** Day list of an activity. Selects the first day with a claimable reward, or else the last day that has begun. */
export class DayStrip {
  /** Selected day; 0 before the first `refresh`. */
  day = 0;
  private today = 0;

  constructor(
    private readonly list: List<DayRow>,
    private readonly plan: Days,
  ) {
    list.selectEnable = true;
    list.selectHandler = (index: number) => this.showOrRefuse(plan.days[index] ?? 0);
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
    const past = days.filter((day) => day <= now);
    this.selectDay(past.find(isReady) ?? past.at(-1) ?? 0);
    // Scroll to the selected day: long lists don't fit on the screen.
    this.list.scrollTo(this.list.selectedIndex);
  }

  private showOrRefuse(day: number): void {
    if (day === this.day) return;
    if (day > this.today) {
      this.plan.refuse(day);
      this.selectDay(this.day);
      return;
    }
    this.day = day;
    this.plan.show(day);
  }

  private selectDay(day: number): void {
    this.list.selectedIndex = this.plan.days.indexOf(day);
  }
}
