import type { ActionGoal } from '#data/ref/countedActions';
import type { MessageBody } from '#protocol/message';
import { type CmdItemVO, type CmdTaskGuildRewardCount, type CmdTaskInfoVO, TaskState } from '#protocol/net';
import { DAY } from '../Clock';
import { Refusal } from '../handlers';
import type { Player } from '../Player';
import type { World } from '../world';
import type { StatefulRound } from './activity/activity';
import { closeRounds, deliverUnclaimed } from './activity/memory';
import { type Goods, grant, resolveGoods } from './goods';
import { defineGuildDuty } from './guildLife';
import { defineGuildState, type Guild, guildOf, membersOf, requireGuild } from './guilds';

/** Guild tasks whose reward the player has claimed. */
export interface TaskClaims {
  readonly claimed: Record<number, true>;
}
export const newTaskClaims = (): TaskClaims => ({ claimed: {} });

/** Number of claims, or progress, by task id. */
export type TaskCounts = Record<number, number>;
export const taskCountList = (counts: TaskCounts): MessageBody<CmdTaskGuildRewardCount>[] =>
  Object.entries(counts).map(([refId, count]) => ({ taskRefId: Number(refId), count }));

interface Row {
  readonly refId: number;
  readonly count: number;
  /** `type` is the action that counts, `daily` how much of it a bot does in a day. */
  readonly finishCondition: ActionGoal;
}

interface Round {
  activityId: string;
  readonly done: TaskCounts;
}

/** Rewards that a guild shares: each member can claim one per task, until `most` are taken. */
export interface Share<R> {
  readonly taken: TaskCounts;
  readonly most: (row: R) => number;
  readonly reward: (row: R) => string;
  /** Reason why the player can't claim the reward; empty if there is none. */
  readonly obstacle?: (row: R) => string;
}

interface Plan<R extends Row, W extends object> {
  readonly name: string;
  readonly event: {
    runs(player: Player): StatefulRound<TaskClaims>[];
    owes(debt: (run: StatefulRound<TaskClaims>) => readonly Goods[]): void;
  };
  readonly rows: (run: Pick<StatefulRound<TaskClaims>, 'rows'>) => readonly R[];
  readonly share: (player: Player, guild: Guild, work: W) => Share<R>;
  /** Initial values of what else a guild saves for a round. */
  readonly fresh: () => W;
  /** Called with the data of the previous round when another one begins. */
  readonly over?: (world: World, guild: Guild, last: W) => void;
  /** Progress of a task that doesn't count actions; `undefined` for all others. */
  readonly measure?: (world: World, guild: Guild, row: R, work: W) => number | undefined;
  /** Sends changed tasks to a member. */
  readonly tell: (member: Player, tasks: MessageBody<CmdTaskInfoVO>[]) => void;
}

/** Tasks that the members of a guild complete together, in each round of an activity. */
export class GuildTasks<R extends Row, W extends object> {
  /** A guild's data of the latest round in which it had players. */
  readonly rounds: (guild: Guild) => Round & W;

  constructor(private readonly plan: Plan<R, W>) {
    this.rounds = defineGuildState(plan.name, () => ({ activityId: '', done: {}, ...plan.fresh() }));
    defineGuildDuty(plan.name, DAY, (member, guild, _, random) => {
      const run = this.runFor(member.world, guild);
      if (run)
        this.add(member.world, guild, run, (row) => Math.round((row.finishCondition.daily ?? 0) * (0.5 + random())));
    });
    plan.event.owes((run) => this.claimRemaining(run));
  }

  start(world: World): void {
    world.events.on('happened', (player, what, count) => {
      const guild = player.isNeighbour ? undefined : guildOf(player);
      const run = guild && this.runOf(player);
      if (run) this.add(world, guild, run, (row) => (row.finishCondition.type === what ? count : 0));
    });
    // Rewards that the guild has reached are paid out before a player leaves.
    world.events.on('leavesGuild', (player) => {
      const run = player.isNeighbour ? undefined : this.runOf(player);
      if (run) deliverUnclaimed(run, this.claimRemaining(run));
    });
  }

  /** The round that the player can play now, if any. */
  runOf = (player: Player): StatefulRound<TaskClaims> | undefined =>
    this.plan.event.runs(player).find((run) => run.isOngoing);

  /** The round that a guild can play now: that of its first player. For actions of its bots. */
  runFor(world: World, guild: Guild): StatefulRound<TaskClaims> | undefined {
    const player = membersOf(world, guild).find(({ isNeighbour }) => !isNeighbour);
    return player && this.runOf(player);
  }

  workOf(world: World, guild: Guild, run: StatefulRound<TaskClaims>): Round & W {
    const { activityId } = run;
    const work = this.rounds(guild);
    if (work.activityId === activityId) return work;
    // Players who were away since the last round may have unclaimed rewards: pay them out before its data is replaced.
    for (const member of membersOf(world, guild)) if (!member.isNeighbour) closeRounds(member);
    if (work.activityId) this.plan.over?.(world, guild, work);
    return Object.assign(work, { activityId, done: this.doneBefore(world, guild, run) }, this.plan.fresh());
  }

