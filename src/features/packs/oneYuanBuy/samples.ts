import { eOpenRefId } from '#framework/enums/eOpenRefId';

export const sampleViewArguments = {
  'RechargeDiamondView:oneYuan': () => ({ data: eOpenRefId.dyOneYuanBuy }),
};
