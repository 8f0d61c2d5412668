import { Refusal } from '../../handlers';
import { draw } from '../chance';
import { cachePerFile, type RowReader } from './files';
import type { ActivityPart, Round, RoundPart } from './parts';

/** Prize that can be drawn in an activity. */
export interface LotteryPrize {
  readonly refId: number;
  readonly reward: string;
  /** Relative probability. Without weights, all prizes are equally likely. */
  readonly weight?: number;
  /** How often the prize can be drawn; 0 or undefined is no limit. */
  readonly most?: number;
  /**
   * Number of the set to which the prize belongs, such as a layer or a stage. The prizes of a set can only be drawn
   * when all earlier sets are empty.
   */
  readonly set?: number;
}

/** Guarantees that at least one of `within` consecutive draws brings a prize for which `is` returns true. */
export interface Guarantee<C> {
  readonly refId: number;
  readonly is: (chance: C) => boolean;
  readonly within: number;
}

/** Free draws of a lottery: either `aDay` draws each day, or one draw `every` so many milliseconds. */
export type FreeDraws = { readonly aDay: number } | { readonly every: number };

interface Plan<C extends LotteryPrize> {
  readonly rows: (rows: RowReader) => readonly C[];
  /**
   * Returns the prize guarantees. If several guarantees are due in the same draw, the first one decides which prizes
   * are possible.
   */
  readonly sure?: (rows: RowReader) => readonly Guarantee<C>[];
  readonly free?: FreeDraws;
}

interface Memory {
  /** How often each prize was drawn, by prize id. */
  readonly came: Record<number, number>;
  /** Number of draws since each guarantee was last fulfilled, by guarantee id. */
  readonly missed: Record<number, number>;
  /** Number of draws, by day of the round. `draws` counts all draws, `free` only the free ones. */
  readonly draws: Record<number, number>;
  readonly free: Record<number, number>;
  lastFree?: number;
}

/** Defines an activity's lottery: `prizePool({ rows: (rows) => rows(limitLotteryRewardRef), free: { aDay: 1 } })` */
export function prizePool<C extends LotteryPrize>(plan: Plan<C>): ActivityPart<Memory, PrizePool<C>> {
  const rowsOf = cachePerFile(plan.rows);
  const sureOf = cachePerFile((rows) => plan.sure?.(rows) ?? []);
  return {
    fresh: () => ({ came: {}, missed: {}, draws: {}, free: {} }),
    of: (round, memory) => new PrizePool(round, memory, plan, rowsOf(round.file), sureOf(round.file)),
  };
}

export class PrizePool<C extends LotteryPrize> implements RoundPart {
  constructor(
    readonly round: Round,
    private readonly memory: Memory,
    private readonly plan: Plan<C>,
    private readonly rows: readonly C[],
    private readonly sure: readonly Guarantee<C>[],
  ) {}

  /** Prizes that can be drawn next: those that are left in the current set. */
  get open(): C[] {
    const left = this.rows.filter(({ most = 0, refId }) => most === 0 || this.countOf(refId) < most);
    const set = Math.min(...left.map((chance) => chance.set ?? 0));
    return left.filter((chance) => (chance.set ?? 0) === set);
  }
  /** Number of the current set of prizes; 0 when no prize is left. */
  get set(): number {
    return this.open[0]?.set ?? 0;
  }

  /** How often each prize was drawn, by prize id. */
  get came(): Readonly<Record<number, number>> {
    return this.memory.came;
  }
  countOf = (refId: number): number => this.came[refId] ?? 0;

  get total(): number {
    return Object.values(this.memory.draws).reduce((sum, count) => sum + count, 0);
  }
  get today(): number {
    return this.memory.draws[this.round.day] ?? 0;
  }

  /** Prize guarantees. `left` is the maximum number of draws until the guaranteed prize; 1 is the next draw. */
  get promises(): { readonly refId: number; readonly left: number }[] {
    return this.sure.map(({ refId, within }) => ({ refId, left: within - this.missedOf(refId) }));
  }
  private missedOf = (refId: number): number => this.memory.missed[refId] ?? 0;

  // `freeToday` is the number of free draws that the player has already used today.

  get freeToday(): number {
    return this.memory.free[this.round.day] ?? 0;
  }
  /** Server time from which the next free draw is available; 0 if the lottery has no free draws. */
  get freeAt(): number {
    const { free } = this.plan;
    if (!free) return 0;
    const { clock } = this.round.player.world;
    if ('aDay' in free) return this.freeToday < free.aDay ? clock.now() : clock.startOf(clock.dayOf() + 1);
    return Math.max(this.round.startTime, (this.memory.lastFree ?? Number.NEGATIVE_INFINITY) + free.every);
  }
  get isFree(): boolean {
    return this.plan.free !== undefined && this.freeAt <= this.round.player.world.clock.now();
  }

  /** Uses up a free draw. Returns false if none is available: `if (!pool.useFree()) deduct(player, cost)`. */
  useFree(): boolean {
    if (!this.isFree) return false;
    this.memory.free[this.round.day] = this.freeToday + 1;
    this.memory.lastFree = this.round.player.world.clock.now();
    return true;
  }

  /**
   * Draws prizes after `pay` has deducted their cost. The caller must grant the prizes. If fewer than `times` prizes
   * are left, refuses the request without calling `pay`.
   */
  draw(times: number, pay: () => void): C[] {
    if (!this.hasFor(times)) throw new Refusal('已经没有奖品可抽了');
    pay();
    const { day } = this.round;
    this.memory.draws[day] = this.today + times;
    return Array.from({ length: times }, () => this.drawOne());
  }

  private hasFor(times: number): boolean {
    const left = this.rows.map(({ most = 0, refId }) =>
      most === 0 ? Number.POSITIVE_INFINITY : most - this.countOf(refId),
    );
    return left.reduce((sum, count) => sum + count, 0) >= times;
  }

  private drawOne(): C {
    const { came, missed } = this.memory;
    const { open } = this;
    const due = this.sure
      .filter(({ refId, within }) => this.missedOf(refId) + 1 >= within)
      .map(({ is }) => open.filter(is))
      .find((some) => some.length > 0);
    const [won] = draw(due ?? open, 1) as [C];
    came[won.refId] = this.countOf(won.refId) + 1;
    for (const { refId, is } of this.sure) missed[refId] = is(won) ? 0 : this.missedOf(refId) + 1;
    return won;
  }

  /** Whether a free draw is available now. If so, the client shows the activity's badge (red dot). */
  calls = (): boolean => this.round.isOngoing && this.isFree && this.open.length > 0;
}
