import { eOpenRefId } from '#framework/enums/eOpenRefId';

export const samples = {
  'RechargeDiamondView:activities': () => ({ data: eOpenRefId.dyRechargeActivity }),
};
