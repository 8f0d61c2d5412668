import { badges } from '#data/redpoint/badges';
import { hasGift } from '#features/activities/activity/goodsRows';
import { giftOf, questOf } from '#features/activities/activity/RowRules';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { LimitLotteryProxy, uselessRing } from './LimitLotteryProxy';

const { ACTIVITY_ALL_REFRESH, ACTIVITY_ADD_UPDATE, ACTIVITY_KNOWN } = DynamicActivityNames;

/** A free draw, as soon as its day begins, and tasks and gifts that wait for a tap, by the tab that lists them. */
export const limitLotteryCtrl = badges({
  fnId: eOpenRefId.LimitLottery,
  on: [ACTIVITY_ALL_REFRESH, ACTIVITY_ADD_UPDATE, ACTIVITY_KNOWN],
  lights: {
    Free: () => {
      const record = LimitLotteryProxy.re.records.ongoing;
      return !!record?.isKnown && LimitLotteryProxy.re.isFree(record);
    },
    // What she reached can still be claimed when nothing more is drawn, but rings alone call her no more.
    Gain: () => {
      const record = LimitLotteryProxy.re.records.get();
      if (!record?.isKnown) return { 0: false, 1: false };
      const { gift, gifts, quests, tasks, vipExp: charged } = record;
      const useless = uselessRing(record);
      return {
        0: tasks.calls(quests.map(questOf), useless),
        1: hasGift(gifts.map(giftOf), { count: gift.of, charged, useless }),
      };
    },
  },
});
