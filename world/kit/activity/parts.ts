import { stateAt } from '#features/activities/activity/ActivityRules';
import { DynamicActivityState } from '#framework/enums/activities';
import type { CmdEnumActivityType } from '#protocol/net';
import type { Player } from '../../Player';
import type { Goods } from '../goods';
import { type ActivityFile, type Rows, rowsIn } from './files';
import { type Deed, ownOf } from './memory';
import type { Running } from './rounds';

/** A round, for the player whose round it is. */
export interface Round extends Running {
  readonly player: Player;
  /** The day that it has reached, from 1. */
  readonly day: number;
  readonly phase: DynamicActivityState;
  readonly isOngoing: boolean;
  readonly rows: Rows;
}

/** A part of a player's round. What it offers to handlers stands beside this. */
export interface Share {
  /** She did something that the part counts. False when nothing has changed by it. */
  deed?(...deed: Deed): boolean;
  /** Something waits for her. */
  calls?(): boolean;
  /** What she reached and didn't take. */
  owed?(): readonly Goods[];
  /** Play has ended, for everybody. */
  over?(): void;
}

/** Gives what is remembered of a player when her round begins. */
type Fresh<M extends object = object> = (player: Player, running: Running) => M;

/** A part of an activity, such as its tasks or its packs. */
export interface Part<M extends object, S extends Share> {
  readonly fresh: Fresh<M>;
  of(round: Round, memory: M, name: string): S;
  /** Whether it counts something that players do: most deeds move nothing. */
  isMoved?(file: ActivityFile, ...deed: Deed): boolean;
  /** Runs once, for what the part does beside requests. */
  joins?(type: CmdEnumActivityType, runs: (player: Player) => readonly S[], name: string): void;
}

/** By name. What is only remembered needs no more than its beginning. */
export type Parts = Readonly<Record<string, Fresh | Part<any, any>>>;

type ShareOf<P> = P extends Part<any, infer S> ? S : P extends Fresh<infer M> ? M : never;
export type Whole<P extends Parts> = Round & { readonly [Name in keyof P]: ShareOf<P[Name]> };

/** A round with all its parts, for one player. */
export function wholeOf<P extends Parts>(parts: P, player: Player, running: Running): Whole<P> {
  const { clock } = player.world;
  const phase = stateAt(running, clock.now()).state;
  const round: Round = {
    ...running,
    player,
    day: clock.dayOf() - clock.dayOf(running.startTime) + 1,
    phase,
    isOngoing: phase === DynamicActivityState.ongoing,
    rows: (declaration) => rowsIn(running.file, declaration),
  };
  const memory = ownOf(player, running);
  for (const [name, part] of Object.entries(parts)) {
    const own = (memory[name] ??= (typeof part === 'function' ? part : part.fresh)(player, running));
    Object.assign(round, { [name]: typeof part === 'function' ? own : part.of(round, own, name) });
  }
  return round as Whole<P>;
}
