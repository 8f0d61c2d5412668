import type { Player } from '../Player';

/**
 * Checks whether a player may buy a shop item, by the item's `purchaseAuthority`. Features add checks for their own
 * conditions, such as a certain rank.
 */
export const purchaseConditions: Record<number, (player: Player, parameter: string) => boolean> = {};
