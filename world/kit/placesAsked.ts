import type { Player } from '../Player';

/** Goods that ask for a place on a board, by `purchaseAuthority`; the feature whose board it is knows. */
export const placesAsked: Record<number, (player: Player, parameter: string) => boolean> = {};
