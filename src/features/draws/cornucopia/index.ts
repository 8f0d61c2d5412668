import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Feature } from '#platform/Feature';
import { cornucopiaCtrl } from './badges';
import { CornucopiaProxy } from './CornucopiaProxy';

/** Treasure pot that collects bonus diamonds. The player must pay to take them out. */
export const cornucopiaFeature: Feature = {
  proxies: [CornucopiaProxy],
  ways: { [eOpenRefId.Cornucopia]: 'CornucopiaView' },
  badges: [cornucopiaCtrl],
};
