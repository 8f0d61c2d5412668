import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Feature } from '#platform/Feature';
import { cornucopiaCtrl } from './badges';
import { CornucopiaProxy } from './CornucopiaProxy';

export const cornucopiaFeature: Feature = {
  proxies: [CornucopiaProxy],
  ways: { [eOpenRefId.Cornucopia]: 'CornucopiaView' },
  badges: [cornucopiaCtrl],
};
