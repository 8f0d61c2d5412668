import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { on } from '#framework/facade/Bodies';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { sevenHappyCtrl } from './badges';
import { SevenHappyProxy } from './SevenHappyProxy';

const { SevenHappyTakeChargeReward, SevenHappyTakeTaskReward, SevenHappyBuyShopItem, SevenHappyExchange } = CmdCode;

export const carnivalFeature: Feature = {
  proxies: [SevenHappyProxy],
  ways: { [eOpenRefId.sevenHappy]: 'SevenHappyDialog' },
  badges: [sevenHappyCtrl],
  after: on(
    [SevenHappyTakeChargeReward, SevenHappyTakeTaskReward, SevenHappyBuyShopItem, SevenHappyExchange],
    showAnswerReward,
  ),
};
