import { defineAreaState } from '#world/kit/defineState';
import type { Player } from '#world/Player';
import { type PenaltyType, penaltyDuration } from '../SpokesmanRules';

/** Ban that a spokesman imposed on a player: from the public chat, or from giving flowers. */
export interface Penalty {
  readonly uuid: string;
  readonly playerId: number;
  readonly targetId: number;
  readonly type: PenaltyType;
  readonly time: number;
  cancel: boolean;
  /** Whether the punished player has answered with a prank. Only one is allowed. */
  isAnswered?: boolean;
}

const MAX_PENALTIES = 50;

const powers = defineAreaState('powers', () => ({ acts: [] as Penalty[], count: 0 }));

/** Latest penalties on all servers that share a spokesman with the player's server, oldest first. */
export const recentPenalties = (player: Player): readonly Penalty[] => powers(player).acts;

/** Saves a penalty that begins now. Doesn't check whether `by` may impose it. */
export function addPenalty(by: Player, { id: targetId }: Player, type: PenaltyType): Penalty {
  const own = powers(by);
  const time = by.world.clock.now();
  const act: Penalty = { uuid: `${++own.count}`, playerId: by.id, targetId, type, time, cancel: false };
  own.acts = [...own.acts, act].slice(-MAX_PENALTIES);
  return act;
}

/** Penalty of this type that the player is under now. Undefined if the latest penalty was lifted or is over. */
export function activePenalty(player: Player, type: PenaltyType): Penalty | undefined {
  const latest = recentPenalties(player).findLast((act) => act.targetId === player.id && act.type === type);
  const holds = latest && !latest.cancel && player.world.clock.now() < latest.time + penaltyDuration(type);
  return holds ? latest : undefined;
}

export const hasPenalty = (player: Player, type: PenaltyType): boolean => activePenalty(player, type) !== undefined;
