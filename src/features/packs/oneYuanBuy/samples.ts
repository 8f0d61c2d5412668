import { eOpenRefId } from '#framework/enums/eOpenRefId';

export const samples = {
  'RechargeDiamondView:oneYuan': () => ({ data: eOpenRefId.dyOneYuanBuy }),
};
