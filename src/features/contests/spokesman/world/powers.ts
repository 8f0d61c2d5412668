import { defineAreaState } from '#world/kit/defineState';
import type { Player } from '#world/Player';
import { type ePower, lastsFor } from '../SpokesmanRules';

/** Chat ban or flower ban that a spokesman imposed on another player. */
export interface Act {
  readonly uuid: string;
  readonly playerId: number;
  readonly targetId: number;
  readonly type: ePower;
  readonly time: number;
  cancel: boolean;
  /** Whether the punished player has answered with a prank. Only one is allowed. */
  isAnswered?: boolean;
}

const REMEMBERED = 50;

const powers = defineAreaState('powers', () => ({ acts: [] as Act[], count: 0 }));

/** Latest penalties on all servers of an area, oldest first. */
export const actsOf = (player: Player): readonly Act[] => powers(player).acts;

export function record(by: Player, { id: targetId }: Player, type: ePower): Act {
  const own = powers(by);
  const time = by.world.clock.now();
  const act: Act = { uuid: `${++own.count}`, playerId: by.id, targetId, type, time, cancel: false };
  own.acts = [...own.acts, act].slice(-REMEMBERED);
  return act;
}

/** Penalty that the player is under now. A later one replaces earlier ones, even after it was lifted. */
export function actOn(player: Player, type: ePower): Act | undefined {
  const latest = actsOf(player).findLast((act) => act.targetId === player.id && act.type === type);
  const holds = latest && !latest.cancel && player.world.clock.now() < latest.time + lastsFor(type);
  return holds ? latest : undefined;
}

export const isUnder = (player: Player, type: ePower): boolean => actOn(player, type) !== undefined;
