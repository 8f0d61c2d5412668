import { ItemUtils } from '#data/item/ItemUtils';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { on } from '#framework/facade/Bodies';
import { showAnswerReward } from '#kit/reward/showReward';
import { UIHelper } from '#kit/UIHelper';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { MainCityIconCustomChecker } from '../mainCity/MainCityIconCustomChecker';
import { sevenDayActivityCtrl } from './badges';
import { SevenDayActivityDyProxy } from './SevenDayActivityDyProxy';

const { SevenDayActivityInfo, SevenDayActivityTaskBc, SevenDayActivityTaskReward } = CmdCode;
const { SevenDayActivityPurchaseGift, SevenDayActivityActiveReward } = CmdCode;

export const sevenDayGoalsFeature: Feature = {
  proxies: [SevenDayActivityDyProxy],
  ways: { [eOpenRefId.sevenDayActivity]: 'SevenDayActivityView' },
  badges: [sevenDayActivityCtrl],
  after: {
    ...on([SevenDayActivityPurchaseGift, SevenDayActivityActiveReward], showAnswerReward),
    ...on([SevenDayActivityInfo, SevenDayActivityTaskBc], () => sevenDayActivityCtrl.checkFromMainRead()),
    [SevenDayActivityTaskReward]: ({ reward }) => {
      UIHelper.showTipsItemRewards(ItemUtils.server2itemList(reward));
      sevenDayActivityCtrl.checkFromMainRead();
    },
  },
  plug() {
    MainCityIconCustomChecker.add({
      [eOpenRefId.sevenDayActivity]: () => SevenDayActivityDyProxy.re.getSevenDayVO() !== undefined,
    });
  },
};
