import { isPrivilegeActive } from '#features/payments/privilege/PrivilegeRules';
import { systemPrivilegeRef } from '#features/payments/privilege/tables';
import type { Player } from '../Player';
import { definePlayerState } from './defineState';
import { loadRows } from './tables';

export interface Privilege {
  /** End of the privilege in seconds since the epoch; -1 if it is permanent. */
  expireTime: number;
  /** Day on which the player last got the privilege's daily gift, in days since the epoch. */
  given: number;
}

export const privilegeRows = loadRows(systemPrivilegeRef);

/** The player's privileges (bonuses bought for real money), by type. */
export const privilegesOf = definePlayerState<Record<number, Privilege>>('privileges', () => ({}));

export function hasPrivilege(player: Player, type: number): boolean {
  const own = privilegesOf(player)[type];
  return !!own && isPrivilegeActive({ ...own, isDailyReward: false }, player.world.clock.now());
}

/** Whether the player has the privilege that a table row sells, even if bought through another row. */
export function hasPrivilegeOfRow(player: Player, refId: number): boolean {
  const row = privilegeRows.get(refId);
  return !!row && hasPrivilege(player, row.type);
}
