import { personalCtrl } from '#data/player/personalCtrl';
import type { Feature } from '#platform/Feature';
import { identityCtrlFn } from './badges';
import { IdentityProxy } from './IdentityProxy';

export const identityFeature: Feature = { proxies: [IdentityProxy], badges: [identityCtrlFn, personalCtrl] };
