import { Refusal } from '../../handlers';
import { draw } from '../chance';
import { perFile, type Rows } from './files';
import type { Part, Round, Share } from './parts';

/** What a game of chance can bring. */
export interface Chance {
  readonly refId: number;
  readonly reward: string;
  /** How often it comes beside the others; alike where none has one. */
  readonly weight?: number;
  /** So many each, then it is gone; 0 or nothing is no limit. What is unique has 1. */
  readonly most?: number;
  /** Layers, stages, sets of cards: the next one begins when nothing is left of the one before. */
  readonly set?: number;
}

/** Of so many draws in a row at least one brings such a prize. */
export interface Sure<C> {
  readonly refId: number;
  readonly is: (chance: C) => boolean;
  readonly within: number;
}

/** Free draws come back with each day, or so long after the last one. */
export type Free = { readonly aDay: number } | { readonly every: number };

interface Plan<C extends Chance> {
  readonly rows: (rows: Rows) => readonly C[];
  /** As many as there are to be; of two that are due at once the first comes first. */
  readonly sure?: (rows: Rows) => readonly Sure<C>[];
  readonly free?: Free;
}

interface Memory {
  /** How often each prize came. */
  readonly came: Record<number, number>;
  /** Draws since a promise was kept, by its id. */
  readonly missed: Record<number, number>;
  /** All draws, and the free ones among them, by day. */
  readonly draws: Record<number, number>;
  readonly free: Record<number, number>;
  lastFree?: number;
}

/** `chances({ rows: (rows) => rows(flopPrizeRef), free: { aDay: 1 } })` */
export function chances<C extends Chance>(plan: Plan<C>): Part<Memory, Chances<C>> {
  const rowsOf = perFile(plan.rows);
  const sureOf = perFile((rows) => plan.sure?.(rows) ?? []);
  return {
    fresh: () => ({ came: {}, missed: {}, draws: {}, free: {} }),
    of: (round, memory) => new Chances(round, memory, plan, rowsOf(round.file), sureOf(round.file)),
  };
}

export class Chances<C extends Chance> implements Share {
  constructor(
    readonly round: Round,
    private readonly memory: Memory,
    private readonly plan: Plan<C>,
    private readonly rows: readonly C[],
    private readonly sure: readonly Sure<C>[],
  ) {}

  /** What can come next: of the first set that has something left. */
  get open(): C[] {
    const left = this.rows.filter(({ most = 0, refId }) => most === 0 || this.countOf(refId) < most);
    const set = Math.min(...left.map((chance) => chance.set ?? 0));
    return left.filter((chance) => (chance.set ?? 0) === set);
  }
  /** The set that is played; 0 once everything is gone. */
  get set(): number {
    return this.open[0]?.set ?? 0;
  }

  /** How often each prize came, by its id. */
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

  /** For each promise the draw that keeps it at the latest: 1 is the next one. */
  get promises(): { readonly refId: number; readonly left: number }[] {
    return this.sure.map(({ refId, within }) => ({ refId, left: within - this.missedOf(refId) }));
  }
  private missedOf = (refId: number): number => this.memory.missed[refId] ?? 0;

  // Free draws

  get freeToday(): number {
    return this.memory.free[this.round.day] ?? 0;
  }
  /** The server time from which on a draw is free; 0 where none ever is. */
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

  /** Takes the free draw, if there is one: `if (!pool.useFree()) take(player, cost)`. */
  useFree(): boolean {
    if (!this.isFree) return false;
    this.memory.free[this.round.day] = this.freeToday + 1;
    this.memory.lastFree = this.round.player.world.clock.now();
    return true;
  }

  /** Gives what was drawn, which the caller hands over. Nobody pays when nothing is left, or less than she asked for. */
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

  /** A free draw waits. */
  calls = (): boolean => this.round.isOngoing && this.isFree && this.open.length > 0;
}
