import type { Player } from '../Player';

/** Conditions for buying shop items, by `purchaseAuthority`. `parameter` is the required value, such as a rank. */
export const purchaseConditions: Record<number, (player: Player, parameter: string) => boolean> = {};
