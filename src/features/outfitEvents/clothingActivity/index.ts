import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { clothingRankBadge, dyClothingActivityCtrl } from './badges';
import { ClothingActivityProxy } from './ClothingActivityProxy';

const SHOP = 12441;

/** Outfit event whose shop sells boxes with tokens. Players exchange the tokens for the outfit. */
export const clothingActivityFeature: Feature = {
  proxies: [ClothingActivityProxy],
  ways: { [eOpenRefId.CLOTHING_ACTIVITY1]: 'ClothingActivityView', [SHOP]: 'ClothingActivityShopDialog' },
  badges: [dyClothingActivityCtrl, clothingRankBadge],
  after: { [CmdCode.ClothingActivityDirectBuyBc]: showAnswerReward },
};
