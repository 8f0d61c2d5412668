import type { Feature } from '#platform/Feature';
import { RPBagCtrl } from './badges';

/** Bag with the player's items, partner tokens and recipes. */
export const bagFeature: Feature = { badges: [RPBagCtrl] };
