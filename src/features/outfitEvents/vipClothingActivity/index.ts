import { ServerBadge } from '#data/redpoint/ServerBadge';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { CmdRedPointType } from '#protocol/net';
import { VipClothingActivityProxy } from './VipClothingActivityProxy';

const vipClothingActivityCtrl = new ServerBadge(eOpenRefId.VipClothingActivity, CmdRedPointType.DyVipClothingActivity);

/** Outfit event that offers several suits and their pieces for tokens. VIP players pay less. */
export const vipClothingActivityFeature: Feature = {
  proxies: [VipClothingActivityProxy],
  ways: { [eOpenRefId.VipClothingActivity]: 'VipClothingActivityMainView' },
  badges: [vipClothingActivityCtrl],
  after: { [CmdCode.VipClothingActivityBuyBc]: showAnswerReward },
};
