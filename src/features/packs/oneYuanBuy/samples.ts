import { eOpenRefId } from '#framework/enums/eOpenRefId';

export const sampleArguments = {
  'RechargeDiamondView:oneYuan': () => ({ data: eOpenRefId.dyOneYuanBuy }),
};
