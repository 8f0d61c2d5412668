import type { Player } from '../Player';

/**
 * Conditions for buying shop goods, by `purchaseAuthority`. Features add those that depend on their rankings or
 * progress.
 */
export const purchaseConditions: Record<number, (player: Player, parameter: string) => boolean> = {};
