import { ServerBadge } from '#data/redpoint/ServerBadge';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { CmdRedPointType } from '#protocol/net';
import { limitLotteryCtrl } from './badges';
import { LimitLotteryProxy } from './LimitLotteryProxy';

/** Lottery for limited-time clothes. Each draw also brings a ribbon to exchange for goods. */
export const limitLotteryFeature: Feature = {
  proxies: [LimitLotteryProxy],
  ways: { [eOpenRefId.LimitLottery]: 'LimitLotteryView' },
  badges: [new ServerBadge(eOpenRefId.LimitLottery, CmdRedPointType.LimitLotteryRed), limitLotteryCtrl],
  after: { [CmdCode.LimitLotteryBuyBc]: showAnswerReward },
};
