import { defineAreaState } from '#world/kit/defineState';
import type { Player } from '#world/Player';
import { type ePower, lastsFor } from '../SpokesmanRules';

/** Somebody in office silenced another player, or keeps her from giving flowers. */
export interface Act {
  readonly uuid: string;
  readonly playerId: number;
  readonly targetId: number;
  readonly type: ePower;
  readonly time: number;
  cancel: boolean;
  /** Whoever suffers it may answer with one prank. */
  isAnswered?: boolean;
}

const REMEMBERED = 50;

const powers = defineAreaState('powers', () => ({ acts: [] as Act[], count: 0 }));

/** The latest on all servers of an area, in their order. */
export const actsOf = (player: Player): readonly Act[] => powers(player).acts;

export function record(by: Player, { id: targetId }: Player, type: ePower): Act {
  const own = powers(by);
  const time = by.world.clock.now();
  const act: Act = { uuid: `${++own.count}`, playerId: by.id, targetId, type, time, cancel: false };
  own.acts = [...own.acts, act].slice(-REMEMBERED);
  return act;
}

/** What holds for somebody now. A later one takes the place of those before it. */
export function actOn(player: Player, type: ePower): Act | undefined {
  const latest = actsOf(player).findLast((act) => act.targetId === player.id && act.type === type);
  const holds = latest && !latest.cancel && player.world.clock.now() < latest.time + lastsFor(type);
  return holds ? latest : undefined;
}

export const isUnder = (player: Player, type: ePower): boolean => actOn(player, type) !== undefined;
