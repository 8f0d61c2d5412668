import { dayState } from '#features/activities/activity/StepRules';
import type { Body } from '#protocol/message';
import type { CmdItemVO } from '#protocol/net';
import { Refusal } from '../../handlers';
import type { Player } from '../../Player';
import { type Goods, grant, mergeGoods, resolveGoods } from '../goods';
import { vipExpFor } from '../products';
import { perFile, type Rows } from './files';
import { type Deed, keepUnclaimed } from './memory';
import type { Part, Round, Share } from './parts';

/** Something that is rewarded once, when so much is reached. */
export interface Goal<K> {
  readonly refId: K;
  readonly goal: number;
  readonly reward: string;
  /** Only what is counted on this day of the round helps. */
  readonly day?: number;
}

interface Plan<K> {
  readonly rows: (rows: Rows) => readonly Goal<K>[];
  /** How much of what she does counts: 0 for nothing. */
  readonly counts?: (...deed: Deed) => number;
  /** How far she is, where others know that. */
  readonly now?: (goals: Goals<K>) => number;
  /** What counts as reached and taken when the round begins, by its id; without this, nothing does. */
  readonly had?: (player: Player, rows: readonly Goal<K>[]) => Record<string, number>;
  /** Counts and rewards begin anew with each day. */
  readonly daily?: boolean;
  /** Tells her that more was counted. */
  readonly tell?: (goals: Goals<K>) => void;
}

export interface GoalsMemory<K> {
  /** The last one on which somebody looked. */
  day: number;
  /** What was counted, by day. */
  counts: Record<number, number>;
  taken: K[];
}

/** `goals({ rows: (rows) => rows(flopGoalRef), counts: (what, count) => (what === 'recruit' ? count : 0) })` */
export function goals<K extends number | string>(plan: Plan<K>): Part<GoalsMemory<K>, Goals<K>> {
  const rowsOf = perFile(plan.rows);
  return {
    fresh(player, { file }) {
      const rows = rowsOf(file);
      const had = plan.had?.(player, rows) ?? {};
      // Without a gap: what comes before is reached, too.
      const next = Math.min(...rows.filter(({ refId }) => !(refId in had)).map(({ goal }) => goal));
      const taken = rows.filter(({ goal }) => goal < next);
      const counts: Record<number, number> = taken.length > 0 ? { 1: Math.max(...taken.map(({ goal }) => goal)) } : {};
      return { day: 1, counts, taken: taken.map(({ refId }) => refId) };
    },
    isMoved: (_, ...deed) => !!plan.counts && plan.counts(...deed) > 0,
    of(round, memory) {
      const own = new Goals(round, memory, plan, rowsOf(round.file));
      if (plan.daily) own.renew();
      return own;
    },
  };
}

/** What she pays counts, as VIP experience: `goals({ rows: …, counts: charged })`. */
export const charged = (what: string, price: number): number => (what === 'charge' ? vipExpFor(price) : 0);

export class Goals<K> implements Share {
  constructor(
    readonly round: Round,
    private readonly memory: GoalsMemory<K>,
    private readonly plan: Plan<K>,
    private readonly rows: readonly Goal<K>[],
  ) {}

  /** Those whose rewards she has. */
  get taken(): K[] {
    return [...this.memory.taken];
  }

  has = (refId: K): boolean => this.rows.some((goal) => goal.refId === refId);

  /** What was counted by day. */
  get counts(): Readonly<Record<number, number>> {
    return this.memory.counts;
  }

  /** How far she is. */
  get count(): number {
    return this.plan.now?.(this) ?? Object.values(this.counts).reduce((sum, count) => sum + count, 0);
  }

  add(count: number): void {
    const { day } = this.round;
    this.memory.counts[day] = (this.counts[day] ?? 0) + count;
    this.plan.tell?.(this);
  }

  /** Hands over the reward of one goal; without a name, of all that were reached. */
  claim(refId?: K): Body<CmdItemVO>[] {
    const ready = this.ready.filter((goal) => refId === undefined || goal.refId === refId);
    if (ready.length === 0) throw new Refusal('这份奖励现在不能领');
    this.memory.taken.push(...ready.map((goal) => goal.refId));
    return grant(this.round.player, mergeGoods(rewardsOf(ready)));
  }

  deed(...deed: Deed): boolean {
    this.add(this.plan.counts!(...deed));
    return true;
  }

  /** What was reached on a day that is over, and not taken, comes by letter. */
  renew(): void {
    const { memory, round } = this;
    if (memory.day === round.day) return;
    const goods = this.owed();
    Object.assign(memory, { day: round.day, counts: {}, taken: [] });
    keepUnclaimed(round, goods);
  }

  calls = (): boolean => this.ready.length > 0;
  owed = (): Goods[] => rewardsOf(this.ready);
  /** What so much more would bring, beside that. */
  owedFor = (more: number): Goods[] =>
    rewardsOf(this.rows.filter(({ goal }) => goal > this.count && goal <= this.count + more));

  private get ready(): readonly Goal<K>[] {
    const { count, counts, taken } = this;
    const { day: today } = this.round;
    return this.rows.filter((goal) => {
      const now = goal.day ? (counts[goal.day] ?? 0) : count;
      return dayState(goal, { today, now, taken }) === 'ready';
    });
  }
}

const rewardsOf = (goals: readonly Goal<unknown>[]): Goods[] => goals.flatMap(({ reward }) => resolveGoods(reward));
