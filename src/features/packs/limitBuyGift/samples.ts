import { eOpenRefId } from '#framework/enums/eOpenRefId';

export const sampleViewArguments = {
  'RechargeDiamondView:limitGifts': () => ({ data: eOpenRefId.dyLimitBuyGift }),
};
