import { dayGoalState } from '#features/activities/activity/StepRules';
import type { MessageBody } from '#protocol/message';
import type { CmdItemVO } from '#protocol/net';
import { Refusal } from '../../handlers';
import type { Player } from '../../Player';
import { type Goods, grant, mergeGoods, resolveGoods } from '../goods';
import { vipExpFor } from '../products';
import { cachePerFile, type RowReader } from './files';
import { type ActionArgs, deliverUnclaimed } from './memory';
import type { ActivityPart, Round, RoundPart } from './parts';

/** Goal of an activity, such as recruiting 10 partners, with the reward for reaching the goal. */
export interface RewardGoal<K> {
  readonly refId: K;
  readonly goal: number;
  readonly reward: string;
  /** If set, only progress on this day of the round counts. */
  readonly day?: number;
}

interface Plan<K> {
  readonly rows: (rows: RowReader) => readonly RewardGoal<K>[];
  /** Returns how much an action of the player adds to the progress; 0 if the action doesn't count. */
  readonly counts?: (...deed: ActionArgs) => number;
  /** Returns the current progress, if another part of the activity counts it, such as a ranking. */
  readonly now?: (goals: Goals<K>) => number;
  /** Returns an object whose keys are the ids of goals that count as claimed from the start of a round. */
  readonly had?: (player: Player, rows: readonly RewardGoal<K>[]) => Record<string, number>;
  /** Resets progress and claimed rewards every day. */
  readonly daily?: boolean;
  /** Notifies the client after the progress has changed. */
  readonly tell?: (goals: Goals<K>) => void;
}

/** Saved progress and claimed goals of one player in a round. */
export interface GoalsMemory<K> {
  /** Day of the round on which the progress was counted. Only used if goals are reset every day. */
  day: number;
  /** Counted progress, by day of the round. */
  counts: Record<number, number>;
  taken: K[];
}

/** Defines an activity's goals, which reward progress such as the number of recruited partners. */
export function goals<K extends number | string>(plan: Plan<K>): ActivityPart<GoalsMemory<K>, Goals<K>> {
  const rowsOf = cachePerFile(plan.rows);
  return {
    fresh(player, { file }) {
      const rows = rowsOf(file);
      const had = plan.had?.(player, rows) ?? {};
      // Ignore ids in `had` after the first unclaimed goal: the progress starts at the last claimed goal, and would
      // also reach the unclaimed one.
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

/** Counts the VIP experience from payments. Pass this function to `goals` as `counts` to reward payments. */
export const paidVipExp = (what: string, price: number): number => (what === 'charge' ? vipExpFor(price) : 0);

/** Goals of an activity for one player, with the progress and the claimed rewards. */
export class Goals<K> implements RoundPart {
  constructor(
    readonly round: Round,
    private readonly memory: GoalsMemory<K>,
    private readonly plan: Plan<K>,
    private readonly rows: readonly RewardGoal<K>[],
  ) {}

  /** Ids of the goals whose rewards were claimed. */
  get taken(): K[] {
    return [...this.memory.taken];
  }

  has = (refId: K): boolean => this.rows.some((goal) => goal.refId === refId);

  /** Counted progress, by day of the round. */
  get counts(): Readonly<Record<number, number>> {
    return this.memory.counts;
  }

  /** Current progress toward the goals. */
  get count(): number {
    return this.plan.now?.(this) ?? Object.values(this.counts).reduce((sum, count) => sum + count, 0);
  }

  add(count: number): void {
    const { day } = this.round;
    this.memory.counts[day] = (this.counts[day] ?? 0) + count;
    this.plan.tell?.(this);
  }

  /** Grants the reward of one goal, or the rewards of all reached goals if `refId` is omitted. */
  claim(refId?: K): MessageBody<CmdItemVO>[] {
    const ready = this.ready.filter((goal) => refId === undefined || goal.refId === refId);
    if (ready.length === 0) throw new Refusal('这份奖励现在不能领');
    this.memory.taken.push(...ready.map((goal) => goal.refId));
    return grant(this.round.player, mergeGoods(rewardsOf(ready)));
  }

  deed(...deed: ActionArgs): boolean {
    this.add(this.plan.counts!(...deed));
    return true;
  }

  /** Resets the progress on a new day, and delivers unclaimed rewards of the previous day. */
  renew(): void {
    const { memory, round } = this;
    if (memory.day === round.day) return;
    const goods = this.owed();
    Object.assign(memory, { day: round.day, counts: {}, taken: [] });
    deliverUnclaimed(round, goods);
  }

  calls = (): boolean => this.ready.length > 0;
  owed = (): Goods[] => rewardsOf(this.ready);
  /** Rewards of the goals that the player would reach with `more` additional progress. */
  owedFor = (more: number): Goods[] =>
    rewardsOf(this.rows.filter(({ goal }) => goal > this.count && goal <= this.count + more));

  private get ready(): readonly RewardGoal<K>[] {
    const { count, counts, taken } = this;
    const { day: today } = this.round;
    return this.rows.filter((goal) => {
      const now = goal.day ? (counts[goal.day] ?? 0) : count;
      return dayGoalState(goal, { today, now, taken }) === 'ready';
    });
  }
}

const rewardsOf = (goals: readonly RewardGoal<unknown>[]): Goods[] =>
  goals.flatMap(({ reward }) => resolveGoods(reward));
