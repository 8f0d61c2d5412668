import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Feature } from '#platform/Feature';
import { RPPayPuzzleCtrl } from './badges';
import { PayPuzzleProxy } from './PayPuzzleProxy';

/** Puzzle pictures: each day with enough payments lets the player uncover a piece and claim a reward. */
export const payPuzzleFeature: Feature = {
  proxies: [PayPuzzleProxy],
  ways: { [eOpenRefId.PayPuzzle]: 'PayPuzzleMain' },
  badges: [RPPayPuzzleCtrl],
};
