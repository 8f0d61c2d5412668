import type { Feature } from '#platform/Feature';
import { RPBagCtrl } from './badges';

export const bagFeature: Feature = { badges: [RPBagCtrl] };
