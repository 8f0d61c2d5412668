import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { WelfareProxy } from './WelfareProxy';

export const welfareFeature: Feature = {
  proxies: [WelfareProxy],
  after: { [CmdCode.BigFourTalentExchange]: showAnswerReward },
};
