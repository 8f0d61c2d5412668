import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Feature } from '#platform/Feature';
import { sevenHappyCtrl } from './badges';
import { SevenHappyProxy } from './SevenHappyProxy';

export const carnivalFeature: Feature = {
  proxies: [SevenHappyProxy],
  ways: { [eOpenRefId.sevenHappy]: 'SevenHappyDialog' },
  badges: [sevenHappyCtrl],
};