  /**
   * Initial progress of a guild that gets its first player during a round: what its bots would have done since the
   * start.
   */
  private doneBefore(world: World, guild: Guild, run: StatefulRound<TaskClaims>): TaskCounts {
    const days = Math.floor((world.clock.now() - run.startTime) / DAY);
    const idle = membersOf(world, guild).filter(({ isNeighbour }) => isNeighbour).length;
    const doneOf = ({ finishCondition: { daily = 0 }, count }: R): number => Math.min(count, days * idle * daily);
    return Object.fromEntries(this.plan.rows(run).map((row) => [row.refId, doneOf(row)]));
  }

  private add(world: World, guild: Guild, run: StatefulRound<TaskClaims>, gain: (row: R) => number): void {
    const { done } = this.workOf(world, guild, run);
    const moved = this.plan.rows(run).filter((row) => {
      const before = done[row.refId] ?? 0;
      done[row.refId] = Math.min(row.count, before + gain(row));
      return done[row.refId] !== before;
    });
    if (moved.length > 0) this.tell(world, guild, moved);
  }

  /** Sends changed tasks to each player of the guild. Whether a reward is claimed differs between them. */
  tell(world: World, guild: Guild, rows: readonly R[]): void {
    for (const member of membersOf(world, guild)) {
      const run = member.isNeighbour ? undefined : this.runOf(member);
      if (!run) continue;
      this.plan.tell(
        member,
        rows.map((row) => this.info(member, run, row)),
      );
    }
  }

  list = (player: Player, run: StatefulRound<TaskClaims>): MessageBody<CmdTaskInfoVO>[] =>
    this.plan.rows(run).map((row) => this.info(player, run, row));

  info(player: Player, run: StatefulRound<TaskClaims>, row: R): MessageBody<CmdTaskInfoVO> {
    const guild = guildOf(player);
    const progress = guild ? this.progress(player.world, guild, row, this.workOf(player.world, guild, run)) : 0;
    const isClaimed = run.state.claimed[row.refId];
    const state = isClaimed ? TaskState.Finished : progress >= row.count ? TaskState.Achieved : TaskState.Accepted;
    return { taskRefId: row.refId, state, progress };
  }

  private progress(world: World, guild: Guild, row: R, work: Round & W): number {
    return this.plan.measure?.(world, guild, row, work) ?? work.done[row.refId] ?? 0;
  }

  hasReward(player: Player, run: StatefulRound<TaskClaims>): boolean {
    const guild = guildOf(player);
    if (!guild) return false;
    const { taken, most } = this.plan.share(player, guild, this.workOf(player.world, guild, run));
    return this.plan
      .rows(run)
      .some((row) => this.info(player, run, row).state === TaskState.Achieved && (taken[row.refId] ?? 0) < most(row));
  }

  /** Claims the player's reward for a task, which uses up one of the shared rewards. */
  claim(player: Player, run: StatefulRound<TaskClaims>, refId: number): MessageBody<CmdItemVO>[] {
    const guild = requireGuild(player);
    const { taken, most, reward, obstacle } = this.plan.share(player, guild, this.workOf(player.world, guild, run));
    const row = this.plan.rows(run).find((one) => one.refId === refId);
    if (!row || this.info(player, run, row).state !== TaskState.Achieved) throw new Refusal('任务还不能领奖');
    const why = obstacle?.(row);
    if (why) throw new Refusal(why);
    if ((taken[refId] ?? 0) >= most(row)) throw new Refusal('奖励已经被领完了');
    taken[refId] = (taken[refId] ?? 0) + 1;
    run.state.claimed[refId] = true;
    return grant(player, resolveGoods(reward(row)));
  }

  /** Rewards that the player could claim now. Marks them as claimed, since the caller pays them out. */
  private claimRemaining(run: StatefulRound<TaskClaims>): Goods[] {
    const { activityId, player, rows } = run;
    const guild = guildOf(player);
    const { claimed } = run.state;
    const work = guild && this.rounds(guild);
    if (!guild || work?.activityId !== activityId) return [];
    const { taken, most, reward, obstacle } = this.plan.share(player, guild, work);
    const owed = this.plan
      .rows({ rows })
      .filter((row) => !claimed[row.refId] && this.progress(player.world, guild, row, work) >= row.count)
      .filter((row) => (taken[row.refId] ?? 0) < most(row) && !obstacle?.(row));
    for (const { refId } of owed) {
      taken[refId] = (taken[refId] ?? 0) + 1;
      claimed[refId] = true;
    }
    return owed.flatMap((row) => resolveGoods(reward(row)));
  }
}
