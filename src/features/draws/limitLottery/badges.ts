import { badges } from '#data/redpoint/badges';
import { hasFreePack } from '#features/activities/activity/goodsRows';
import { normalizeGift, normalizeTask } from '#features/activities/activity/RowRules';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { LimitLotteryProxy, uselessRing } from './LimitLotteryProxy';

const { ACTIVITY_ALL_REFRESH, ACTIVITY_ADD_UPDATE, ACTIVITY_KNOWN } = DynamicActivityNames;

/** Badges of the clothes lottery: `Free` for a free draw, `Gain` for task rewards (tab 0) and free gifts (tab 1). */
export const limitLotteryCtrl = badges({
  fnId: eOpenRefId.LimitLottery,
  on: [ACTIVITY_ALL_REFRESH, ACTIVITY_ADD_UPDATE, ACTIVITY_KNOWN],
  lights: {
    Free: () => {
      const record = LimitLotteryProxy.re.records.ongoing;
      return !!record?.isKnown && LimitLotteryProxy.re.isFree(record);
    },
    // After the draws have ended, rewards of nothing but rings don't light the badge: rings only pay for draws.
    Gain: () => {
      const record = LimitLotteryProxy.re.records.get();
      if (!record?.isKnown) return { 0: false, 1: false };
      const { gift, gifts, quests, tasks, vipExp: charged } = record;
      const useless = uselessRing(record);
      return {
        0: tasks.calls(quests.map(normalizeTask), useless),
        1: hasFreePack(gifts.map(normalizeGift), { count: gift.of, charged, useless }),
      };
    },
  },
});
