import { eOpenRefId } from '#framework/enums/eOpenRefId';

export const sampleArguments = {
  'RechargeDiamondView:activities': () => ({ data: eOpenRefId.dyRechargeActivity }),
};
