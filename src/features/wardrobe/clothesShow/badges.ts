import { badges } from '#data/redpoint/badges';
import { hasFreePack } from '#features/activities/activity/goodsRows';
import { normalizeGift, normalizeTask } from '#features/activities/activity/RowRules';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { ClothesShowProxy } from './ClothesShowProxy';

const { ACTIVITY_ALL_REFRESH, ACTIVITY_ADD_UPDATE, ACTIVITY_KNOWN } = DynamicActivityNames;

/** Badges (red dots) of the clothes show: for an unopened show, a free draw, free gifts and task rewards. */
export const RPClothesShowCtrl = badges({
  fnId: eOpenRefId.ClothesShow,
  on: [ACTIVITY_ALL_REFRESH, ACTIVITY_ADD_UPDATE, ACTIVITY_KNOWN],
  lights: {
    Other: () => ClothesShowProxy.re.records.ongoing?.isSeen === false,
    btnBuy: () => !!ClothesShowProxy.re.records.ongoing && ClothesShowProxy.re.isFree(),
    btnGain: () => {
      const record = ClothesShowProxy.re.records.ongoing;
      if (!record?.isKnown) return { 0: false, 1: false };
      const { gift, gifts, playerInfo, quests, tasks } = record;
      const buyer = { count: gift.of, charged: playerInfo?.vipExp ?? 0 };
      return { 0: hasFreePack(gifts.map(normalizeGift), buyer), 1: tasks.isReady(quests.map(normalizeTask)) };
    },
  },
});
