import { eOpenRefId } from '#framework/enums/eOpenRefId';

export const samples = {
  'RechargeDiamondView:limitGifts': () => ({ data: eOpenRefId.dyLimitBuyGift }),
};
