import { activityStateAt } from '#features/activities/activity/ActivityRules';
import { DynamicActivityState } from '#framework/enums/activities';
import type { CmdEnumActivityType } from '#protocol/net';
import type { Player } from '../../Player';
import type { Goods } from '../goods';
import { type ActivityFile, type RowReader, rowsIn } from './files';
import { type ActionArgs, ensureRoundData } from './memory';
import type { ScheduledRound } from './rounds';

/** Round of an activity for one player, with the current day, the phase and the design tables. */
export interface Round extends ScheduledRound {
  readonly player: Player;
  /** Current day of the round, counted from 1. */
  readonly day: number;
  readonly phase: DynamicActivityState;
  readonly isOngoing: boolean;
  readonly rows: RowReader;
}

/** Part of a player's round, such as the tasks or the packs, with the methods that the activity calls. */
export interface RoundPart {
  /** Called after an action of the player that this part counts. Returns false if the action has changed nothing. */
  deed?(...deed: ActionArgs): boolean;
  /** Whether this part lights the activity's badge (red dot), for example because a reward can be claimed. */
  calls?(): boolean;
  /** Rewards that the player has reached but not claimed. */
  owed?(): readonly Goods[];
  /** Called when the play phase has ended for all players. */
  over?(): void;
}

/** Creates the saved data of one part of an activity, such as its tasks, when a player joins a round. */
type Fresh<M extends object = object> = (player: Player, running: ScheduledRound) => M;

/** Definition of a part of an activity, such as its tasks or packs. */
export interface ActivityPart<M extends object, S extends RoundPart> {
  readonly fresh: Fresh<M>;
  of(round: Round, memory: M, name: string): S;
  /** Whether a player's action may change this part. Only then is `deed` called. */
  isMoved?(file: ActivityFile, ...deed: ActionArgs): boolean;
  /**
   * Called once when the activity is defined. Registers callbacks that aren't request handlers, for example for the
   * sale of products.
   */
  joins?(type: CmdEnumActivityType, runs: (player: Player) => readonly S[], name: string): void;
}

/** Parts of an activity, by name. If a part only saves data, a function that creates the initial data is enough. */
export type ActivityParts = Readonly<Record<string, Fresh | ActivityPart<any, any>>>;

type RoundPartOf<P> = P extends ActivityPart<any, infer S> ? S : P extends Fresh<infer M> ? M : never;
export type RoundWithParts<P extends ActivityParts> = Round & { readonly [Name in keyof P]: RoundPartOf<P[Name]> };

/** Builds a player's round with all parts of the activity. Creates the saved data of parts that don't have any yet. */
export function buildRound<P extends ActivityParts>(
  parts: P,
  player: Player,
  running: ScheduledRound,
): RoundWithParts<P> {
  const { clock } = player.world;
  const phase = activityStateAt(running, clock.now()).state;
  const round: Round = {
    ...running,
    player,
    day: clock.dayOf() - clock.dayOf(running.startTime) + 1,
    phase,
    isOngoing: phase === DynamicActivityState.ongoing,
    rows: (declaration) => rowsIn(running.file, declaration),
  };
  const memory = ensureRoundData(player, running);
  for (const [name, part] of Object.entries(parts)) {
    const own = (memory[name] ??= (typeof part === 'function' ? part : part.fresh)(player, running));
    Object.assign(round, { [name]: typeof part === 'function' ? own : part.of(round, own, name) });
  }
  return round as RoundWithParts<P>;
}
