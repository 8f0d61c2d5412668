import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { ClothesShowProxy } from './ClothesShowProxy';
import { hasGift, questOf } from './showRows';

const { ACTIVITY_ALL_REFRESH, ACTIVITY_ADD_UPDATE, ACTIVITY_KNOWN } = DynamicActivityNames;

/** A show that she hasn't visited yet, a free draw, and gifts or tasks that wait for a tap. */
export const RPClothesShowCtrl = badges({
  fnId: eOpenRefId.ClothesShow,
  on: [ACTIVITY_ALL_REFRESH, ACTIVITY_ADD_UPDATE, ACTIVITY_KNOWN],
  lights: {
    Other: () => ClothesShowProxy.re.records.ongoing?.isSeen === false,
    btnBuy: () => !!ClothesShowProxy.re.records.ongoing && ClothesShowProxy.re.isFree(),
    btnGain: () => {
      const record = ClothesShowProxy.re.records.ongoing;
      const isKnown = record?.isKnown ?? false;
      return { 0: isKnown && hasGift(record!), 1: isKnown && record!.tasks.isReady(record!.quests.map(questOf)) };
    },
  },
});
