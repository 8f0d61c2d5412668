import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Feature } from '#platform/Feature';
import { RPPayPuzzleCtrl } from './badges';
import { PayPuzzleProxy } from './PayPuzzleProxy';

export const payPuzzleFeature: Feature = {
  proxies: [PayPuzzleProxy],
  ways: { [eOpenRefId.PayPuzzle]: 'PayPuzzleMain' },
  badges: [RPPayPuzzleCtrl],
};
