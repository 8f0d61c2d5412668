import { isInEffect } from '#features/payments/privilege/PrivilegeRules';
import { systemPrivilegeRef } from '#features/payments/privilege/tables';
import type { Player } from '../Player';
import { definePlayerState } from './defineState';
import { loadRows } from './tables';

export interface Privilege {
  /** In seconds; -1 for one that never ends. */
  expireTime: number;
  /** The day of its last gift. */
  given: number;
}

export const privileges = loadRows(systemPrivilegeRef);

/** By type. */
export const privilegesOf = definePlayerState<Record<number, Privilege>>('privileges', () => ({}));

export function hasPrivilege(player: Player, type: number): boolean {
  const own = privilegesOf(player)[type];
  return !!own && isInEffect({ ...own, isDailyReward: false }, player.world.clock.now());
}

/** By the row that was bought, or any other of its type. */
export function hasPrivilegeOf(player: Player, refId: number): boolean {
  const row = privileges.get(refId);
  return !!row && hasPrivilege(player, row.type);
}
