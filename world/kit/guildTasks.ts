import type { Goal } from '#data/ref/deeds';
import type { Body } from '#protocol/message';
import { type CmdItemVO, type CmdTaskGuildRewardCount, type CmdTaskInfoVO, TaskState } from '#protocol/net';
import { DAY } from '../Clock';
import { Refusal } from '../handlers';
import type { Player } from '../Player';
import type { World } from '../world';
import type { Run } from './activity/activity';
import { closeRounds, keepUnclaimed } from './activity/memory';
import { type Goods, grant, resolveGoods } from './goods';
import { duty } from './guildLife';
import { defineGuildState, type Guild, guildOf, membersOf, requireGuild } from './guilds';

/** What a player has claimed of the tasks that her guild shares. */
export interface OwnClaims {
  readonly claimed: Record<number, true>;
}
export const noClaims = (): OwnClaims => ({ claimed: {} });

/** How often something was claimed, by task. */
export type Counts = Record<number, number>;
export const countsOf = (counts: Counts): Body<CmdTaskGuildRewardCount>[] =>
  Object.entries(counts).map(([refId, count]) => ({ taskRefId: Number(refId), count }));

interface Row {
  readonly refId: number;
  readonly count: number;
  /** What is counted (`type`), and how much of it a member who is not played does in a day (`daily`). */
  readonly finishCondition: Goal;
}

interface Round {
  activityId: string;
  readonly done: Counts;
}

/** The rewards of which a member takes one for each task. */
export interface Share<R> {
  readonly taken: Counts;
  readonly most: (row: R) => number;
  readonly reward: (row: R) => string;
  /** Why she can't have it. */
  readonly obstacle?: (row: R) => string;
}

interface Plan<R extends Row, W extends object> {
  readonly name: string;
  readonly event: {
    runs(player: Player): Run<OwnClaims>[];
    owes(debt: (run: Run<OwnClaims>) => readonly Goods[]): void;
  };
  readonly rows: (run: Pick<Run<OwnClaims>, 'rows'>) => readonly R[];
  readonly share: (player: Player, guild: Guild, work: W) => Share<R>;
  /** What else a guild keeps of a round. */
  readonly fresh: () => W;
  /** Another round begins. */
  readonly over?: (world: World, guild: Guild, last: W) => void;
  /** How far something is that no deeds are counted for. */
  readonly measure?: (world: World, guild: Guild, row: R, work: W) => number | undefined;
  /** A member hears how far things are. */
  readonly tell: (member: Player, tasks: Body<CmdTaskInfoVO>[]) => void;
}

/** Tasks that the members of a guild do together, in each round of an activity. */
export class GuildTasks<R extends Row, W extends object> {
  /** What a guild keeps of the last round in which somebody played there. */
  readonly rounds: (guild: Guild) => Round & W;

  constructor(private readonly plan: Plan<R, W>) {
    this.rounds = defineGuildState(plan.name, () => ({ activityId: '', done: {}, ...plan.fresh() }));
    duty(plan.name, DAY, (member, guild, _, random) => {
      const run = this.runFor(member.world, guild);
      if (run)
        this.add(member.world, guild, run, (row) => Math.round((row.finishCondition.daily ?? 0) * (0.5 + random())));
    });
    plan.event.owes((run) => this.owes(run));
  }

  start(world: World): void {
    world.events.on('happened', (player, what, count) => {
      const guild = player.isNeighbour ? undefined : guildOf(player);
      const run = guild && this.runOf(player);
      if (run) this.add(world, guild, run, (row) => (row.finishCondition.type === what ? count : 0));
    });
    // She had a part in what it has reached.
    world.events.on('leavesGuild', (player) => {
      const run = player.isNeighbour ? undefined : this.runOf(player);
      if (run) keepUnclaimed(run, this.owes(run));
    });
  }

  /** The round that can be played now. */
  runOf = (player: Player): Run<OwnClaims> | undefined => this.plan.event.runs(player).find((run) => run.isOngoing);

  /** The same, for what members do whom nobody plays. */
  runFor(world: World, guild: Guild): Run<OwnClaims> | undefined {
    const player = membersOf(world, guild).find(({ isNeighbour }) => !isNeighbour);
    return player && this.runOf(player);
  }

  workOf(world: World, guild: Guild, run: Run<OwnClaims>): Round & W {
    const { activityId } = run;
    const work = this.rounds(guild);
    if (work.activityId === activityId) return work;
    // Whoever hasn't been here since the last round is still owed something of it.
    for (const member of membersOf(world, guild)) if (!member.isNeighbour) closeRounds(member);
    if (work.activityId) this.plan.over?.(world, guild, work);
    return Object.assign(work, { activityId, done: this.doneBefore(world, guild, run) }, this.plan.fresh());
  }

  /** A guild that nobody played until now wasn't idle. */
  private doneBefore(world: World, guild: Guild, run: Run<OwnClaims>): Counts {
    const days = Math.floor((world.clock.now() - run.startTime) / DAY);
    const idle = membersOf(world, guild).filter(({ isNeighbour }) => isNeighbour).length;
    const doneOf = ({ finishCondition: { daily = 0 }, count }: R): number => Math.min(count, days * idle * daily);
    return Object.fromEntries(this.plan.rows(run).map((row) => [row.refId, doneOf(row)]));
  }

  private add(world: World, guild: Guild, run: Run<OwnClaims>, gain: (row: R) => number): void {
    const { done } = this.workOf(world, guild, run);
    const moved = this.plan.rows(run).filter((row) => {
      const before = done[row.refId] ?? 0;
      done[row.refId] = Math.min(row.count, before + gain(row));
      return done[row.refId] !== before;
    });
    if (moved.length > 0) this.tell(world, guild, moved);
  }

  /** Each member has claims of her own. */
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

  list = (player: Player, run: Run<OwnClaims>): Body<CmdTaskInfoVO>[] =>
    this.plan.rows(run).map((row) => this.info(player, run, row));

  info(player: Player, run: Run<OwnClaims>, row: R): Body<CmdTaskInfoVO> {
    const guild = guildOf(player);
    const progress = guild ? this.progress(player.world, guild, row, this.workOf(player.world, guild, run)) : 0;
    const isClaimed = run.state.claimed[row.refId];
    const state = isClaimed ? TaskState.Finished : progress >= row.count ? TaskState.Achieved : TaskState.Accepted;
    return { taskRefId: row.refId, state, progress };
  }

  private progress(world: World, guild: Guild, row: R, work: Round & W): number {
    return this.plan.measure?.(world, guild, row, work) ?? work.done[row.refId] ?? 0;
  }

  /** Something waits for her. */
  hasReward(player: Player, run: Run<OwnClaims>): boolean {
    const guild = guildOf(player);
    if (!guild) return false;
    const { taken, most } = this.plan.share(player, guild, this.workOf(player.world, guild, run));
    return this.plan
      .rows(run)
      .some((row) => this.info(player, run, row).state === TaskState.Achieved && (taken[row.refId] ?? 0) < most(row));
  }

  /** Takes one of the rewards for her, and marks the task as claimed. */
  claim(player: Player, run: Run<OwnClaims>, refId: number): Body<CmdItemVO>[] {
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

  /** What she could have claimed until now. */
  private owes(run: Run<OwnClaims>): Goods[] {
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
