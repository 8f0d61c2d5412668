import type { Player } from '../Player';

/** Checks of features whether a player may buy a shop item, by the item's `purchaseAuthority`. */
export const purchaseConditions: Record<number, (player: Player, parameter: string) => boolean> = {};
