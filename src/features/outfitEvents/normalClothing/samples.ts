import { NormalClothingProxy } from './NormalClothingProxy';

const activityId = (): string => NormalClothingProxy.re.records.ids[0] ?? '';

export const sampleViewArguments = {
  NormalClothingTaskDialog: activityId,
  NormalClothingShopDialog: activityId,
  NormalClothingGiftDialog: activityId,
  NormalClothingUseDialog: activityId,
  NormalClothingRankDialog: activityId,
};
