import { eOpenRefId } from '#framework/enums/eOpenRefId';

export const sampleViewArguments = {
  'RechargeDiamondView:activities': () => ({ data: eOpenRefId.dyRechargeActivity }),
};
