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
import { defineGuildBotHabit } from './guildLife';
import { defineGuildState, type Guild, guildOf, membersOf, requireGuild } from './guilds';

/** Ids of the guild tasks whose reward the player has claimed. */
export interface TaskClaims {
  readonly claimed: Record<number, true>;
}
export const newTaskClaims = (): TaskClaims => ({ claimed: {} });

/** Numbers by task id: the guild's progress in each task, or how many members have claimed the reward. */
export type TaskCounts = Record<number, number>;
export const taskCountList = (counts: TaskCounts): MessageBody<CmdTaskGuildRewardCount>[] =>
  Object.entries(counts).map(([refId, count]) => ({ taskRefId: Number(refId), count }));

interface Row {
  readonly refId: number;
  readonly count: number;
  /**
   * Action that the task counts: `type` is the name of the action, `daily` the number of times that a bot does it in a
   * day.
   */
  readonly finishCondition: ActionGoal;
}

interface Round {
  activityId: string;
  readonly done: TaskCounts;
}

/** Task rewards that a guild can only claim a limited number of times: `taken` times so far, `most` in all. */
export interface SharedRewards<R> {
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
  readonly share: (player: Player, guild: Guild, work: W) => SharedRewards<R>;
  /** Creates the data that an activity saves for a guild in each round, besides the progress of the tasks. */
  readonly fresh: () => W;
  /** Called with a guild's data of the finished round (`last`), before data for a new round replaces it. */
  readonly over?: (world: World, guild: Guild, last: W) => void;
  /** Returns the progress of a task that doesn't count actions, and `undefined` for all other tasks. */
  readonly measure?: (world: World, guild: Guild, row: R, work: W) => number | undefined;
  /** Sends changed tasks to a member. */
  readonly tell: (member: Player, tasks: MessageBody<CmdTaskInfoVO>[]) => void;
}

/** Tasks that the members of a guild complete together, in each round of an activity. */
export class GuildTasks<R extends Row, W extends object> {
  /** Returns the saved task data of a guild. Can belong to an earlier round until `workOf` is called. */
  readonly rounds: (guild: Guild) => Round & W;

  constructor(private readonly plan: Plan<R, W>) {
    this.rounds = defineGuildState(plan.name, () => ({ activityId: '', done: {}, ...plan.fresh() }));
    defineGuildBotHabit(plan.name, DAY, (member, guild, _, random) => {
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
    // Before a player leaves the guild, deliver the task rewards that the player could still claim.
    world.events.on('leavesGuild', (player) => {
      const run = player.isNeighbour ? undefined : this.runOf(player);
      if (run) deliverUnclaimed(run, this.claimRemaining(run));
    });
  }

  /** The activity round in which the player can currently advance the guild's tasks, if any. */
  runOf = (player: Player): StatefulRound<TaskClaims> | undefined =>
    this.plan.event.runs(player).find((run) => run.isOngoing);

  /** Current round of a guild's tasks, for actions of bots. Uses the round of a player in the guild. */
  runFor(world: World, guild: Guild): StatefulRound<TaskClaims> | undefined {
    const player = membersOf(world, guild).find(({ isNeighbour }) => !isNeighbour);
    return player && this.runOf(player);
  }

  workOf(world: World, guild: Guild, run: StatefulRound<TaskClaims>): Round & W {
    const { activityId } = run;
    const work = this.rounds(guild);
    if (work.activityId === activityId) return work;
    // Members who have been offline since the previous round may have unclaimed rewards. Deliver them before the data
    // of that round is replaced.
    for (const member of membersOf(world, guild)) if (!member.isNeighbour) closeRounds(member);
    if (work.activityId) this.plan.over?.(world, guild, work);
    return Object.assign(work, { activityId, done: this.doneBefore(world, guild, run) }, this.plan.fresh());
  }

  /**
   * Initial progress of a guild whose first player joins during a round: what the guild's bots would have achieved
   * since the start of the round.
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

  /**
   * Sends changed tasks to each player of the guild. Each player gets a separate message, because it also says whether
   * that player has claimed the reward.
   */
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

  /** Grants a player's reward for a task. Only a limited number of guild members can claim each task's reward. */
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

  /** Returns the rewards that the player could claim now, and marks them as claimed. The caller must deliver them. */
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
