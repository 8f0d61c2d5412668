import { eOpenRefId } from '#framework/enums/eOpenRefId';

export const sampleArguments = {
  'RechargeDiamondView:limitGifts': () => ({ data: eOpenRefId.dyLimitBuyGift }),
};
