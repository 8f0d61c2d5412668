import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { RPClothesShowCtrl } from './badges';
import { ClothesShowProxy } from './ClothesShowProxy';

const GIFTS = 11911;

/** Clothes show: a lottery wheel with tasks, gifts, and goods in exchange for points. */
export const clothesShowFeature: Feature = {
  proxies: [ClothesShowProxy],
  ways: { [eOpenRefId.ClothesShow]: 'ClothesShowMain', [GIFTS]: 'ClothesShowGain' },
  badges: [RPClothesShowCtrl],
  after: { [CmdCode.ClothesShowBuyBc]: showAnswerReward },
};
